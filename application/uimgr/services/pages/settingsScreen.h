// A screen whose rows switch a setting between two values, or lead to another screen. Nothing is stored before Save.
#pragma once

#include <map>
#include <span>

#include "application/uimgr/services/pages/menuScreen.h"
#include "manager/data/setting.h"

using HeldValues = std::map<DATA_TAG, int>;

struct MenuSetting {
    struct Choices {
        int value;  // any other one counts as the second
        int text;
        int otherValue;
        int otherText;
    };

    int label;
    SettingOf<USHORT_DATA> setting = eDATA_NONE;
    Choices choices = {};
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
    bool arrowsChange = false;  // left and right do what Change does
    bool keepsEnds = false;     // its long labels differ in their last words, so the small display drops the first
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
    void changeValue(const MenuSetting& row);
    void save();

    const SettingTable m_table;
    HeldValues m_held;
    std::vector<SettingOf<USHORT_DATA>> m_changed;
};
