// The pages on which an administrator enters the VPN, one after the other by the arrow keys, and the summary at their
// end. What a page has changed is stored when he goes on.
#pragma once

#include <atomic>
#include <map>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/vpn/screens/vpnFields.h"

// The tunnel is built with the settings of the start: whoever leaves the pages after a change restarts the phone.
inline std::atomic<bool> vpnChangeIsDue{false};

// VPNPROC.
enum class VpnRight { none, mayRead, mayChange };
VpnRight vpnRight();

class VpnWalk : public MenuScreen {
public:
    // The right is asked for whenever the pages open.
    explicit VpnWalk(VpnRight (*right)()) : m_right(right) {}

    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;

protected:
    virtual void leave() = 0;  // what was stored counts from the next start on

private:
    bool isSummary() const { return m_step == vpnSteps().size(); }
    MenuPage summary();
    MenuPage stepPage();
    void addRows(MenuPage& page, const VpnField& field, const std::u16string& label, const MenuAction& act) const;
    std::string valueOf(const VpnField& field) const;
    MenuAction changes(const VpnField& field);
    bool mayChange(const VpnField& field) const;
    void choose(const VpnField& field, const std::string& value);
    void typeValue(const VpnField& field);

    void goOn();
    void goBack();
    void showStep(size_t step);
    bool store();

    VpnRight (*const m_right)();
    bool m_onlyReads = false;
    size_t m_step = 0;                          // behind the last one stands the summary
    std::map<DATA_TAG, std::string> m_changed;  // on this page
};
