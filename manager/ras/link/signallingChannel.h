// The Q.931 call that stays up as the signalling channel: its state, and the messages that the phone sends in it.
//
// Any task may call. Its lock is the last of the link's; whoever holds it may be waiting for room to send.
#pragma once

#include <memory>

#include "core/timers/messageTimer.h"
#include "manager/ras/link/ccmsSocket.h"
#include "manager/ras/link/q931Request.h"

class SignallingChannel {
public:
    SignallingChannel();

    void setSession(std::shared_ptr<ICryptoSession> session);
    std::shared_ptr<ICryptoSession> session() const;
    void countFromTheBeginning();

    bool setUp(std::shared_ptr<CCcmsSocket> socket, const CDSIPAddress& local, h225::FastStart offer,
               std::optional<TtsAnnouncement> tts);
    void resume(std::shared_ptr<CCcmsSocket> socket);  // the call of an earlier connection is active on this one
    void close();

    bool sendInformation(OctetView payload, H225Q931CallControl::Payload kind);  // only while it is active
    void refuseMedia(h225::FastStart nullChannels);  // it is active again at the next Connect
    void sendReleaseComplete();

    // What a message of the server means now; NONE for one that comes at the wrong time, which is logged.
    Q931Indication take(const Q931Message& message);
    bool isTooLate(uint32_t timerNumber);  // at SETUP_TIME_OVER

private:
    bool send(Q931Message message);

    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;  // null: closed
    std::shared_ptr<ICryptoSession> m_session;
    Q931Call m_call;
    bool m_active = false;
    uint32_t m_sequence = 0;
    MessageTimer m_timer;
};
