// A developer's PC, on which the phone runs as an ordinary program. These functions change nothing: they print what
// they would have done, and return success. Only restart() has an effect: it exits the program.
#pragma once

#include "platform/host/host.h"

class SimulatorHost : public Host {
public:
    bool isBoard() const override { return false; }
    bool ownsNetwork() const override { return false; }
    size_t taskStackBytes() const override { return 8 << 20; }  // the sanitizers need larger stacks
    void scheduleThread(pid_t, int) override {}

    void restart() override;
    int setTime(const timespec& time) override;
    int run(const std::vector<std::string>& command) override;
    pid_t start(const std::vector<std::string>& command) override;
    int changeInterface(int socket, unsigned long request, void* argument) override;
    int changeRoutes(std::span<const uint8_t> message) override;
    bool configure(const std::string& file, const std::string& text) override;

    std::string interface() const override;                  // PHONE_IFACE, or the loopback interface
    bool bindsToInterface() const override { return true; }  // the phone's sockets use only interface()
};
