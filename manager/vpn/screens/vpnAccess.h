// The page that asks for the code VPNCODE before the VPN's settings. The right code lays the pages of `makePages` over
// this one. Any other code closes this page, and so does the right one if the setting VPNPROC allows no access.
#pragma once

#include "manager/vpn/screens/vpnSettingsPages.h"

class VpnAccess : public MenuScreen {
public:
    using MakePages = std::unique_ptr<MenuScreen> (*)();
    explicit VpnAccess(MakePages makePages) : m_makePages(makePages) {}

    MenuPage buildLines() override;        // returns what the screen shows now
    void open() override;                  // before the screen is shown
    void close() override;                 // when it is no longer shown
    bool controlScreen(int key) override;  // true: the key is handled

private:
    void eraseLast();
    void tryCode();

    const MakePages m_makePages;
    std::string m_code;  // typed so far
};
