// Traces the route to the far end of a call once, in the task "tQosTraceRoute". The trace ends with this object.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "manager/qos/diagnostics/traceroute.h"

class QosTraceroute {
public:
    QosTraceroute() = default;
    ~QosTraceroute();  // does not wait for the task
    QosTraceroute(const QosTraceroute&) = delete;
    QosTraceroute& operator=(const QosTraceroute&) = delete;

    void Request(const std::string& address);  // begins the trace to an IPv4 address; call it only once
    // All hops of the trace, once. None: there is no trace, it goes on or has failed, or they have been taken already.
    std::optional<std::vector<TracedHop>> takeResults();

private:
    struct Results {
        Mutex mutex;
        std::optional<std::vector<TracedHop>> hops;
    };
    const std::shared_ptr<Results> m_results = std::make_shared<Results>();
    int m_task = 0;
};
