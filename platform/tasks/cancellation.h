// Lets one task interrupt another that is blocked, for example in a download. The other task also watches descriptor()
// while it waits, and then continues its work, whereas taskDelete() would tell it to stop.
#pragma once

#include <poll.h>
#include <sys/eventfd.h>

#include "platform/files/descriptor.h"

class Cancellation {
public:
    // Interrupts the current wait and all later ones, until reset().
    void request() { eventfd_write(descriptor(), 1); }
    // Clears the request. The waiting task calls this after the wait, so that its next wait is not interrupted.
    void reset() {
        eventfd_t count;
        eventfd_read(descriptor(), &count);
    }
    bool requested() const {
        pollfd event{descriptor(), POLLIN, 0};
        return poll(&event, 1, 0) == 1;
    }
    int descriptor() const { return m_event.get(); }  // readable from request() to reset()

private:
    const Descriptor m_event{eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)};
};
