#include "platform/programs/program.h"

#include <fcntl.h>
#include <poll.h>
#include <sched.h>
#include <signal.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <optional>

#include "platform/files/descriptor.h"
#include "platform/tasks/descriptorWait.h"

extern char** environ;

namespace {

// Starts the child with the default signal handling and ordinary scheduling. Of the phone's open files, it inherits
// only the standard ones.
class SpawnSettings {
public:
    SpawnSettings(int output, int errors) {
        posix_spawn_file_actions_init(&files);
        posix_spawn_file_actions_addopen(&files, STDIN_FILENO, "/dev/null", O_RDONLY, 0);
        if (output >= 0)
            posix_spawn_file_actions_adddup2(&files, output, STDOUT_FILENO);
        if (errors >= 0)
            posix_spawn_file_actions_adddup2(&files, errors, STDERR_FILENO);
        posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);

        sigset_t all, none;
        sigfillset(&all);
        sigemptyset(&none);
        posix_spawnattr_init(&attributes);
        posix_spawnattr_setsigdefault(&attributes, &all);
        posix_spawnattr_setsigmask(&attributes, &none);
        posix_spawnattr_setschedpolicy(&attributes, SCHED_OTHER);
        const int scheduling = sched_getscheduler(0) == SCHED_FIFO ? POSIX_SPAWN_SETSCHEDULER : 0;
        posix_spawnattr_setflags(&attributes,
                                 static_cast<short>(POSIX_SPAWN_SETSIGDEF | POSIX_SPAWN_SETSIGMASK | scheduling));
    }
    ~SpawnSettings() {
        posix_spawnattr_destroy(&attributes);
        posix_spawn_file_actions_destroy(&files);
    }
    SpawnSettings(const SpawnSettings&) = delete;
    SpawnSettings& operator=(const SpawnSettings&) = delete;

    posix_spawn_file_actions_t files;
    posix_spawnattr_t attributes;
};

// A task that has been told to stop may still need a program to clean up. So it waits for two more seconds.
class GracePeriod {
public:
    bool waitFor(int descriptor) {
        if (!m_deadline && waitReadable(descriptor, Deadline::never()) == 1)
            return true;
        m_deadline = m_deadline.value_or(Deadline::in(2s));
        pollfd watched{descriptor, POLLIN, 0};
        return !m_deadline->passed() && poll(&watched, 1, m_deadline->pollMilliseconds()) == 1;
    }

private:
    std::optional<Deadline> m_deadline;
};

int waitForExit(pid_t child, GracePeriod gracePeriod = {}) {
    const Descriptor ended(static_cast<int>(syscall(SYS_pidfd_open, child, 0)));
    if (ended && !gracePeriod.waitFor(ended.get()))
        kill(child, SIGKILL);
    int status;
    while (waitpid(child, &status, 0) == -1)
        if (errno != EINTR)
            return -1;
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

}  // namespace

pid_t startProgram(const std::vector<std::string>& arguments, int output, int errors) {
    if (arguments.empty()) {
        errno = EINVAL;
        return -1;
    }
    std::vector<char*> words;
    for (const std::string& argument : arguments)
        words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    const SpawnSettings settings(output, errors);
    pid_t child;
    const int error = posix_spawnp(&child, words[0], &settings.files, &settings.attributes, words.data(), environ);
    if (error == 0)
        return child;
    errno = error;
    return -1;
}

int runProgram(const std::vector<std::string>& arguments) {
    const pid_t child = startProgram(arguments);
    return child == -1 ? -1 : waitForExit(child);
}

int runProgram(const std::vector<std::string>& arguments, std::string& output) {
    output.clear();
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        return -1;
    const Descriptor reading(ends[0]);
    Descriptor writing(ends[1]);
    const pid_t child = startProgram(arguments, writing.get());
    writing = Descriptor();
    if (child == -1)
        return -1;
    char part[4096];
    GracePeriod gracePeriod;
    for (ssize_t length;
         gracePeriod.waitFor(reading.get()) && (length = read(reading.get(), part, sizeof part)) != 0;) {
        if (length > 0)
            output.append(part, length);
        else if (errno != EINTR)
            break;
    }
    return waitForExit(child, gracePeriod);
}

void signalOwnProcess(int number) {
    kill(getpid(), number);
}
