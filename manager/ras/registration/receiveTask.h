// The task "tReceive", which owns the phone's registration. It reads the RAS socket, and runs the scheduler's steps.
#pragma once

#include <atomic>

#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/rasSocket.h"
#include "platform/lifetime/neverDestroyed.h"

class ReceiveTask {
public:
    static ReceiveTask& instance();

    RasEndpoint& endpoint() { return m_endpoint; }  // use it only under its lock `libUserServices`

    void start();  // only starts the task; UserLogin::start() starts to register
    // Stops the task and the registration, without notifying the server. Waits for the task, so the caller must not
    // hold `libUserServices`.
    void stop();

private:
    friend class NeverDestroyed<ReceiveTask>;
    ReceiveTask();
    int tReceive();
    void wake() const;

    const int m_wakeQueue;       // any message in it wakes the task
    std::atomic<int> m_task{0};  // 0 while it is not running
    Scheduler m_scheduler;
    CRASSocket m_socket;
    RasEndpoint m_endpoint;
};
