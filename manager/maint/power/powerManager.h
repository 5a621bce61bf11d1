// Adds up how much power the phone, its button modules and the device in its USB port need. If the power source gives
// enough, modules and device get power; otherwise a notice tells the user what to do. All power is counted in units of
// 10 mW.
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

    // --- For any task ---
    void EnterScreenLock() override;  // shows the notice that the phone is locked
    void LeaveScreenLock() override;  // closes that notice
    int GetPowerValue() override;     // the power that is needed; 0 with a power adapter, which always gives enough

    // --- Only for the task "tPowerManager" ---
    void start(Clock::time_point now);      // call it first; for five seconds modules can then report what they need
    bool take(const TaskMessage& message);  // false: the message is unknown
    void check(Clock::time_point now);      // call it every second

    const PowerNotice& notice() const { return m_notice; }  // what the user is told now

private:
    struct Module {
        int need = 0;  // in units of 10 mW
        bool hasPower = false;
    };

    void addModule(const PowerWanted& module);
    void removeModule(int module);
    void watchSwitch();
    void watchUsbFaults(Clock::time_point now);
    bool takeUsbChange();  // true when there is another device in the port than before, or none

    void evaluate();
    void givePower();
    PowerWarning warningFor(int budget) const;
    void switchUsbPort();
    void leaveNotice();
    void show(const PowerNotice& notice);

    std::atomic<int> m_needed{0};  // the sum
    std::array<std::optional<Module>, MODULE_PLACES> m_modules;
    std::optional<int> m_usbNeed;  // none: there is no device in the USB port
    bool m_usbDeviceHasPower = false;
    std::optional<bool> m_usbPortIsOn;
    int m_usbFaults = 0;  // up to m_faultsCountUntil, when the count begins again
    Clock::time_point m_faultsCountUntil{};
    bool m_deviceWasRemoved = false;  // since evaluate() was last called

    int m_source = 0;  // how much the power source gives
    // At the phone's start modules and device have until then to report. Only then are they added up. None: that has
    // been done.
    std::optional<Clock::time_point> m_firstEvaluation;
    PowerNotice m_notice;
    StatusScreenPointer m_screen;
};

int tPowerManager();
void answerPowerQuestions();  // from now on lower folders reach the power manager as `powerManager`
