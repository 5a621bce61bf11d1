// The power of the USB port: what the device in it needs, and what the power manager allows. Any task may ask.
#pragma once

#include <functional>
#include <optional>

#include "platform/tasks/mutex.h"

class UsbPort {
public:
    struct Supply {
        bool isOn = true;           // the device in the port may be used
        bool isOverBudget = false;  // the phone and all that hangs on it ask for more than the source gives

        bool operator==(const Supply&) const = default;
    };

    static UsbPort& instance();

    // By the drive manager, which sees devices and faults.
    void deviceCame(int need);  // in 10 mW
    void deviceWent();
    void powerFailed();                                  // the device has drawn too much
    void whenSupplyChanges(std::function<void()> tell);  // is called by the power manager's task and may only send

    // By the power manager.
    std::optional<int> need() const;  // of the device in the port, if there is one
    bool takePowerFailure();          // whether there was one since the last question
    void setSupply(Supply supply);

    Supply supply() const;

private:
    mutable Mutex m_mutex;
    std::optional<int> m_need;
    bool m_hasFailed = false;
    Supply m_supply;
    std::function<void()> m_tell;
};
