#include "platform/programs/childProgram.h"

#include <signal.h>
#include <sys/wait.h>

#include <thread>
#include <utility>

#include "platform/programs/program.h"
#include "platform/tasks/deadline.h"

ChildProgram::ChildProgram(std::vector<std::string> arguments, int output, int errors) {
    // The kernel ends it with the thread that starts it.
    arguments.insert(arguments.begin(), {"setpriv", "--pdeathsig", "TERM"});
    m_child = startProgram(arguments, output, errors);
}

ChildProgram::ChildProgram(ChildProgram&& other) noexcept : m_child(std::exchange(other.m_child, -1)) {}

ChildProgram& ChildProgram::operator=(ChildProgram&& other) noexcept {
    std::swap(m_child, other.m_child);
    return *this;
}

bool ChildProgram::runs() {
    if (m_child != -1 && waitpid(m_child, nullptr, WNOHANG) != 0)
        m_child = -1;
    return m_child != -1;
}

void ChildProgram::signal(int number) {
    if (runs())
        kill(m_child, number);
}

void ChildProgram::end() {
    signal(SIGTERM);
    const Deadline patience = Deadline::in(std::chrono::seconds(2));
    while (runs() && !patience.passed())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    if (!runs())
        return;
    kill(m_child, SIGKILL);
    waitpid(m_child, nullptr, 0);
    m_child = -1;
}
