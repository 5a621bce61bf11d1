#include "manager/vpn/screens/vpnSettingsPages.h"

#include <algorithm>

#include "application/uimgr/services/pages/entryScreen.h"
#include "core/keys/keyCodes.h"
#include "core/text/utf8Text.h"
#include "manager/data/protectedNetworks.h"
#include "manager/data/settingTable.h"
#include "manager/vpn/screens/shownSettings.h"

VpnRight vpnRight() {
    return static_cast<VpnRight>(setting<eDATA_VPNPROC>());
}

void VpnSettingsPages::open() {
    m_isReadOnly = m_right() != VpnRight::mayChange;
    m_step = m_isReadOnly ? vpnSteps().size() : 0;
    m_changed.clear();
}

void VpnSettingsPages::close() {
    m_changed.clear();
}

// --- What it shows ---

MenuPage VpnSettingsPages::buildLines() {
    return isSummary() ? summary() : stepPage();
}

MenuPage VpnSettingsPages::summary() {
    MenuPage page{.title = TEXT_VPN_SETTINGS,
                  .hasTabs = !m_isReadOnly,
                  .readOnly = true,
                  .keys = {m_isReadOnly ? MenuKey{} : menuKey(SK_BACK, [this] { goBack(); }),
                           {},
                           {},
                           menuKey(SK_EXIT, [this] { leave(); })},
                  .confirm = [this] { leave(); }};
    const VpnKind kind = storedVpnKind();
    for (const VpnStep& step : vpnSteps())
        for (const VpnField& field : step.fields)
            if (step.appliesTo(kind) && field.appliesTo(kind))
                addRows(page, field, field.label.text(), {});
    return page;
}

MenuPage VpnSettingsPages::stepPage() {
    const VpnStep& step = vpnSteps()[m_step];
    MenuPage page{.title = PROMPT_VPN_CONFIG, .subTitle = step.title.text(), .hasTabs = true};
    const VpnKind kind = storedVpnKind();
    bool changesSelectedRow = true;
    for (const VpnField& field : step.fields) {
        if (!field.appliesTo(kind))
            continue;
        const int first = page.rowCount();
        addRows(page, field, field.label.text() + (field.entry == VpnField::choice ? u"" : step.typedMark),
                changeAction(field));
        if (selectedRow() >= first && selectedRow() < page.rowCount())
            changesSelectedRow = mayChange(field);
    }
    if (changesSelectedRow)
        page.keys[1] = suggestedKey(SK_CHANGE, changesSelected());
    page.keys[3] = menuKey(SK_CANCEL, [this] { goBack(); });
    return page;
}

void VpnSettingsPages::addRows(MenuPage& page, const VpnField& field, const std::u16string& label,
                               const MenuAction& act) const {
    const std::u16string value = field.shown(valueOf(field));
    if (!field.hasLongValue) {
        page.rows.push_back(valueRow(label, value, act));
        return;
    }
    page.rows.push_back(menuRow(label, act));
    page.rows.push_back(valueRow(u"", value, act));
}

std::string VpnSettingsPages::valueOf(const VpnField& field) const {
    const auto changed = m_changed.find(field.setting);
    return changed == m_changed.end() ? shownVpnSetting(field.setting) : changed->second;
}

// --- Changes ---

// If the administrator has assigned the phone to one user, the name cannot be changed here.
bool VpnSettingsPages::mayChange(const VpnField& field) const {
    constexpr auto ONE_USER = "2";
    if (field.setting != eDATA_NVVPNUSER)
        return true;
    const auto userKind = m_changed.find(eDATA_NVVPNUSERTYPE);
    return (userKind == m_changed.end() ? settingAsText(eDATA_NVVPNUSERTYPE) : userKind->second) != ONE_USER;
}

MenuAction VpnSettingsPages::changeAction(const VpnField& field) {
    return [this, &field] {
        if (!mayChange(field))
            refuseKey();
        else if (field.entry == VpnField::choice)
            choose(field, field.next(valueOf(field)));
        else
            typeValue(field);
    };
}

// Going through all choices back to the stored one is no change, and needs no restart.
void VpnSettingsPages::choose(const VpnField& field, const std::string& value) {
    if (value == shownVpnSetting(field.setting))
        m_changed.erase(field.setting);
    else
        m_changed[field.setting] = value;
}

void VpnSettingsPages::typeValue(const VpnField& field) {
    Entry entry{.title = PROMPT_VPN_CONFIG,
                .subTitle = field.label.text(),
                .current = field.shown(valueOf(field)),
                .input = TypedText{allSettings()[*settingRow(field.setting)].max, field.entry == VpnField::secret},
                .store = [this, &field](const std::string& typed) {
                    if (field.entry == VpnField::networks && !readProtectedNetworks(typed))
                        return false;
                    m_changed[field.setting] = typed;
                    return true;
                }};
    if (field.entry == VpnField::ipv4Address)
        entry.input = TypedValue{TypedValue::ipv4Address};
    openOnTop(std::make_unique<EntryScreen>(std::move(entry)));
}

// Returns false if a value is invalid, which then stays on the page.
bool VpnSettingsPages::store() {
    for (const VpnField& field : vpnSteps()[m_step].fields) {
        const auto changed = m_changed.find(field.setting);
        if (changed == m_changed.end())
            continue;
        if (!storeVpnSetting(field.setting, changed->second))
            return false;
        m_changed.erase(changed);
        vpnChangeIsDue = true;
    }
    return true;
}

// --- From page to page ---

bool VpnSettingsPages::controlScreen(int key) {
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    if (m_isReadOnly || (isSummary() && key == KEY_NavRight))
        refuseKey();
    else if (key == KEY_NavRight)
        goForward();
    else
        goBack();
    return true;
}

void VpnSettingsPages::goForward() {
    if (!store())
        return refuseKey();
    const VpnKind kind = storedVpnKind();
    size_t next = m_step + 1;
    while (next < vpnSteps().size() && !vpnSteps()[next].appliesTo(kind))
        ++next;
    showStep(next);
}

void VpnSettingsPages::goBack() {
    if (m_step == 0)
        return leave();
    m_changed.clear();
    const VpnKind kind = storedVpnKind();
    size_t previous = m_step - 1;
    while (!vpnSteps()[previous].appliesTo(kind))
        --previous;
    showStep(previous);
}

void VpnSettingsPages::showStep(size_t step) {
    m_step = step;
    turnPage();
}
