// One connection to the call server, from its beginning to its end. Each has a task of its own, "tcpRcvCntrl", which
// opens it and reads it.
#pragma once

#include <atomic>
#include <memory>

#include "manager/ras/link/signallingChannel.h"

// The caller of start(), close() and fail() must hold the lock `libUserServices`. The task reports to registration
// under the same lock, and reports nothing once the connection has been closed.
class ServerConnection : public std::enable_shared_from_this<ServerConnection> {
public:
    enum class Opening {
        byThePhone,
        byTheServer,
        resuming,  // by the server; the previous connection's signalling channel goes on in this one
    };

    // `plan` says whether the connection uses TLS, and to which server and port the phone connects.
    ServerConnection(SignallingChannel& channel, Opening opening, SignallingPlan plan);
    void start(Descriptor accepted = {});  // `accepted`: the server's connection, if the server has opened it

    Opening opening() const { return m_opening; }
    bool isClosed() const { return m_closed; }
    std::shared_ptr<CCcmsSocket> socket() const;  // null while it is being opened, and once it is closed

    // True: the server loses a signalling channel, or the connection that it has opened for one. A second call answers
    // false.
    bool close();
    // Closes the connection, ends ringing, and tells H323Control if a channel is lost. Call it only while the
    // connection is not closed.
    void fail(DisconnectReason loss);

private:
    void run(Descriptor accepted);
    std::shared_ptr<CCcmsSocket> secure(Descriptor connected);
    void install(std::shared_ptr<CCcmsSocket> socket);
    void failToOpen();
    void sendSetupIfDue();  // once, as soon as the phone is registered

    void handle(const TpktFrame& frame);
    void handleQ931(const Q931Message& message);
    void handleConnect(const h225::Connect_UUIE& connect);
    void handleFacility(const h225::Facility_UUIE& facility);
    void handleRelease();

    template <typename Report>
    void report(Report action);

    SignallingChannel& m_channel;
    const Opening m_opening;
    const SignallingPlan m_plan;
    int m_task = 0;
    std::atomic<bool> m_closed{false};
    std::atomic<bool> m_hasChannel{false};  // the phone has sent the Setup, or tried to; or the channel was resumed
    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;
};
