// Traces the route to the far end of a call once, in the task "tQosTraceRoute". The destructor stops the trace.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "manager/qos/diagnostics/traceroute.h"

class QosTraceroute {
public:
    QosTraceroute() = default;
    ~QosTraceroute();  // does not block
    QosTraceroute(const QosTraceroute&) = delete;
    QosTraceroute& operator=(const QosTraceroute&) = delete;

    void Request(const std::string& address);  // starts the trace to an IPv4 address; call only once
    // Returns all hops of the trace, but only once. Returns std::nullopt if there is no trace, if it is still running
    // or has failed, or if the hops have already been returned.
    std::optional<std::vector<TracedHop>> takeResults();

private:
    struct Results {
        Mutex mutex;
        std::optional<std::vector<TracedHop>> hops;
    };
    const std::shared_ptr<Results> m_results = std::make_shared<Results>();
    int m_task = 0;
};
