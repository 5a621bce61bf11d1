#include "application/uimgr/services/pages/settingsScreen.h"

#include <algorithm>

#include "core/keys/keyCodes.h"
#include "manager/graphics/screen/textMeasure.h"

namespace {

bool fitsBesideItsChoices(const std::u16string& label, const MenuSetting& row) {
    return std::ranges::all_of(row.choices, [&](const MenuSetting::Choice& choice) {
        const std::u16string whole = label + u"  " + choice.label.text();
        return DrawTextClipped(whole.c_str()) == std::ssize(whole);
    });
}

// Returns as many of the last words as fit, or the whole label if none do.
std::u16string lastWordsOf(const std::u16string& label, const MenuSetting& row) {
    std::u16string words = label;
    for (size_t blank = 0; !fitsBesideItsChoices(words, row); words = u'…' + label.substr(blank + 1))
        if ((blank = label.find(u' ', blank + 1)) == label.npos)
            return label;
    return words;
}

bool hasArrows(const MenuSetting& row) {
    return row.choices.size() > 2;
}

size_t choiceOf(const MenuSetting& row, int value) {
    const size_t found = std::ranges::find(row.choices, value, &MenuSetting::Choice::value) - row.choices.begin();
    return std::min(found, row.choices.size() - 1);
}

}  // namespace

void SettingsScreen::open() {
    m_changedSettings.clear();
    for (const MenuSetting& row : m_table.rows)
        if (row.opens == ScreenId{})
            m_values[row.setting] = row.setting.get();
}

void SettingsScreen::reloadSettings() {
    if (m_changedSettings.empty())
        open();
    if (m_table.apply)
        m_table.apply();
}

std::vector<const MenuSetting*> SettingsScreen::shownRows() const {
    std::vector<const MenuSetting*> shown;
    for (const MenuSetting& row : m_table.rows)
        if (!row.isShown || row.isShown())
            shown.push_back(&row);
    return shown;
}

MenuRow SettingsScreen::rowOf(const MenuSetting& row) {
    const std::u16string label = row.label.text();
    if (row.opens != ScreenId{})
        return menuRow(label.ends_with(u"...") ? label : label + u"...", opens(row.opens));
    const std::u16string value = row.choices[choiceOf(row, m_values[row.setting])].label.text();
    const MenuAction changes = [this, &row] { changeValue(row, 1); };
    return hasArrows(row) ? choiceRow(label, value, changes)
                          : valueRow(m_table.keepsEnds ? lastWordsOf(label, row) : label, value, changes);
}

MenuPage SettingsScreen::buildLines() {
    const bool changed = !m_changedSettings.empty();
    MenuPage page{.title = m_table.title,
                  .subTitle = menuText(m_table.subTitle),
                  .prompt = menuText(m_table.prompt),
                  .keys = {changed ? menuKey(SK_SAVE, [this] { save(); }) : MenuKey{},
                           suggestedKey(SK_CHANGE, changesSelected()),
                           {},
                           menuKey(changed ? SK_CANCEL : SK_BACK, goesBack())}};
    for (const MenuSetting* row : shownRows())
        page.rows.push_back(rowOf(*row));
    return page;
}

bool SettingsScreen::controlScreen(int key) {
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    const std::vector<const MenuSetting*> rows = shownRows();
    if (selectedRow() < std::ssize(rows) && hasArrows(*rows[selectedRow()]))
        changeValue(*rows[selectedRow()], key == KEY_NavRight ? 1 : -1);
    else if (m_table.arrowsChange)
        changesSelected()();
    else
        return false;
    return true;
}

void SettingsScreen::changeValue(const MenuSetting& row, int step) {
    if (row.mayChange && !row.mayChange(m_values))
        return refuseKey();
    int& value = m_values[row.setting];
    const size_t count = row.choices.size();
    value = row.choices[(choiceOf(row, value) + count + step) % count].value;
    if (std::ranges::find(m_changedSettings, row.setting) == m_changedSettings.end())
        m_changedSettings.push_back(row.setting);
}

void SettingsScreen::save() {
    std::vector<ChangedSetting> changes;
    for (const auto changed : m_changedSettings)
        changes.push_back({changed, m_values[changed]});
    m_changedSettings.clear();
    m_table.store(changes);
    reloadSettings();
    showParentScreen();
}
