#include "application/uimgr/services/pages/settingsScreen.h"

#include "core/keys/keyCodes.h"

namespace {

std::u16string lastWordsOf(const std::u16string& label) {
    constexpr size_t LETTERS_BESIDE_A_VALUE = 24;
    const size_t blank =
        label.size() > LETTERS_BESIDE_A_VALUE ? label.find(u' ', label.size() - LETTERS_BESIDE_A_VALUE) : label.npos;
    return blank == label.npos ? label : u'…' + label.substr(blank + 1);
}

}  // namespace

void SettingsScreen::open() {
    m_changed.clear();
    for (const MenuSetting& row : m_table.rows)
        if (row.opens == ScreenId{})
            m_held[row.setting] = row.setting.get();
}

void SettingsScreen::reloadSettings() {
    if (m_changed.empty())
        open();
    if (m_table.apply)
        m_table.apply();
}

MenuRow SettingsScreen::rowOf(const MenuSetting& row) {
    const std::u16string label = menuText(row.label);
    if (row.opens != ScreenId{})
        return menuRow(label.ends_with(u"...") ? label : label + u"...", opens(row.opens));
    const bool isFirst = m_held[row.setting] == row.choices.value;
    return valueRow(m_table.keepsEnds ? lastWordsOf(label) : label,
                    menuText(isFirst ? row.choices.text : row.choices.otherText), [this, &row] { changeValue(row); });
}

MenuPage SettingsScreen::buildLines() {
    const bool changed = !m_changed.empty();
    MenuPage page{.subTitle = menuText(m_table.subTitle),
                  .prompt = menuText(PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING),
                  .keys = {changed ? menuKey(SK_SAVE, [this] { save(); }) : MenuKey{},
                           suggestedKey(SK_CHANGE, changesSelected()),
                           {},
                           menuKey(changed ? SK_CANCEL : SK_BACK, goesBack())}};
    for (const MenuSetting& row : m_table.rows)
        if (!row.isShown || row.isShown())
            page.rows.push_back(rowOf(row));
    return page;
}

bool SettingsScreen::controlScreen(int key) {
    if (!m_table.arrowsChange || (key != KEY_NavLeft && key != KEY_NavRight))
        return false;
    changesSelected()();
    return true;
}

void SettingsScreen::changeValue(const MenuSetting& row) {
    if (row.mayChange && !row.mayChange(m_held))
        return refuseKey();
    int& held = m_held[row.setting];
    held = held == row.choices.value ? row.choices.otherValue : row.choices.value;
    m_changed.push_back(row.setting);
}

void SettingsScreen::save() {
    std::vector<ChangedSetting> changes;
    for (const auto changed : m_changed)
        changes.push_back({changed, m_held[changed]});
    m_changed.clear();
    m_table.store(changes);
    reloadSettings();
    showParentScreen();
}
