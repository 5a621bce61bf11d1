// Connects two parts of the phone: the USB manager, which knows what device is in the port, and the power manager,
// which decides whether the device gets power. Any task may call.
#pragma once

#include <functional>
#include <optional>

#include "platform/tasks/mutex.h"

class UsbPort {
public:
    struct Supply {
        bool isOn = true;  // the port has power, and its device may use it
        // Phone, button modules and USB device need more than the power source gives. This alone takes no power from a
        // device in use.
        bool isOverBudget = false;

        bool operator==(const Supply&) const = default;
    };

    static UsbPort& instance();

    // --- For the USB manager ---
    void onDeviceAdded(int powerNeed);  // in units of 10 mW
    void onDeviceRemoved();
    // The device has drawn too much current. After USBPOWER_FLT such failures in an hour the port is switched off,
    // until the user has closed the notice about it.
    void onPowerFailure();
    // The power manager's task calls `notify`, which may therefore only send a message.
    void setSupplyListener(std::function<void()> notify);
    Supply supply() const;  // counts a new device only when the power manager has seen it: it looks once a second

    // --- For the power manager ---
    std::optional<int> powerNeed() const;  // in units of 10 mW; none: there is no device
    bool takePowerFailure();               // true: there was a power failure since the last call
    void setSupply(Supply supply);  // notes what the power manager has switched; tells the USB manager of a change

private:
    mutable Mutex m_mutex;
    std::optional<int> m_powerNeed;
    bool m_hasFailed = false;
    Supply m_supply;
    std::function<void()> m_notify;
};
