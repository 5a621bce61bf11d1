// A desk on which the phone has a network namespace to itself: it sets up that network as on the board, and stays a
// guest in all else.
#pragma once

#include "platform/host/deskHost.h"

class NamespaceHost : public DeskHost {
public:
    static bool isPossible();  // only in another network than that of somebody who has started the phone

    bool ownsNetwork() const override { return true; }
    int changeInterface(int socket, unsigned long request, void* argument) override;
    int changeRoutes(std::span<const uint8_t> message) override;
    bool configure(const std::string& file, const std::string& text) override;

    std::string interface() const override { return "eth0"; }
    bool staysOnInterface() const override { return false; }
};
