// The thread "ike": it owns the sockets and every negotiation.
#pragma once

#include "manager/vpn/ike/engine/ikeEngine.h"
#include "manager/vpn/ike/transport/ikeSockets.h"

class IkeTask {
public:
    IkeTask(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeOwner& owner);
    ~IkeTask();  // waits for the thread. What was asked before has been done by then
    IkeTask(const IkeTask&) = delete;
    IkeTask& operator=(const IkeTask&) = delete;

    bool start();

    // From any thread.
    void post(std::function<void(IkeEngine&)> request);
    IkeStatus status() const;

private:
    // Whoever is told of a change finds it in status(), too.
    class Herald final : public IkeOwner {
    public:
        Herald(IkeTask& task, IkeOwner& owner) : m_task(task), m_owner(owner) {}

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
    void publish();

    const int m_wakeQueue;
    Agenda m_agenda;
    IkeSockets m_sockets;
    Herald m_herald;
    IkeEngine m_engine;
    int m_task = 0;
    mutable Mutex m_statusMutex;
    IkeStatus m_status;
};
