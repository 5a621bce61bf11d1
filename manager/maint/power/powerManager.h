// Adds up how much power the phone, its button modules and the device in its USB port need. If the power source gives
// enough, modules and device get power. Otherwise new ones get none, and a notice tells the user what to do. All power
// is counted in units of 10 mW.
#pragma once

#include <array>
#include <atomic>
#include <chrono>
#include <optional>

#include "application/uimgr/services/powerDelegate.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/powerManager.h"
#include "manager/maint/power/powerNotice.h"
#include "manager/module/moduleKind.h"

class CPowerManager : public PowerDelegate {
public:
    using Clock = std::chrono::steady_clock;

    static CPowerManager& Instance();

    // --- For any task ---
    void EnterScreenLock() override;  // call it when the locked phone refuses a key: shows a notice that it is locked
    void LeaveScreenLock() override;  // closes that notice
    int GetPowerValue() override;     // the power that is needed; 0 with a power adapter, or before start()

    // --- Only for the task "tPowerManager" ---
    void start(Clock::time_point now);        // call it first; for five seconds modules can then report what they need
    bool handle(const TaskMessage& message);  // false: the message is unknown
    void check(Clock::time_point now);        // call it every second

    const PowerNotice& notice() const { return m_notice; }  // what the user is told now

private:
    struct Module {
        int need = 0;
        bool hasPower = false;
    };

    void addModule(const PowerWanted& module);
    void removeModule(int module);
    void watchSwitchOnBack();  // gives an error tone if the user moves this switch while power is short
    void watchUsbFaults(Clock::time_point now);
    bool takeUsbChange();  // true: the device in the USB port has come, has gone, or needs another amount of power

    void evaluate();
    void grantPower();
    PowerWarning warningFor(int budget) const;  // for a budget that does not suffice
    void switchUsbPort();                       // on if the setting USBPOWER allows it and no notice of a fault waits
    void leaveNotice();
    void show(const PowerNotice& notice);

    std::atomic<int> m_needed{0};  // by phone, modules and USB device
    std::array<std::optional<Module>, MODULE_PLACES> m_modules;
    std::optional<int> m_usbNeed;  // none: there is no device in the USB port
    bool m_usbDeviceHasPower = false;
    std::optional<bool> m_usbPortIsOn;
    int m_usbFaults = 0;                     // how often the USB device has drawn too much current within an hour
    Clock::time_point m_faultsCountUntil{};  // the end of that hour
    bool m_deviceWasRemoved = false;         // a module or the USB device, since evaluate() was last called

    int m_source = 0;  // how much the power source gives
    // At the phone's start, modules and device have until then to report. Only then is their need compared with the
    // power source. None: that time is over.
    std::optional<Clock::time_point> m_firstEvaluation;
    PowerNotice m_notice;
    StatusScreenPointer m_screen;
};

int tPowerManager();
void bindPowerDelegates();  // from now on lower folders reach the power manager as `powerManager`
