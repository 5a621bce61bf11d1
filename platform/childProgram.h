// A program that works for the phone, and ends when the phone has no more use for it.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

class ChildProgram {
public:
    ChildProgram() = default;
    explicit ChildProgram(const std::vector<std::string>& arguments, int output = -1);  // as startProgram
    ChildProgram(ChildProgram&& other) noexcept;
    ChildProgram& operator=(ChildProgram&& other) noexcept;
    ~ChildProgram() { end(); }

    bool runs();  // false as well when it could not be started
    void signal(int number);
    void end();  // asks it to, and waits two seconds before it makes it

private:
    pid_t m_child = -1;
};
