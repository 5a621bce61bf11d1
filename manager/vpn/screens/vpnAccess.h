// The page that asks for the code VPNCODE before it opens the VPN's settings. The correct code opens the pages from
// `makePages` on top of this one. This page closes after a wrong code, or if the setting VPNPROC allows no access.
#pragma once

#include "manager/vpn/screens/vpnSettingsPages.h"

class VpnAccess : public MenuScreen {
public:
    using MakePages = std::unique_ptr<MenuScreen> (*)();
    explicit VpnAccess(MakePages makePages) : m_makePages(makePages) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;

private:
    void eraseLast();
    void tryCode();

    const MakePages m_makePages;
    std::string m_code;  // typed so far
};
