// The machine that the phone runs on, and all that it may change there. PHONE_HOST decides once for the process.
#pragma once

#include <sys/types.h>

#include <cstdint>
#include <ctime>
#include <span>
#include <string>
#include <vector>

// On the board ("board") the phone owns the machine. On a desk (the default) it is a guest: it says what it would have
// changed, answers as if it had, and speaks to nobody beyond the loopback interface. With a network
// namespace to itself ("namespace") it owns that network, and is a guest in all else.
class Host {
public:
    virtual ~Host() = default;

    virtual bool isBoard() const = 0;
    virtual bool ownsNetwork() const = 0;  // it gets its own addresses and speaks below IP
    virtual size_t taskStackBytes() const = 0;
    virtual void scheduleThread(pid_t thread, int realTimeLevel) = 0;

    virtual void restart() = 0;  // returns only when every way has failed
    virtual int setTime(const timespec& time) = 0;
    // A program that changes the machine: its exit status, or -1. Never through a shell.
    virtual int run(const std::vector<std::string>& command) = 0;
    // The same without waiting for it: the child's id, which the caller reaps; 0 when nothing was started; or -1.
    virtual pid_t start(const std::vector<std::string>& command) = 0;
    // An ioctl that changes a network interface.
    virtual int changeInterface(int socket, unsigned long request, void* argument) = 0;
    // The same of its addresses or routes, as a whole netlink message: 0, or -1 with errno.
    virtual int changeRoutes(std::span<const uint8_t> message) = 0;
    // A file of the machine's own configuration or of its kernel. False when it cannot be written.
    virtual bool configure(const std::string& file, const std::string& text) = 0;

    virtual std::string interface() const = 0;  // the one that the phone uses unless told otherwise
    virtual bool staysOnInterface() const = 0;  // whether its sockets may use no other one
};

Host& host();
inline bool hostIsBoard() {
    return host().isBoard();
}
