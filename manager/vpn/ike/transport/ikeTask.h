// The thread "ike", which owns the sockets and the IkeEngine.
#pragma once

#include "manager/vpn/ike/engine/ikeEngine.h"
#include "manager/vpn/ike/transport/ikeSockets.h"

class IkeTask {
public:
    IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener);  // as in ike_start()
    ~IkeTask();  // blocks until the thread has executed all requests
    IkeTask(const IkeTask&) = delete;
    IkeTask& operator=(const IkeTask&) = delete;

    bool start();  // returns false if no port could be opened or the thread could not be started

    // --- Thread-safe; do not block ---
    void post(std::function<void(IkeEngine&)> request);  // runs the request in the thread "ike"
    IkeStatus status() const;

private:
    // Updates status() before each call of the listener.
    class PublishingListener final : public IkeListener {
    public:
        PublishingListener(IkeTask& task, IkeListener& listener) : m_task(task), m_listener(listener) {}

        void phase1Ended(const Phase1Outcome& outcome) override;
        void credentialsRequested(const XauthRequest& request) override;
        void configurationReceived(const std::optional<IkeCfgRecord>& record) override;
        void phase2Ended(const IpsecSelector& selector, bool installed) override;

    private:
        IkeTask& m_task;
        IkeListener& m_listener;
    };

    int run();
    void wake() const;
    void publish();  // updates what status() returns

    const int m_wakeQueue;
    Scheduler m_scheduler;
    IkeSockets m_sockets;
    PublishingListener m_publishingListener;
    IkeEngine m_engine;
    int m_task = 0;
    mutable Mutex m_statusMutex;
    IkeStatus m_status;
};
