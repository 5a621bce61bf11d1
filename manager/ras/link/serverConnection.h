// One connection to the call server from its beginning to its end, with the task "tcpRcvCntrl" that opens and reads it.
#pragma once

#include <atomic>
#include <memory>

#include "manager/ras/link/signallingChannel.h"

// What the task reports to registration it reports under `libUserServices`, and only while the connection has not been
// closed. Whoever opens or closes one holds that lock too.
class ServerConnection : public std::enable_shared_from_this<ServerConnection> {
public:
    enum class Opening {
        byThePhone,
        byTheServer,
        resuming,  // by the server, which goes on with the channel of the connection before
    };

    ServerConnection(SignallingChannel& channel, Opening opening, SignallingPlan plan);
    void start(Descriptor accepted = {});

    Opening opening() const { return m_opening; }
    bool isClosed() const { return m_closed; }
    std::shared_ptr<CCcmsSocket> socket() const;  // null until it stands, and once it is closed

    bool close();  // true when it carried a channel, or was meant to
    void fail(LinkLoss loss);

private:
    void run(Descriptor accepted);
    std::shared_ptr<CCcmsSocket> secure(Descriptor connected);
    void install(std::shared_ptr<CCcmsSocket> socket);
    void failToOpen();
    void sendSetupIfDue();  // once the phone is registered: with TLS that comes after the connection

    void take(const TpktFrame& frame);
    void takeQ931(const Q931Message& message);
    void takeConnect(const h225::Connect_UUIE& connect);
    void takeFacility(const h225::Facility_UUIE& facility);
    void takeRelease();

    template <typename Report>
    void report(Report action);

    SignallingChannel& m_channel;
    const Opening m_opening;
    const SignallingPlan m_plan;
    int m_task = 0;
    std::atomic<bool> m_closed{false};
    std::atomic<bool> m_hasChannel{false};
    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;
};
