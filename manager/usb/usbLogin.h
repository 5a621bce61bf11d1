// Logs the phone in as the user whom a USB drive names, and its former user back in once the drive is gone.
//
// Registration asks under its lock: that is answered from memory, and all else is done in the task of the drive
// manager.
#pragma once

#include <functional>

#include "core/timers/agenda.h"
#include "manager/ras/registration/rasQuestions.h"
#include "manager/usb/usbNotices.h"
#include "manager/usb/usbProfile.h"

class UsbLogin {
public:
    UsbLogin(Agenda& agenda, std::function<void()> offerContacts);

    // True: the screen belongs to the login, or to the reason why there is none.
    bool driveCame(const std::optional<UsbProfile>& profile, const std::string& serialNumber);
    void driveWent();

    // --- For registration, at any time ---
    std::optional<UsbLoginProfile> loginAtStart();
    bool registrationHasStarted() const { return m_hasStarted; }

private:
    enum class Refusal { GUEST, CALL, DOCUMENT, CREDENTIALS, ROOM };

    bool begin(const UsbLoginProfile& login);
    bool refuse(Refusal reason);
    void countDown();
    void cancelLogin();
    std::optional<UsbLoginProfile> takeLogin();
    void logIn();
    void giveBack();  // between calls

    Agenda& m_agenda;
    const std::function<void()> m_offerContacts;
    Agenda::Timer m_countdown;
    Agenda::Timer m_return;
    UsbNotice m_notice;

    std::atomic<bool> m_hasStarted{false};
    Mutex m_mutex;
    std::optional<UsbLoginProfile> m_login;  // until registration has it
};
