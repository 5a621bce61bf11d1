// Tells screens of options which options this phone has, how they are called, and which software the phone runs. Each
// board derives a class of its own. No code of the phone uses it.
#pragma once

#include <array>
#include <string>

class COptionsConfig {
public:
    enum OptionSet { OPTIONS_SCREEN, CRAFT_SCREEN };

    virtual ~COptionsConfig() = default;

    // True when the user can change the option with that number, counted from 0. False also when there is no such
    // option.
    bool IsConfigurableOptionTrue(OptionSet set, int option) const;
    int GetOptionLabel(int label) const;  // 0: the text id for the release; 1: for the backup release

    static constexpr int SOFTWARE_VERSIONS = 5;
    virtual std::string GetSoftwareVersion(int number) const = 0;  // of the software with that number, from 0

protected:
    static constexpr int DEFAULT_LABEL = 624;

    std::array<std::array<bool, 3>, 2> m_options{{{true, true, true}, {false, false, false}}};
    std::array<int, 2> m_labels{DEFAULT_LABEL, DEFAULT_LABEL};
};
