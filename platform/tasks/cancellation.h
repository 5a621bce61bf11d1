// Lets one task end a single wait of another task, which then goes on with its work. (taskDelete asks a task to end.)
#pragma once

#include <poll.h>
#include <sys/eventfd.h>

#include "platform/files/descriptor.h"

class Cancellation {
public:
    void request() { eventfd_write(descriptor(), 1); }  // also ends later waits, until withdraw()
    void withdraw() {
        eventfd_t count;
        eventfd_read(descriptor(), &count);
    }
    bool requested() const {
        pollfd event{descriptor(), POLLIN, 0};
        return poll(&event, 1, 0) == 1;
    }
    int descriptor() const { return m_event.get(); }  // readable while it is requested

private:
    const Descriptor m_event{eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)};
};
