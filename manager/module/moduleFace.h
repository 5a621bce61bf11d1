// What a module shows, and the messages that bring it to what it is to show. A module that has just come shows nothing.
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

struct ModuleWish {
    using Time = std::chrono::steady_clock::time_point;

    std::array<ModuleKey, MODULE_KEYS> keys;
    Time labelsChanged{};  // labels often change one after the other, and wait until that is over
    int brightness = 4;    // 1 to 5
    int contrast = 8;      // 1 to 15
    bool isDark = false;   // the phone is not in use
    bool relabelling = false;
    unsigned lampsForgotten = 0;  // how often
    std::string font;             // of the labels

    // --- The self-test ---
    bool testsDisplay = false;
    unsigned lampTests = 0;                              // how many there were
    std::array<std::optional<LampRate>, 2> testedLamps;  // of the upper and of the lower half of the keys
};

class ModuleFace {
public:
    using Time = ModuleWish::Time;

    explicit ModuleFace(ModuleKind kind);
    ModuleFace(const ModuleFace&) = delete;
    ModuleFace& operator=(const ModuleFace&) = delete;

    // Nothing when it shows all that it should. What is not confirmed by taken() comes again.
    std::optional<ModuleMessage> nextMessage(const ModuleWish& wish, Time now);
    void taken();

    static Time labelsDue(const ModuleWish& wish);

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

    std::optional<ModuleMessage> nextStep();
    std::optional<ModuleMessage> clear(const ModuleWish& wish);
    std::optional<ModuleMessage> test(const ModuleWish& wish);
    std::optional<ModuleMessage> light(const ModuleWish& wish);
    std::optional<ModuleMessage> lamps(const ModuleWish& wish, LampRate ModuleKey::*lamp, Lamps& shown,
                                       DisplayCommand command);
    std::optional<ModuleMessage> icon(const ModuleWish& wish);
    std::optional<ModuleMessage> label(const ModuleWish& wish);
    ModuleMessage once(ModuleMessage message, std::function<void()> taken);

    const ModuleKind m_kind;
    std::deque<ModuleMessage> m_steps;  // of its set-up
    std::optional<int> m_light, m_contrast;
    Lamps m_statusLamps, m_selectLamps;
    std::array<std::optional<Icon>, MODULE_KEYS> m_icons;
    std::array<bool, MODULE_KEYS> m_flashing{};
    std::array<std::optional<Label>, MODULE_KEYS> m_labels;
    bool m_maskIsDue = false;
    bool m_relabelling = false;
    std::optional<unsigned> m_lampsForgotten, m_lampTests;
    bool m_testsDisplay = false;
    std::function<void()> m_taken;
};
