// The thread "ike", which owns the sockets and the IkeEngine.
#pragma once

#include "manager/vpn/ike/engine/ikeEngine.h"
#include "manager/vpn/ike/transport/ikeSockets.h"

class IkeTask {
public:
    // `localAddress`: an IPv4 address, its first octet the most significant.
    IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeOwner& owner);
    ~IkeTask();  // waits until the thread has carried out all requests
    IkeTask(const IkeTask&) = delete;
    IkeTask& operator=(const IkeTask&) = delete;

    bool start();  // false: no port could be opened, or no thread started

    // --- From any thread, without waiting ---
    void post(std::function<void(IkeEngine&)> request);  // the thread "ike" runs it
    IkeStatus status() const;

private:
    // Updates status() before each call of the owner, so that the owner finds the change there.
    class PublishingOwner final : public IkeOwner {
    public:
        PublishingOwner(IkeTask& task, IkeOwner& owner) : m_task(task), m_owner(owner) {}

        void phase1Ended(const Phase1Outcome& outcome) override;
        void credentialsWanted(const XauthRequest& request) override;
        void configurationArrived(const std::optional<IkeCfgRecord>& record) override;
        void sasAgreed(const IpsecSelector& selector, bool installed) override;

    private:
        IkeTask& m_task;
        IkeOwner& m_owner;
    };

    int run();
    void wake() const;
    void publish();  // updates what status() returns

    const int m_wakeQueue;
    Agenda m_agenda;
    IkeSockets m_sockets;
    PublishingOwner m_publishingOwner;
    IkeEngine m_engine;
    int m_task = 0;
    mutable Mutex m_statusMutex;
    IkeStatus m_status;
};
