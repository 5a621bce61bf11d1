// Which of a few options may be changed on this phone, how they are called, and which software it runs: the board
// derives the one that the options screens ask.
#pragma once

#include <array>
#include <string>

class COptionsConfig {
public:
    enum OptionSet { OPTIONS_SCREEN, CRAFT_SCREEN };

    virtual ~COptionsConfig() = default;

    // False for an option that the set does not have.
    bool IsConfigurableOptionTrue(OptionSet set, int option) const;
    int GetOptionLabel(int label) const;  // a text id

    static constexpr int SOFTWARE_VERSIONS = 5;
    virtual std::string GetSoftwareVersion(int number) const = 0;  // 0 to 4

protected:
    static constexpr int DEFAULT_LABEL = 624;

    std::array<std::array<bool, 3>, 2> m_options{{{true, true, true}, {false, false, false}}};
    std::array<int, 2> m_labels{DEFAULT_LABEL, DEFAULT_LABEL};
};
