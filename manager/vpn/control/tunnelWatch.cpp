#include "manager/vpn/control/tunnelWatch.h"

using namespace std::chrono_literals;

void TunnelWatch::record(RegistrationEvent event) {
    switch (event) {
        case RegistrationEvent::LOGGING_IN:
            m_isLoggedOff = false;
            return;
        case RegistrationEvent::REGISTERED:
            m_isLoggedOff = false;
            m_hasContact = true;
            break;
        case RegistrationEvent::SERVER_REACHED:
            m_hasContact = true;
            break;
        case RegistrationEvent::LOGGED_OFF:
            m_isLoggedOff = true;
            break;
        case RegistrationEvent::LOGGED_IN_ELSEWHERE:
            break;
    }
    m_mayForceLogin = event == RegistrationEvent::REGISTERED;
}

// Without SAs there is no minimum interval: the tunnel may be lost while the phone searches for a server.
bool TunnelWatch::shouldTest(bool hasSas) {
    constexpr auto TEST_INTERVAL = 1min;
    if (m_isLoggedOff || !hasSas)
        return !m_isLoggedOff;
    const bool isNew = m_hasContact.exchange(false);
    const auto now = m_now();
    if (!isNew && now - m_lastTest.load() < TEST_INTERVAL)
        return false;
    m_lastTest = now;
    return true;
}
