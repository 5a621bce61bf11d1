// The pages on which an administrator enters the VPN's settings. The arrow keys change the page, and the last page is a
// summary. Changes on a page are stored when the administrator moves to the next one, and discarded when they go back.
#pragma once

#include <atomic>
#include <map>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/vpn/screens/vpnFields.h"

// True if changed settings have been stored. They take effect only after a restart, which VpnSettingsPages::leave()
// triggers.
inline std::atomic<bool> vpnChangeIsDue{false};

// What the setting VPNPROC allows.
enum class VpnRight { none, mayRead, mayChange };
VpnRight vpnRight();

class VpnSettingsPages : public MenuScreen {
public:
    // `right` is called each time the pages open. With mayRead, and also with none, only the summary is shown.
    explicit VpnSettingsPages(VpnRight (*right)()) : m_right(right) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;

protected:
    // Closes the pages. If vpnChangeIsDue is set, it must also trigger a restart.
    virtual void leave() = 0;

private:
    bool isSummary() const { return m_step == vpnSteps().size(); }
    MenuPage summary();
    MenuPage stepPage();
    void addRows(MenuPage& page, const VpnField& field, const std::u16string& label, const MenuAction& act) const;
    std::string valueOf(const VpnField& field) const;
    MenuAction changeAction(const VpnField& field);
    bool mayChange(const VpnField& field) const;
    void choose(const VpnField& field, const std::string& value);
    void typeValue(const VpnField& field);

    void goForward();
    void goBack();
    void showStep(size_t step);
    bool store();

    VpnRight (*const m_right)();
    bool m_isReadOnly = false;
    size_t m_step = 0;                          // the index in vpnSteps(), or its size for the summary
    std::map<DATA_TAG, std::string> m_changed;  // on this page, and not stored yet
};
