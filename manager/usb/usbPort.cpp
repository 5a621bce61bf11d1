#include "manager/usb/usbPort.h"

#include <mutex>
#include <utility>

#include "platform/lifetime/neverDestroyed.h"

UsbPort& UsbPort::instance() {
    static NeverDestroyed<UsbPort> port;
    return *port;
}

void UsbPort::onDeviceAdded(int powerNeed) {
    const std::lock_guard guard(m_mutex);
    m_powerNeed = powerNeed;
}

void UsbPort::onDeviceRemoved() {
    const std::lock_guard guard(m_mutex);
    m_powerNeed.reset();
}

void UsbPort::onPowerFailure() {
    const std::lock_guard guard(m_mutex);
    m_hasFailed = true;
}

void UsbPort::setSupplyListener(std::function<void()> notify) {
    const std::lock_guard guard(m_mutex);
    m_notify = std::move(notify);
}

std::optional<int> UsbPort::powerNeed() const {
    const std::lock_guard guard(m_mutex);
    return m_powerNeed;
}

bool UsbPort::takePowerFailure() {
    const std::lock_guard guard(m_mutex);
    return std::exchange(m_hasFailed, false);
}

void UsbPort::setSupply(Supply supply) {
    std::function<void()> notify;
    {
        const std::lock_guard guard(m_mutex);
        if (supply == m_supply)
            return;
        m_supply = supply;
        notify = m_notify;
    }
    if (notify)
        notify();
}

UsbPort::Supply UsbPort::supply() const {
    const std::lock_guard guard(m_mutex);
    return m_supply;
}
