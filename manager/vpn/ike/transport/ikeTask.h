// The thread "ike", which owns the sockets and the IkeEngine.
#pragma once

#include "manager/vpn/ike/engine/ikeEngine.h"
#include "manager/vpn/ike/transport/ikeSockets.h"

class IkeTask {
public:
    // `localAddress`: an IPv4 address, its first octet the most significant.
    IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener);
    ~IkeTask();  // waits until the thread has carried out all requests
    IkeTask(const IkeTask&) = delete;
    IkeTask& operator=(const IkeTask&) = delete;

    bool start();  // false: no port could be opened, or no thread started

    // --- From any thread, without waiting ---
    void post(std::function<void(IkeEngine&)> request);  // the thread "ike" runs it
    IkeStatus status() const;

private:
    // Updates status() before each call of the listener, so that the listener finds the change there.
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
