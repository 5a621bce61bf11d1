#include "manager/vpn/control/tunnelWatch.h"

using namespace std::chrono_literals;

void TunnelWatch::note(RegistrationNews news) {
    switch (news) {
        case RegistrationNews::LOGGING_IN:
            m_isLoggedOff = false;
            return;
        case RegistrationNews::REGISTERED:
            m_isLoggedOff = false;
            m_hasContact = true;
            break;
        case RegistrationNews::SERVER_REACHED:
            m_hasContact = true;
            break;
        case RegistrationNews::LOGGED_OFF:
            m_isLoggedOff = true;
            break;
        case RegistrationNews::LOGGED_IN_ELSEWHERE:
            break;
    }
    m_mayForceLogin = news == RegistrationNews::REGISTERED;
}

// The tunnel may be lost while the server is looked for.
bool TunnelWatch::isLookDue(bool hasKeys) {
    constexpr auto BETWEEN_LOOKS = 1min;
    if (m_isLoggedOff || !hasKeys)
        return !m_isLoggedOff;
    const bool isNew = m_hasContact.exchange(false);
    const auto now = m_now();
    if (!isNew && now - m_lastLook.load() < BETWEEN_LOOKS)
        return false;
    m_lastLook = now;
    return true;
}
