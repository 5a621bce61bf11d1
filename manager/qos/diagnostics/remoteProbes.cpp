/*
 * Runs the server's pings and traces in background tasks of their own. The fixed task names also
 * act as locks: a probe starts only if no task with its name exists. The callbacks and the address
 * are copied into the task, since it outlives the call that started it.
 */
#include "manager/qos/diagnostics/remoteProbes.h"

#include "platform/network/ping.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 195;
constexpr char PING_TASK[] = "tPing", TRACE_TASK[] = "tTraceroute";

// Only one task calls this, so nothing can start between the check and the start.
bool startUnlessRunning(const char* name, TaskBody body) {
    return taskNameToId(name) == -1 && taskSpawn(name, PRIORITY, 0, 0, std::move(body)) != -1;
}

PingSummary pingSeries(const std::string& address, int count, std::chrono::seconds interval) {
    PingSummary summary;
    std::chrono::microseconds sum{};
    // The first ping goes out at once, and the interval is waited before each further one. A delay
    // cut short by a stop request ends the series early. A ping without a reply still counts as
    // sent.
    for (; summary.sent < count && (summary.sent == 0 || taskDelay(interval) == 0); summary.sent++) {
        const auto time = timePing(address, Deadline::in(500ms));
        if (!time)
            continue;
        // The first reply sets the minimum, because the initial 0 would be lower than each real
        // time.
        summary.lowest = summary.returned++ == 0 ? *time : std::min(summary.lowest, *time);
        summary.highest = std::max(summary.highest, *time);
        sum += *time;
        summary.average = sum / summary.returned;
    }
    return summary;
}

}  // namespace

bool ping_build_response(const std::string& address, int count, std::chrono::seconds interval,
                         std::function<void(const PingSummary&)> onResult) {
    return startUnlessRunning(PING_TASK, [=] {
        onResult(pingSeries(address, count, interval));
        return 0;
    });
}

bool tracerouteRun(const std::string& address, HopListener onHop, std::function<void()> onFailure) {
    return startUnlessRunning(TRACE_TASK, [=] {
        bool hasHops = false;
        TrcThread(address, [&](const TracedHop& hop) {
            hasHops = true;
            onHop(hop);
        });
        // A trace that was told to stop may also end without a hop, and that is not a failure.
        if (!hasHops && !taskStopRequested())
            onFailure();
        return 0;
    });
}

void tracerouteCancel() {
    taskDelete(taskNameToId(TRACE_TASK));
}
