// The machine on which the phone runs, and everything that the phone may change on it.
#pragma once

#include <sys/types.h>

#include <cstdint>
#include <ctime>
#include <span>
#include <string>
#include <vector>

// There are three kinds of machine. The environment variable PHONE_HOST selects one at startup:
//
// - "board": a real phone, which may change everything.
// - not set: a PC, on which the phone changes nothing. The functions print what they would have done, and return
//   success. The phone uses only the loopback interface, or the one in PHONE_IFACE.
// - "namespace": a PC on which the phone has its own network namespace. It may change that network and the files below
//   its own root (phonePath), and nothing else. If it has no namespace, this is the same as not set.
class Host {
public:
    virtual ~Host() = default;

    virtual bool isBoard() const = 0;
    virtual bool ownsNetwork() const = 0;  // the phone sets the interface's addresses, and may use Ethernet frames
    virtual size_t taskStackBytes() const = 0;
    // Sets the real-time priority (SCHED_FIFO) of a thread, from 1 to 99 (highest). Has no effect on a PC.
    virtual void scheduleThread(pid_t thread, int realTimeLevel) = 0;

    virtual void restart() = 0;                     // only for restartMachine() (restart.h). On a PC, exits the program
    virtual int setTime(const timespec& time) = 0;  // returns 0, or -1 with errno
    // Runs a program that changes the machine, and blocks until it exits. Returns its exit status, or -1 if it could
    // not be started or was killed. A PC runs nothing and returns 0.
    virtual int run(const std::vector<std::string>& command) = 0;
    // Like run(), but does not block. Returns the process id, for which the caller must call waitpid, or -1 if the
    // program could not be started. A PC runs nothing and returns 0.
    virtual pid_t start(const std::vector<std::string>& command) = 0;
    // Changes a network interface with ioctl(socket, request, argument). Returns 0, or -1 with errno.
    virtual int changeInterface(int socket, unsigned long request, void* argument) = 0;
    // Changes addresses or routes with a netlink message. Returns 0, or -1 with errno.
    virtual int changeRoutes(std::span<const uint8_t> message) = 0;
    // Writes a file that configures the machine or its kernel. `file` is a path on the machine, for example from
    // phonePath. Returns false if it cannot be written.
    virtual bool configure(const std::string& file, const std::string& text) = 0;

    // The phone's network interface, such as "eth0". In a VLAN the phone uses another one, such as "eth0.5", which
    // networkInterfaceName() returns.
    virtual std::string interface() const = 0;
    virtual bool bindsToInterface() const = 0;  // true without PHONE_HOST: the phone's sockets use only that interface
};

Host& host();
inline bool hostIsBoard() {
    return host().isBoard();
}
