// Asks for VPNCODE. Whoever knows it may read the VPN's settings, or change them, as VPNPROC says.
#pragma once

#include "manager/vpn/screens/vpnWalk.h"

class VpnAccess : public MenuScreen {
public:
    using MakeWalk = std::unique_ptr<MenuScreen> (*)();
    explicit VpnAccess(MakeWalk makeWalk) : m_makeWalk(makeWalk) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;

private:
    void eraseLast();
    void tryCode();

    const MakeWalk m_makeWalk;
    std::string m_code;  // as far as it is typed
};
