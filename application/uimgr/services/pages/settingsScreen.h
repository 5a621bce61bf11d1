// A screen whose rows change a setting among a few values, or lead to another screen. Nothing is stored before Save.
#pragma once

#include <map>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/setting.h"

using HeldValues = std::map<DATA_TAG, int>;

struct MenuSetting {
    struct Choice {
        int value;
        MenuLabel label;
    };

    MenuLabel label;
    SettingOf<USHORT_DATA> setting = eDATA_NONE;
    std::span<const Choice> choices = {};            // any other value counts as the last one
    ScreenId opens = {};                             // in place of a setting
    bool (*isShown)() = nullptr;                     // null: always
    bool (*mayChange)(const HeldValues&) = nullptr;  // likewise
};

struct ChangedSetting {
    SettingOf<USHORT_DATA> setting;
    int value;
};

struct SettingTable {
    int subTitle;
    std::span<const MenuSetting> rows;
    void (*apply)() = nullptr;  // tells whom the stored values concern
    bool arrowsChange = false;  // left and right do what Change does; with more than two choices they always do
    bool keepsEnds = false;     // its long labels differ in their last words: the first ones go where room is scarce
    int title = TEXT_VELOR_MENU;
    int prompt = PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING;
    void (*store)(std::span<const ChangedSetting>) = nullptr;
};

class SettingsScreen : public MenuScreen {
public:
    explicit SettingsScreen(const SettingTable& table) : m_table(table) {}

    MenuPage buildLines() override;
    void open() override;
    bool controlScreen(int key) override;
    void reloadSettings() override;

private:
    MenuRow rowOf(const MenuSetting& row);
    std::vector<const MenuSetting*> shownRows() const;
    void changeValue(const MenuSetting& row, int step);
    void save();

    const SettingTable m_table;
    HeldValues m_held;
    std::vector<SettingOf<USHORT_DATA>> m_changed;
};
