// The page that asks for the code VPNCODE before the VPN's settings. After the right code it opens the pages that
// `makePages` makes.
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
