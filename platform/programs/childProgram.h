// A program that works for the phone. It ends when this object does, and also when the phone crashes.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

class ChildProgram {
public:
    ChildProgram() = default;
    explicit ChildProgram(std::vector<std::string> arguments, int output = -1, int errors = -1);  // as startProgram
    ChildProgram& operator=(ChildProgram&& other) noexcept;
    ~ChildProgram() { end(); }

    pid_t id() const { return m_child; }  // -1: none
    bool runs();                          // false also for one that is not installed
    void signal(int number);
    void end();  // asks it to, and waits two seconds before it makes it

private:
    pid_t m_child = -1;
};
