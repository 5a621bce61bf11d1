// Connects the USB manager, which knows what device is in the port, with the power manager, which decides whether the
// device gets power. Thread-safe.
#pragma once

#include <functional>
#include <optional>

#include "platform/tasks/mutex.h"

class UsbPort {
public:
    struct Supply {
        bool isOn = true;  // the port has power, and its device may use it
        // Phone, button modules and USB device together need more power than the supply provides. A device that is
        // already in use may stay on nevertheless.
        bool isOverBudget = false;

        bool operator==(const Supply&) const = default;
    };

    static UsbPort& instance();

    // --- For the USB manager ---
    void onDeviceAdded(int powerNeed);  // in units of 10 mW
    void onDeviceRemoved();
    // The device has drawn too much current. After USBPOWER_FLT such failures in an hour, the port is switched off
    // until the user has closed the notice about it.
    void onPowerFailure();
    // `notify` is called in the power manager's task, so it may only send a message.
    void setSupplyListener(std::function<void()> notify);
    // Takes a new device into account only after the power manager's next check, which runs once a second.
    Supply supply() const;

    // --- For the power manager ---
    std::optional<int> powerNeed() const;  // in units of 10 mW; std::nullopt if there is no device
    bool takePowerFailure();               // returns true if there was a power failure since the last call
    // Call after switching the port. Notifies the USB manager of a change.
    void setSupply(Supply supply);

private:
    mutable Mutex m_mutex;
    std::optional<int> m_powerNeed;
    bool m_hasFailed = false;
    Supply m_supply;
    std::function<void()> m_notify;
};
