// The Q.931 call that stays on the connection as the signalling channel: its state, and the messages that the phone
// sends in it.
//
// Any task may call, also while it holds another lock of the link. The functions can take some seconds when the
// connection has no room to send.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/link/ccmsSocket.h"
#include "manager/ras/link/q931Request.h"

class SignallingChannel {
public:
    SignallingChannel();

    void setSession(std::shared_ptr<ICryptoSession> session);  // its keys sign and encrypt
    std::shared_ptr<ICryptoSession> session() const;           // may be null
    void countFromTheBeginning();                              // the next message has the number 0

    // Begins the call with a Setup message. False: it could not be sent, and the caller must close() the channel.
    bool setUp(std::shared_ptr<CCcmsSocket> socket, const CDSIPAddress& local, h225::FastStart offer,
               std::optional<TtsAnnouncement> tts);
    void resume(std::shared_ptr<CCcmsSocket> socket);  // goes on with the last call in a new connection
    void close();  // sends no message, and does not shut the socket down. The call can go on by resume()

    // Sends stimuli or another message. False: not sent, for instance since the server has not connected the call yet.
    bool sendInformation(OctetView payload, H225Q931CallControl::Payload kind);
    // Refuses the media that the server has chosen. Until the server sends another Connect message, sendInformation()
    // returns false.
    void refuseMedia(h225::FastStart nullChannels);
    void sendReleaseComplete();  // tells the server that the call ends. Call close() afterwards

    // Takes a message of the server, and returns its kind. NONE: it comes at the wrong time, or is for another call.
    Q931Indication handle(const Q931Message& message);
    // To be called at the message SETUP_TIMEOUT, with its number. True: the server has taken too long to connect
    // the call.
    bool isTooLate(uint32_t timerNumber);

private:
    bool send(Q931Message message);

    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;  // null while the channel is closed
    std::shared_ptr<ICryptoSession> m_session;
    Q931Call m_call;
    bool m_active = false;    // the server has connected the call, and the phone has not refused its media
    uint32_t m_sequence = 0;  // of the next message
    MessageTimer m_timer;
};
