// Monitors processes that this process has not started itself.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

#include "platform/files/descriptor.h"

struct ProcessEntry {
    pid_t id = 0;
    std::string title;  // its command line, which the process can change
};
// Returns the child processes of `parent`, including zombies.
std::vector<ProcessEntry> childrenOf(pid_t parent);

// Refers to one process. If it has exited and a new process has the same id, this object does not refer to the new one.
class ProcessWatch {
public:
    explicit ProcessWatch(pid_t process);

    pid_t id() const { return m_id; }
    bool isRunning() const;         // false if it has exited, or could not be opened
    void signal(int number) const;  // sends a signal, such as SIGTERM; has no effect if the process has exited

private:
    pid_t m_id;
    Descriptor m_process;
};
