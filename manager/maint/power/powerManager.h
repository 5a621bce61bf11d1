// Adds up what the phone, its button modules and the device in its USB port need, and gives them power as long as the
// supply suffices. Else it tells the user what to do. Power is counted in units of 10 mW.
//
// Its task "tPowerManager" owns all state; other tasks only read the sum and post messages.
#pragma once

#include <array>
#include <atomic>
#include <chrono>
#include <optional>

#include "application/uimgr/services/powerQuestions.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/powerManager.h"
#include "manager/maint/power/powerNotice.h"
#include "manager/module/moduleKind.h"

class CPowerManager : public PowerQuestions {
public:
    using Clock = std::chrono::steady_clock;

    static CPowerManager& Instance();

    // --- For every task ---
    void EnterScreenLock() override;
    void LeaveScreenLock() override;
    int GetPowerValue() override;

    // --- For its task ---
    void start(Clock::time_point now);
    bool take(const TaskMessage& message);
    void check(Clock::time_point now);  // every second

    const PowerNotice& notice() const { return m_notice; }

private:
    struct Module {
        int need = 0;
        bool hasPower = false;
    };

    void addModule(const PowerWanted& module);
    void removeModule(int module);
    void watchSwitch();
    void watchUsbFaults(Clock::time_point now);
    bool usbDeviceHasChanged();

    void evaluate();
    void givePower();
    PowerWarning warningFor(int budget) const;
    void switchUsbPort();
    void leaveNotice();
    void show(const PowerNotice& notice);

    std::atomic<int> m_needed{0};
    std::array<std::optional<Module>, MODULE_PLACES> m_modules;
    std::optional<int> m_usbNeed;  // of the device in the port
    bool m_usbDeviceHasPower = false;
    std::optional<bool> m_usbPortIsOn;
    int m_usbFaults = 0;
    Clock::time_point m_faultsForgotten{};
    bool m_deviceWasRemoved = false;  // since the last warning

    int m_source = 0;
    std::optional<Clock::time_point> m_firstEvaluation;  // until then devices only come
    PowerNotice m_notice;
    StatusScreenPointer m_screen;
};

int tPowerManager();
void answerPowerQuestions();
