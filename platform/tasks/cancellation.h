// Lets any task call off what another one waits for, without asking that task to end.
#pragma once

#include <poll.h>
#include <sys/eventfd.h>

#include "platform/files/descriptor.h"

class Cancellation {
public:
    void request() { eventfd_write(descriptor(), 1); }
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
