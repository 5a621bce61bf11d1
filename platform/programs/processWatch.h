// Processes that others have started, as the machine shows them.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

#include "platform/files/descriptor.h"

struct ProcessEntry {
    pid_t id = 0;
    std::string title;  // what it calls itself, or its command
};
std::vector<ProcessEntry> childrenOf(pid_t parent);

// One process, also once its number has been given to another.
class ProcessWatch {
public:
    explicit ProcessWatch(pid_t process);

    pid_t id() const { return m_id; }
    bool runs() const;
    void signal(int number) const;

private:
    pid_t m_id;
    Descriptor m_process;
};
