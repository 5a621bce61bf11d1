// Keeps track of what a button module shows, and creates the messages that update it. A module that has just got power
// shows nothing, and needs a new ModuleDisplay.
#pragma once

#include <array>
#include <chrono>
#include <deque>
#include <functional>
#include <optional>
#include <vector>

#include "application/uimgr/services/buttonModules.h"
#include "manager/module/moduleKind.h"
#include "manager/module/moduleMessage.h"

constexpr int MODULE_KEYS = 24;

// What a module must show.
struct ModuleContent {
    using Time = std::chrono::steady_clock::time_point;

    std::array<ModuleKey, MODULE_KEYS> keys;
    Time labelsChanged{};        // the last change; labels are sent a second later, since several often change in a row
    int brightness = 4;          // 1 (dark) to 5
    int contrast = 8;            // 1 to 15
    bool isDark = false;         // the backlight is off, regardless of `brightness`
    bool relabelling = false;    // the user changes labels: all lamps are dark, and no icon changes
    unsigned lampClearings = 0;  // each increment switches all lamps off once, and then sets them again
    std::string font;            // of the labels

    // --- The self-test ---
    bool testsDisplay = false;  // the display shows a test picture
    unsigned lampTests = 0;     // each increment prepares the module once for a lamp test
    // What all lamps of the upper and the lower half of the keys show; std::nullopt if they are not being tested.
    std::array<std::optional<LampRate>, 2> testedLamps;
};

class ModuleDisplay {
public:
    using Time = ModuleContent::Time;

    explicit ModuleDisplay(ModuleKind kind);
    ModuleDisplay(const ModuleDisplay&) = delete;
    ModuleDisplay& operator=(const ModuleDisplay&) = delete;

    // Returns the next message to send. Returns std::nullopt if the module is up to date, or if it lacks only labels
    // that have just changed (labelsDue). Until onConfirmed() is called, returns the same message again, or another one
    // if the content has changed.
    std::optional<ModuleMessage> nextMessage(const ModuleContent& content, Time now);
    void onConfirmed();  // call when the module has confirmed the last result of nextMessage()

    static Time labelsDue(const ModuleContent& content);  // changed labels wait until then, since more may change

private:
    struct Label {
        std::u16string text;
        std::string font;
        bool operator==(const Label&) const = default;
    };
    struct Icon {
        int number = 0;
        bool flashes = false;
        bool operator==(const Icon&) const = default;
    };
    using Lamps = std::array<std::optional<LampRate>, MODULE_KEYS>;

    // Each returns std::nullopt if the module needs no such message.
    std::optional<ModuleMessage> nextSetupMessage();
    std::optional<ModuleMessage> clearLampsMessage(const ModuleContent& content);
    std::optional<ModuleMessage> selfTestMessage(const ModuleContent& content);
    std::optional<ModuleMessage> backlightMessage(const ModuleContent& content);
    std::optional<ModuleMessage> lampsMessage(const ModuleContent& content, LampRate ModuleKey::*lamp, Lamps& shown,
                                              DisplayCommand command);
    std::optional<ModuleMessage> iconMessage(const ModuleContent& content);
    std::optional<ModuleMessage> labelMessage(const ModuleContent& content);
    // Returns `message`, and stores the function that onConfirmed() calls.
    ModuleMessage tracked(ModuleMessage message, std::function<void()> onConfirmation);

    const ModuleKind m_kind;
    std::deque<ModuleMessage> m_setupMessages;  // a new module needs these first
    // What the module shows now; std::nullopt if unknown, so that it is sent.
    std::optional<int> m_light, m_contrast;
    Lamps m_statusLamps, m_selectLamps;
    std::array<std::optional<Icon>, MODULE_KEYS> m_icons;
    std::array<bool, MODULE_KEYS> m_flashing{};
    std::array<std::optional<Label>, MODULE_KEYS> m_labels;
    bool m_maskIsDue = false;  // some modules need the mask for the edge of labels again after each label
    bool m_relabelling = false;
    std::optional<unsigned> m_lampClearings, m_lampTests;
    bool m_testsDisplay = false;
    std::function<void()> m_onConfirmation;
};
