/*
 * Runs a screen of settings from a table: it draws the rows, toggles values and stores them on
 * request. open() copies the stored values to m_held, and changeValue() alters only that copy and
 * notes the setting in m_changed. While m_changed is not empty, "Save" is offered and
 * reloadSettings() leaves the copy alone. save() stores the noted settings and then applies them.
 */
#include "application/options/settings/settingsScreen.h"

#include "application/options/userChange.h"
#include "core/keys/keyCodes.h"
#include "manager/data/backupFlags.h"

namespace {

std::u16string lastWordsOf(const std::u16string& label) {
    constexpr size_t LETTERS_BESIDE_A_VALUE = 24;
    // Searches for the first blank within the last 24 characters, so a shortened label has at most
    // 24 with the ellipsis. "Go to Phone Screen on Calling" has 29: the search starts at 5 and
    // gives "…Phone Screen on Calling". Without such a blank, the label stays whole.
    const size_t blank =
        label.size() > LETTERS_BESIDE_A_VALUE ? label.find(u' ', label.size() - LETTERS_BESIDE_A_VALUE) : label.npos;
    return blank == label.npos ? label : u'…' + label.substr(blank + 1);
}

}  // namespace

void SettingsScreen::open() {
    m_changed.clear();
    // Includes hidden rows, because mayChange() may ask for the value of another row. Rows that
    // open a screen have no setting to read.
    for (const OptionSetting& row : m_table.rows)
        if (row.opens == OptionScreenId::none)
            m_held[row.setting] = row.setting.get();
}

void SettingsScreen::reloadSettings() {
    if (m_changed.empty())
        open();
    if (m_table.apply)
        m_table.apply();
}

OptionRow SettingsScreen::rowOf(const OptionSetting& row) {
    const std::u16string label = optionText(row.label);
    if (row.opens != OptionScreenId::none)
        return menuRow(label.ends_with(u"...") ? label : label + u"...", opens(row.opens));
    // Any value other than the first choice is shown as the second one.
    const bool isFirst = m_held[row.setting] == row.choices.value;
    // The action refers to the row in the table, so the rows must outlive the page.
    return valueRow(m_table.keepsEnds ? lastWordsOf(label) : label,
                    optionText(isFirst ? row.choices.text : row.choices.otherText), [this, &row] { changeValue(row); });
}

OptionPage SettingsScreen::buildLines() {
    const bool changed = !m_changed.empty();
    OptionPage page{.subTitle = optionText(m_table.subTitle),
                    .prompt = optionText(PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING),
                    .keys = {changed ? optionKey(SK_SAVE, [this] { save(); }) : OptionKey{},
                             suggestedKey(SK_CHANGE, changesSelected()),
                             {},
                             optionKey(changed ? SK_CANCEL : SK_BACK, goesBack())}};
    for (const OptionSetting& row : m_table.rows)
        if (!row.isShown || row.isShown())
            page.rows.push_back(rowOf(row));
    return page;
}

bool SettingsScreen::controlScreen(int key) {
    if (!m_table.arrowsChange || (key != KEY_NavLeft && key != KEY_NavRight))
        return false;
    // With two choices, left and right both do the same as "Change".
    changesSelected()();
    return true;
}

void SettingsScreen::changeValue(const OptionSetting& row) {
    if (row.mayChange && !row.mayChange(m_held))
        return refuseKey();
    int& held = m_held[row.setting];
    held = held == row.choices.value ? row.choices.otherValue : row.choices.value;
    // A setting toggled twice is listed twice; save() uses its latest value for both entries.
    m_changed.push_back(row.setting);
}

void SettingsScreen::save() {
    for (const auto changed : m_changed)
        saveOption(changed, m_held[changed]);
    // Must be cleared before reloadSettings(), which otherwise would not read the stored values
    // again.
    m_changed.clear();
    reloadSettings();
    requestBackup();
    showParentScreen();
}
