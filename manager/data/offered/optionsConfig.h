// Tells screens of options which options this phone has, how they are called, and which software the phone runs. Each
// board derives a class of its own. No code of the phone uses it, but programs built on this library may.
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
    // The id of the text that names the release (0) or the backup release (1). For other numbers, DEFAULT_LABEL.
    int GetOptionLabel(int label) const;

    static constexpr int SOFTWARE_VERSIONS = 5;
    // The version of a part of the software, which the board's class numbers from 0. Empty from SOFTWARE_VERSIONS on.
    virtual std::string GetSoftwareVersion(int number) const = 0;

protected:
    static constexpr int DEFAULT_LABEL = 624;

    std::array<std::array<bool, 3>, 2> m_options{{{true, true, true}, {false, false, false}}};
    std::array<int, 2> m_labels{DEFAULT_LABEL, DEFAULT_LABEL};
};
