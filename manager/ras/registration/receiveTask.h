// The task "tReceive", with the phone's one registration. It reads the RAS socket and does what is due on the
// scheduler.
#pragma once

#include <atomic>

#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/rasSocket.h"
#include "platform/lifetime/neverDestroyed.h"

class ReceiveTask {
public:
    static ReceiveTask& instance();

    RasEndpoint& endpoint() { return m_endpoint; }  // to be used under its lock `libUserServices`

    void start();  // starts the task alone: UserLogin::start() begins to register
    // Ends the task and stops registering, without telling the server. Waits for the task, so the caller must not hold
    // `libUserServices`.
    void stop();

private:
    friend class NeverDestroyed<ReceiveTask>;
    ReceiveTask();
    int tReceive();
    void wake() const;

    const int m_wakeQueue;       // any message in it ends the task's wait
    std::atomic<int> m_task{0};  // 0 while it does not run
    Scheduler m_scheduler;
    CRASSocket m_socket;
    RasEndpoint m_endpoint;
};
