// Lets a task end a wait of another task, for example for a download. While the other task waits, it also watches
// descriptor(). Afterwards it goes on with its work; taskDelete() would ask it to end.
#pragma once

#include <poll.h>
#include <sys/eventfd.h>

#include "platform/files/descriptor.h"

class Cancellation {
public:
    void request() { eventfd_write(descriptor(), 1); }  // ends the present wait and all later ones, until withdraw()
    // The waiting task calls it after the wait, so that the next wait lasts. Does nothing without a request().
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
