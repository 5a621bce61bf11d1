// Manages the power budget of the phone, its button modules and the USB device. Modules and the device are powered only
// if the power source suffices for all. Otherwise new ones get no power, and a notice tells the user what to do. All
// power values are in units of 10 mW.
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

    // --- Thread-safe ---
    void EnterScreenLock() override;  // call when the locked phone has ignored a key: shows a notice that it is locked
    void LeaveScreenLock() override;  // closes that notice
    int GetPowerValue() override;     // the power needed; 0 with a power adapter, or before start()

    // --- Only for the task "tPowerManager" ---
    void start(Clock::time_point now);        // call first; modules then have five seconds to report what they need
    bool handle(const TaskMessage& message);  // returns false if the message is unknown
    void check(Clock::time_point now);        // call every second

    const PowerNotice& notice() const { return m_notice; }

private:
    struct Module {
        int need = 0;
        bool hasPower = false;
    };

    void addModule(const PowerWanted& module);
    void removeModule(int module);
    void watchSwitchOnBack();  // plays an error tone if the user moves this switch while power is short
    void watchUsbFaults(Clock::time_point now);
    bool updateUsbNeed();  // returns whether the USB device was plugged in or removed, or needs a different power

    void evaluate();
    void grantPower();
    PowerWarning warningFor(int budget) const;  // for a budget that does not suffice
    void switchUsbPort();                       // on if the setting USBPOWER allows it and no fault notice is open
    void closeNotice();
    void show(const PowerNotice& notice);

    std::atomic<int> m_needed{0};  // by phone, modules and USB device
    std::array<std::optional<Module>, MODULE_PLACES> m_modules;
    std::optional<int> m_usbNeed;  // std::nullopt if there is no USB device
    bool m_usbDeviceHasPower = false;
    std::optional<bool> m_usbPortIsOn;
    int m_usbFaults = 0;                      // how often the USB device has drawn too much current within an hour
    Clock::time_point m_usbFaultWindowEnd{};  // when this hour ends
    bool m_deviceWasRemoved = false;          // a module or the USB device, since evaluate() was last called

    int m_sourcePower = 0;  // what the power source supplies
    // When the power needed is first compared with the power source. Until then, modules and the USB device report
    // their needs. std::nullopt afterwards.
    std::optional<Clock::time_point> m_firstEvaluation;
    PowerNotice m_notice;
    StatusScreenPointer m_screen;
};

int tPowerManager();
void bindPowerDelegates();  // binds the delegate `powerManager`, through which lower folders call the power manager
