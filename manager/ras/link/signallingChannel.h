// The signalling channel, a permanent Q.931 call on the connection: its state, and the messages that the phone sends on
// it.
//
// Thread-safe, even under another lock of the link. The functions can block for some seconds if the send buffer is
// full.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/link/ccmsSocket.h"
#include "manager/ras/link/q931Request.h"

class SignallingChannel {
public:
    SignallingChannel();

    void setSession(std::shared_ptr<ICryptoSession> session);  // its keys sign and encrypt the messages
    std::shared_ptr<ICryptoSession> session() const;           // may return nullptr
    void resetSequence();                                      // the next message has the sequence number 0

    // Starts the call with a Setup message. Returns false if it could not be sent; the caller must then close() the
    // channel.
    bool setUp(std::shared_ptr<CCcmsSocket> socket, const CDSIPAddress& local, h225::FastStart offer,
               std::optional<TtsAnnouncement> tts);
    void resume(std::shared_ptr<CCcmsSocket> socket);  // continues the previous call on a new connection
    void close();  // sends no message, and does not shut down the socket. resume() can continue the call

    // Sends stimuli or another message. Returns false if it was not sent, for example because the server has not
    // connected the call yet.
    bool sendInformation(OctetView payload, H225Q931CallControl::Payload kind);
    // Refuses the media that the server has chosen. Until the server sends another Connect message, sendInformation()
    // returns false.
    void refuseMedia(h225::FastStart nullChannels);
    void sendReleaseComplete();  // notifies the server that the call ends. Call close() afterwards

    // Handles a message from the server, and returns its kind, or NONE if it does not fit the state or the call.
    Q931Indication handle(const Q931Message& message);
    // Call on SETUP_TIMEOUT, with its number. Returns true if the server has taken too long to connect the call.
    bool isSetupOverdue(uint32_t timerNumber);

private:
    bool send(Q931Message message);

    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;  // nullptr while the channel is closed
    std::shared_ptr<ICryptoSession> m_session;
    Q931Call m_call;
    bool m_active = false;    // the server has connected the call, and the phone has not refused its media
    uint32_t m_sequence = 0;  // of the next message
    MessageTimer m_timer;
};
