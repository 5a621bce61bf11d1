// A menu screen that is described by a table. Each row lets the user choose one of a few values for a setting, or leads
// to another screen. Nothing is stored before the user presses "Save".
#pragma once

#include <map>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/setting.h"

using ShownValues = std::map<DATA_TAG, int>;  // by setting; the user may have changed them, but not saved them

struct MenuSetting {
    struct Choice {
        int value;
        MenuLabel label;
    };

    MenuLabel label;
    SettingOf<USHORT_DATA> setting = eDATA_NONE;
    std::span<const Choice> choices = {};  // if the setting has a value that is not here, the last choice is shown
    ScreenId opens = {};                   // the screen to which the row leads. Such a row has no setting.
    bool (*isShown)() = nullptr;           // null: the row is always shown
    bool (*mayChange)(const ShownValues&) = nullptr;  // null: the user may always change the setting
};

struct ChangedSetting {  // the user may have changed it back to the stored value
    SettingOf<USHORT_DATA> setting;
    int value;
};

struct SettingTable {
    int subTitle;  // a text id
    std::span<const MenuSetting> rows;
    // Makes the stored values take effect. Called after "Save", and by reloadSettings().
    void (*apply)() = nullptr;
    // True: on rows with two choices or with `opens`, left and right do the same as OK. False: they do nothing there.
    bool arrowsChange = false;
    // True: on rows with two choices, a label that is too long loses its first words, not its last ones.
    bool keepsEnds = false;
    int title = TEXT_VELOR_MENU;                               // a text id
    int prompt = PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING;    // a text id
    void (*store)(std::span<const ChangedSetting>) = nullptr;  // stores the changes after "Save"; must not stay null
};

class SettingsScreen : public MenuScreen {
public:
    explicit SettingsScreen(const SettingTable& table) : m_table(table) {}

    MenuPage buildLines() override;
    void open() override;
    bool controlScreen(int key) override;  // left and right step through more than two choices
    void reloadSettings() override;        // calls `apply`, and shows the stored values if the user has changed none

private:
    MenuRow rowOf(const MenuSetting& row);
    std::vector<const MenuSetting*> shownRows() const;
    void changeValue(const MenuSetting& row, int step);
    void save();

    const SettingTable m_table;
    ShownValues m_shown;
    std::vector<SettingOf<USHORT_DATA>> m_changed;
};
