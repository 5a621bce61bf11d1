// The options of this phone for option screens, their labels, and the software versions. Each board derives its own
// class. Not used by the phone itself, but other programs that are linked with this library may use it.
#pragma once

#include <array>
#include <string>

class COptionsConfig {
public:
    enum OptionSet { OPTIONS_SCREEN, CRAFT_SCREEN };

    virtual ~COptionsConfig() = default;

    // Returns whether the user can change the option with this index. False if there is no such option.
    bool IsConfigurableOptionTrue(OptionSet set, int option) const;
    // Returns a text id for the screen that shows the software versions. `label` is 0 for the label of the running
    // release, and 1 for that of the backup release. Returns DEFAULT_LABEL for other numbers.
    int GetOptionLabel(int label) const;

    static constexpr int SOFTWARE_VERSIONS = 5;
    // Returns the version of a software component. Its number is defined by the derived class, from 0 to
    // SOFTWARE_VERSIONS - 1; the result is empty for other numbers.
    virtual std::string GetSoftwareVersion(int number) const = 0;

protected:
    static constexpr int DEFAULT_LABEL = 624;

    std::array<std::array<bool, 3>, 2> m_options{{{true, true, true}, {false, false, false}}};
    std::array<int, 2> m_labels{DEFAULT_LABEL, DEFAULT_LABEL};
};
