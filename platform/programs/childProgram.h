// A program that works for the phone. It ends with this object, and also when the phone crashes.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

class ChildProgram {
public:
    ChildProgram() = default;
    // Starts arguments[0], a path or the name of an installed program. Its output and errors go to these descriptors;
    // with -1 they go where the phone's own do. If it cannot be started, nothing runs.
    explicit ChildProgram(std::vector<std::string> arguments, int output = -1, int errors = -1);
    ChildProgram& operator=(ChildProgram&& other) noexcept;  // swaps: a new program starts before the old one ends
    ~ChildProgram() { terminate(); }

    pid_t id() const { return m_child; }  // -1: nothing runs. Only isRunning() notices an end, so call it before
    bool isRunning();
    void signal(int number);  // sends a signal, such as SIGTERM, if the program still runs
    void terminate();         // asks the program to end, and waits for that; kills it after two seconds

private:
    pid_t m_child = -1;
};
