// "tReceive", and the phone's one registration that it serves: it reads the RAS socket and works through the agenda.
#pragma once

#include <atomic>

#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/rasSocket.h"

class ReceiveTask {
public:
    static ReceiveTask& instance();

    RasEndpoint& endpoint() { return m_endpoint; }

    void start();
    void stop();  // not under the lock: it waits for the task

private:
    ReceiveTask();
    int tReceive();
    void wake() const;

    const int m_wakeQueue;
    std::atomic<int> m_task{0};
    Agenda m_agenda;
    CRASSocket m_socket;
    RasEndpoint m_endpoint;
};
