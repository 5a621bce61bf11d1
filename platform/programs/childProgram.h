// A child process. It is terminated when this object is destroyed, and also if the phone crashes.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

class ChildProgram {
public:
    ChildProgram() = default;
    // Starts arguments[0], a path or the name of an installed program. Redirects its standard output and errors to
    // these descriptors; with -1, it inherits them from the phone. If it cannot be started, isRunning() returns false.
    explicit ChildProgram(std::vector<std::string> arguments, int output = -1, int errors = -1);
    // Swaps, so that a new program starts before the old one is terminated.
    ChildProgram& operator=(ChildProgram&& other) noexcept;
    ~ChildProgram() { terminate(); }

    pid_t id() const { return m_child; }  // -1 if not running. Only isRunning() detects an exit, so call that first
    bool isRunning();
    void signal(int number);  // sends a signal, such as SIGTERM, if the program is still running
    void terminate();         // sends SIGTERM, and SIGKILL after two seconds; blocks until the program has exited

private:
    pid_t m_child = -1;
};
