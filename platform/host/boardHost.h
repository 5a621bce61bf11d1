// A real phone. The functions are documented in host.h.
#pragma once

#include "platform/host/host.h"

// Gives the phone full control of the machine: the simple answers are fixed here, while the
// functions that change something are in boardHost.cpp. Sockets are not tied to an interface,
// although the phone owns eth0.
class BoardHost : public Host {
public:
    bool isBoard() const override { return true; }
    bool ownsNetwork() const override { return true; }
    // 1 << 20 is 1048576 bytes, or 1 MiB for each task.
    size_t taskStackBytes() const override { return 1 << 20; }
    void scheduleThread(pid_t thread, int realTimeLevel) override;

    void restart() override;
    int setTime(const timespec& time) override;
    int run(const std::vector<std::string>& command) override;
    pid_t start(const std::vector<std::string>& command) override;
    int changeInterface(int socket, unsigned long request, void* argument) override;
    int changeRoutes(std::span<const uint8_t> message) override;
    bool configure(const std::string& file, const std::string& text) override;

    std::string interface() const override { return "eth0"; }
    bool bindsToInterface() const override { return false; }
};
