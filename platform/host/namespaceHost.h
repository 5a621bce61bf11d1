// A PC on which the phone has its own network namespace. The phone changes that network and the files below its own
// root as on the board, and nothing else. The functions are documented in host.h.
#pragma once

#include "platform/host/simulatorHost.h"

class NamespaceHost : public SimulatorHost {
public:
    // Returns false if the phone shares the network of the programs that have started it, or cannot find out. It must
    // then change nothing.
    static bool isPossible();

    bool ownsNetwork() const override { return true; }
    int changeInterface(int socket, unsigned long request, void* argument) override;
    int changeRoutes(std::span<const uint8_t> message) override;
    bool configure(const std::string& file, const std::string& text) override;

    std::string interface() const override { return "eth0"; }
    bool bindsToInterface() const override { return false; }
};
