#include "platform/tasks/descriptorWait.h"

#include <poll.h>

#include <cerrno>
#include <span>

#include "platform/tasks/taskLib.h"

namespace {

pollfd stopRequest() {
    return {taskStopDescriptor(), POLLIN, 0};
}

// The first descriptor must be stopRequest().
int waitFor(std::span<pollfd> watched, const Deadline& deadline) {
    for (;;) {
        const int ready = poll(watched.data(), watched.size(), deadline.pollMilliseconds());
        if (ready < 0 && errno != EINTR)
            return -1;
        if (ready > 0 && !watched[0].revents)
            return 1;
        if (ready > 0) {
            errno = ECANCELED;
            return -1;
        }
        if (ready == 0 && deadline.passed())
            return 0;
    }
}

}  // namespace

int waitReadable(int descriptor, Deadline deadline) {
    pollfd watched[] = {stopRequest(), {descriptor, POLLIN, 0}};
    return waitFor(watched, deadline);
}

int waitWritable(int descriptor, Deadline deadline) {
    pollfd watched[] = {stopRequest(), {descriptor, POLLOUT, 0}};
    return waitFor(watched, deadline);
}

std::optional<std::vector<int>> waitAnyReadable(const std::vector<int>& descriptors, Deadline deadline) {
    std::vector<pollfd> watched{stopRequest()};
    for (const int descriptor : descriptors)
        watched.push_back({descriptor, POLLIN, 0});
    if (waitFor(watched, deadline) < 0)
        return std::nullopt;
    std::vector<int> readable;
    for (const pollfd& one : watched)
        if (one.revents)
            readable.push_back(one.fd);
    return readable;
}
