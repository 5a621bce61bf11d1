// Watches processes that this process has not started itself.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

#include "platform/files/descriptor.h"

struct ProcessEntry {
    pid_t id = 0;
    std::string title;  // its command line, which a process may change
};
// The processes that `parent` has started. One that has ended is still among them until `parent` has waited for it.
std::vector<ProcessEntry> childrenOf(pid_t parent);

// Names one process. When it has ended and a new process has the same id, this object does not mean the new one.
class ProcessWatch {
public:
    explicit ProcessWatch(pid_t process);

    pid_t id() const { return m_id; }
    bool isRunning() const;         // false: it has ended, or could not be watched
    void signal(int number) const;  // sends a signal, such as SIGTERM; nothing happens when the process has ended

private:
    pid_t m_id;
    Descriptor m_process;
};
