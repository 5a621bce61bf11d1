// A menu screen that is defined by a table. Each row offers the values of a setting, or opens another screen. Changes
// are stored when the user presses "Save".
#pragma once

#include <map>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/setting.h"

using ShownValues = std::map<DATA_TAG, int>;  // by setting, including unsaved changes

struct MenuSetting {
    struct Choice {
        int value;
        MenuLabel label;
    };

    MenuLabel label;
    SettingOf<USHORT_DATA> setting = eDATA_NONE;
    std::span<const Choice> choices = {};             // the last choice is shown for a value that is not listed
    ScreenId opens = {};                              // the screen that the row opens, if it has no setting
    bool (*isShown)() = nullptr;                      // nullptr if the row is always shown
    bool (*mayChange)(const ShownValues&) = nullptr;  // nullptr if the user may always change the setting
};

struct ChangedSetting {  // `value` may be the stored one, if the user has changed it back
    SettingOf<USHORT_DATA> setting;
    int value;
};

struct SettingTable {
    int subTitle;  // a text id
    std::span<const MenuSetting> rows;
    // Applies the stored values. Called after "Save", and by reloadSettings().
    void (*apply)() = nullptr;
    // On rows with two choices or with `opens`, the left and right keys do the same as OK, instead of nothing.
    bool arrowsChange = false;
    // On rows with two choices, truncates labels that are too long at the beginning instead of the end.
    bool keepsEnds = false;
    int title = TEXT_VELOR_MENU;                               // a text id
    int prompt = PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING;    // a text id
    void (*store)(std::span<const ChangedSetting>) = nullptr;  // stores the changes after "Save"; required
};

class SettingsScreen : public MenuScreen {
public:
    explicit SettingsScreen(const SettingTable& table) : m_table(table) {}

    MenuPage buildLines() override;
    void open() override;
    bool controlScreen(int key) override;
    void reloadSettings() override;  // calls `apply`, and shows the stored values unless there are unsaved changes

private:
    MenuRow rowOf(const MenuSetting& row);
    std::vector<const MenuSetting*> shownRows() const;
    void changeValue(const MenuSetting& row, int step);
    void save();

    const SettingTable m_table;
    ShownValues m_values;
    std::vector<SettingOf<USHORT_DATA>> m_changedSettings;
};
