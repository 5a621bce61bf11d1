#include "manager/usb/usbPort.h"

#include <mutex>
#include <utility>

UsbPort& UsbPort::instance() {
    static UsbPort& port = *new UsbPort;  // outlives every task
    return port;
}

void UsbPort::noteDeviceAdded(int powerNeed) {
    const std::lock_guard guard(m_mutex);
    m_powerNeed = powerNeed;
}

void UsbPort::noteDeviceRemoved() {
    const std::lock_guard guard(m_mutex);
    m_powerNeed.reset();
}

void UsbPort::notePowerFailure() {
    const std::lock_guard guard(m_mutex);
    m_hasFailed = true;
}

void UsbPort::callWhenSupplyChanges(std::function<void()> tell) {
    const std::lock_guard guard(m_mutex);
    m_tell = std::move(tell);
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
    std::function<void()> tell;
    {
        const std::lock_guard guard(m_mutex);
        if (supply == m_supply)
            return;
        m_supply = supply;
        tell = m_tell;
    }
    if (tell)
        tell();
}

UsbPort::Supply UsbPort::supply() const {
    const std::lock_guard guard(m_mutex);
    return m_supply;
}
