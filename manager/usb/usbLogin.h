// Logs a user in with the name and password on a USB drive, and the former user back in when the drive is removed.
//
// Only for the task "tBulkClnt". But any task may call takeLoginAtStart() and registrationHasStarted().
#pragma once

#include <functional>

#include "core/timers/scheduler.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/usb/usbNotices.h"
#include "manager/usb/usbProfile.h"

class UsbLogin {
public:
    // `offerContacts` is called when the user has cancelled the login, or has closed the screen that says why it
    // failed. The task "tStatusApp" calls it.
    UsbLogin(Scheduler& scheduler, std::function<void()> offerContacts);

    // For a drive with a profile file; `profile` is none if the file is invalid. True: the login will follow, or a
    // screen says why not. False: the profile has no login, its user is logged in already, or the setting USBLOGINSTAT
    // forbids such logins.
    bool handleDriveAdded(const std::optional<UsbProfile>& profile, const std::string& serialNumber);
    // Cancels a login that is still to come. If the drive's user is logged in, they are logged off after the end of a
    // call, and the former user, if there was one, is logged in again.
    void handleDriveRemoved();

    // --- For registration, in any task and without waiting ---
    // Registration calls it as it starts, and logs in with the result. None: no drive has a login that can be used.
    std::optional<UsbLoginProfile> takeLoginAtStart();
    // True: takeLoginAtStart() has been called. From then on, the login of a new drive begins by itself, after a few
    // seconds in which the user can cancel it.
    bool registrationHasStarted() const { return m_hasStarted; }

private:
    enum class Refusal {
        GUEST,        // a guest or a visiting user has the phone
        CALL,         // there is a call
        DOCUMENT,     // the file on the drive is invalid
        CREDENTIALS,  // loginOf() (usbProfile.h) finds no valid login in the file
        ROOM,         // the flash has no room for the former user's data
    };

    bool start(const UsbLoginProfile& login);  // the result is that of handleDriveAdded()
    bool refuse(Refusal reason);               // tells the user; always true
    void countDown();                          // logs in after some seconds, in which the user can cancel
    void cancelLogin();
    std::optional<UsbLoginProfile> takeLogin();
    void logIn();
    void logFormerUserIn();  // waits for the end of a call

    Scheduler& m_scheduler;
    const std::function<void()> m_offerContacts;
    Scheduler::Timer m_countdown;
    Scheduler::Timer m_return;  // runs while logFormerUserIn() waits
    UsbNotice m_notice;

    std::atomic<bool> m_hasStarted{false};
    Mutex m_mutex;
    std::optional<UsbLoginProfile> m_login;  // has yet to be used
};
