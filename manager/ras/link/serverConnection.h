// One connection to the call server. Its own task, "tcpRcvCntrl", opens the connection and reads from it.
#pragma once

#include <atomic>
#include <memory>

#include "manager/ras/link/signallingChannel.h"

// The caller of start(), close() and fail() must hold the lock `libUserServices`. The task notifies registration of
// events under the same lock, but not after the connection has been closed.
class ServerConnection : public std::enable_shared_from_this<ServerConnection> {
public:
    enum class OpenedBy {
        phone,
        server,
        serverResuming,  // the signalling channel of the previous connection continues on this one
    };

    ServerConnection(SignallingChannel& channel, OpenedBy openedBy, ConnectionParameters parameters);
    void start(Descriptor accepted = {});  // `accepted` is the connected socket if the server has opened the connection

    OpenedBy openedBy() const { return m_openedBy; }
    bool isClosed() const { return m_closed; }
    std::shared_ptr<CCcmsSocket> socket() const;  // returns nullptr while the connection is being opened or is closed

    // Returns true if the connection had a signalling channel, or if the server had opened it for one. Returns false if
    // it is already closed.
    bool close();
    // Closes the connection, ends ringing, and notifies H323Control if a channel is lost. Call only while the
    // connection is not closed.
    void fail(DisconnectReason reason);

private:
    void run(Descriptor accepted);
    std::shared_ptr<CCcmsSocket> secure(Descriptor connected);
    void install(std::shared_ptr<CCcmsSocket> socket);
    void failToOpen();
    void sendSetupIfDue();  // sends one Setup message, as soon as the phone is registered

    void handle(const TpktFrame& frame);
    void handleQ931(const Q931Message& message);
    void handleConnect(const h225::Connect_UUIE& connect);
    void handleFacility(const h225::Facility_UUIE& facility);
    void handleRelease();

    template <typename Report>
    void report(Report action);

    SignallingChannel& m_channel;
    const OpenedBy m_openedBy;
    const ConnectionParameters m_parameters;
    int m_task = 0;
    std::atomic<bool> m_closed{false};
    std::atomic<bool> m_hasChannel{false};  // the phone has tried to send the Setup message, or has resumed the channel
    mutable Mutex m_mutex;
    std::shared_ptr<CCcmsSocket> m_socket;
};
