// A screen whose rows switch a setting between two values, or lead to another screen. Nothing is stored before Save.
#pragma once

#include <map>
#include <span>

#include "application/options/optScreen.h"
#include "manager/data/setting.h"

using HeldValues = std::map<DATA_TAG, int>;

struct OptionSetting {
    struct Choices {
        int value;  // any other one counts as the second
        int text;
        int otherValue;
        int otherText;
    };

    int label;
    SettingOf<USHORT_DATA> setting = eDATA_NONE;
    Choices choices = {};
    OptionScreenId opens = OptionScreenId::none;     // in place of a setting
    bool (*isShown)() = nullptr;                     // null: always
    bool (*mayChange)(const HeldValues&) = nullptr;  // likewise
};

struct OptionTable {
    int subTitle;
    std::span<const OptionSetting> rows;
    void (*apply)() = nullptr;  // tells whom the stored values concern
    bool arrowsChange = false;  // left and right do what Change does
    bool keepsEnds = false;     // its long labels differ in their last words, so the small display drops the first
};

class SettingsScreen : public COptScreen {
public:
    explicit SettingsScreen(const OptionTable& table) : m_table(table) {}

    OptionPage buildLines() override;
    void open() override;
    bool controlScreen(int key) override;
    void reloadSettings() override;

private:
    OptionRow rowOf(const OptionSetting& row);
    void changeValue(const OptionSetting& row);
    void save();

    const OptionTable m_table;
    HeldValues m_held;
    std::vector<SettingOf<USHORT_DATA>> m_changed;
};
