#include "manager/usb/usbPort.h"

#include <mutex>
#include <utility>

UsbPort& UsbPort::instance() {
    static UsbPort& port = *new UsbPort;  // outlives every task
    return port;
}

void UsbPort::deviceCame(int need) {
    const std::lock_guard guard(m_mutex);
    m_need = need;
}

void UsbPort::deviceWent() {
    const std::lock_guard guard(m_mutex);
    m_need.reset();
}

void UsbPort::powerFailed() {
    const std::lock_guard guard(m_mutex);
    m_hasFailed = true;
}

void UsbPort::whenSupplyChanges(std::function<void()> tell) {
    const std::lock_guard guard(m_mutex);
    m_tell = std::move(tell);
}

std::optional<int> UsbPort::need() const {
    const std::lock_guard guard(m_mutex);
    return m_need;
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
