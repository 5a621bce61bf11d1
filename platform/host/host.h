// The machine on which the phone runs, and everything that the phone may change there.
#pragma once

#include <sys/types.h>

#include <cstdint>
#include <ctime>
#include <span>
#include <string>
#include <vector>

// There are three kinds of machine. The environment variable PHONE_HOST chooses one when the phone starts:
//
// - "board": a real phone. The phone may change everything.
// - none: a PC. The phone changes nothing: it prints what it would have done, and answers as if it had done
//   it. It uses only the loopback interface, or the one that PHONE_IFACE names.
// - "namespace": a PC on which the phone has a network namespace of its own. It may change that network and the
//   files below its own root (phonePath), and nothing else. If it has no namespace, this is the same as no variable.
class Host {
public:
    virtual ~Host() = default;

    virtual bool isBoard() const = 0;
    virtual bool ownsNetwork() const = 0;  // the phone sets the addresses of the interface, and may use Ethernet frames
    virtual size_t taskStackBytes() const = 0;
    // Gives a thread a real-time priority (SCHED_FIFO) from 1 to 99, the highest. A PC does nothing.
    virtual void scheduleThread(pid_t thread, int realTimeLevel) = 0;

    virtual void restart() = 0;  // only for restartMachine() (restart.h). On a PC the phone's program ends instead
    virtual int setTime(const timespec& time) = 0;  // 0, or -1 with errno
    // Runs a program that changes the machine, and waits for its end. Answers its exit status; -1: it has not started,
    // or was killed. A PC runs nothing, and answers 0.
    virtual int run(const std::vector<std::string>& command) = 0;
    // The same without waiting. Answers the process id, for which the caller must call waitpid; -1: it has not started.
    // A PC runs nothing, and answers 0.
    virtual pid_t start(const std::vector<std::string>& command) = 0;
    // Changes a network interface by ioctl(socket, request, argument). Answers 0, or -1 with errno.
    virtual int changeInterface(int socket, unsigned long request, void* argument) = 0;
    // Changes addresses or routes by a netlink message. Answers 0, or -1 with errno.
    virtual int changeRoutes(std::span<const uint8_t> message) = 0;
    // Writes a file that configures the machine or its kernel. `file` is a path of the machine, such as one that
    // phonePath has made. False when it cannot be written.
    virtual bool configure(const std::string& file, const std::string& text) = 0;

    // The network interface of the phone, such as "eth0". In a VLAN the phone uses another one, "eth0.5" for example,
    // which networkInterfaceName() tells.
    virtual std::string interface() const = 0;
    virtual bool bindsToInterface() const = 0;  // true without PHONE_HOST: the phone's sockets use only that interface
};

Host& host();
inline bool hostIsBoard() {
    return host().isBoard();
}
