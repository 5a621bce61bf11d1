#include "manager/qos/diagnostics/qosTraceroute.h"

#include <mutex>
#include <utility>

#include "core/log/eventLog.h"
#include "platform/tasks/taskLib.h"

QosTraceroute::~QosTraceroute() {
    if (m_task > 0)
        taskDelete(m_task);
}

void QosTraceroute::Request(const std::string& address) {
    constexpr int PRIORITY = 90;
    m_task = taskSpawn("tQosTraceRoute", PRIORITY, 0, 0, [address, results = m_results] {
        std::vector<TracedHop> hops;
        if (!TrcThread(address, [&](const TracedHop& hop) { hops.push_back(hop); }))
            return -1;
        hops.resize(std::min<size_t>(hops.size(), TracedHop::MAX_COUNT));
        std::lock_guard lock(results->mutex);
        results->hops = std::move(hops);
        return 0;
    });
    if (m_task == -1)
        logFailure("QosTraceroute: call to taskSpawn failed");
}

std::optional<std::vector<TracedHop>> QosTraceroute::takeResults() {
    std::lock_guard lock(m_results->mutex);
    return std::exchange(m_results->hops, std::nullopt);
}
