#include "platform/programs/childProgram.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <future>
#include <sstream>
#include <thread>
#include <utility>

#include "platform/programs/program.h"
#include "platform/tasks/deadline.h"

namespace {

bool isInstalled(const std::string& program) {
    if (program.find('/') != std::string::npos)
        return access(program.c_str(), X_OK) == 0;
    const char* path = std::getenv("PATH");
    std::istringstream folders(path ? path : "/bin:/usr/bin");
    for (std::string folder; std::getline(folders, folder, ':');)
        if (isInstalled(folder + "/" + program))
            return true;
    return false;
}

// Because of setpriv, the kernel terminates the child when the thread that has started it exits. So this thread waits
// for the child.
void startAndWait(std::vector<std::string> arguments, int output, int errors, std::promise<pid_t> started) {
    arguments.insert(arguments.begin(), {"setpriv", "--pdeathsig", "TERM"});
    const pid_t child = startProgram(arguments, output, errors);
    started.set_value(child);
    siginfo_t ended;
    while (child != -1 && waitid(P_PID, child, &ended, WEXITED | WNOWAIT) != 0 && errno == EINTR) {
    }
}

}  // namespace

ChildProgram::ChildProgram(std::vector<std::string> arguments, int output, int errors) {
    if (arguments.empty() || !isInstalled(arguments[0]))
        return;
    std::promise<pid_t> started;
    std::future<pid_t> child = started.get_future();
    std::thread(startAndWait, std::move(arguments), output, errors, std::move(started)).detach();
    m_child = child.get();
}

ChildProgram& ChildProgram::operator=(ChildProgram&& other) noexcept {
    std::swap(m_child, other.m_child);
    return *this;
}

bool ChildProgram::isRunning() {
    if (m_child != -1 && waitpid(m_child, nullptr, WNOHANG) != 0)
        m_child = -1;
    return m_child != -1;
}

void ChildProgram::signal(int number) {
    if (isRunning())
        kill(m_child, number);
}

void ChildProgram::terminate() {
    signal(SIGTERM);
    const Deadline deadline = Deadline::in(std::chrono::seconds(2));
    while (isRunning() && !deadline.passed())
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    if (!isRunning())
        return;
    kill(m_child, SIGKILL);
    waitpid(m_child, nullptr, 0);
    m_child = -1;
}
