// Logs a user in with the name and password on a USB drive, and logs the previous user in again when the drive is
// removed.
//
// Only for the task "tBulkClnt", except for takeLoginAtStart() and registrationHasStarted(), which are thread-safe.
#pragma once

#include <functional>

#include "core/timers/scheduler.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/usb/usbNotices.h"
#include "manager/usb/usbProfile.h"

class UsbLogin {
public:
    // The task "tStatusApp" calls `offerContacts` when the user has cancelled the login, or has closed the notice that
    // says why it failed.
    UsbLogin(Scheduler& scheduler, std::function<void()> offerContacts);

    // Call for a drive with a profile file; `profile` is std::nullopt if the file is invalid. Returns true if a login
    // follows, or if a notice says why not. Returns false if the profile has no login, if its user is already logged
    // in, or if the setting USBLOGINSTAT disables such logins.
    bool handleDriveAdded(const std::optional<UsbProfile>& profile, const std::string& serialNumber);
    // Cancels a pending login. If the drive's user is logged in, waits for the end of a call, then logs them off and
    // logs the previous user in again, if there was one.
    void handleDriveRemoved();

    // --- For registration. Thread-safe; does not block ---
    // Registration calls this at its start, and logs in with the result. Returns std::nullopt if no drive has a valid
    // login.
    std::optional<UsbLoginProfile> takeLoginAtStart();
    // Returns whether takeLoginAtStart() has been called. From then on, a new drive's login begins automatically, after
    // a few seconds in which the user can cancel it.
    bool registrationHasStarted() const { return m_hasStarted; }

private:
    enum class Refusal {
        GUEST,        // a guest or a visiting user is logged in
        CALL,         // there is a call
        DOCUMENT,     // the profile file is invalid
        CREDENTIALS,  // loginOf() (usbProfile.h) has found no valid login in the file
        FLASH_FULL,   // there is no room for the previous user's data
    };

    bool start(const UsbLoginProfile& login);  // returns the result of handleDriveAdded()
    bool refuse(Refusal reason);               // notifies the user; always returns true
    void countDown();                          // logs in after some seconds, in which the user can cancel
    void cancelLogin();
    std::optional<UsbLoginProfile> takeLogin();
    void logIn();
    void logPreviousUserIn();  // waits for the end of a call

    Scheduler& m_scheduler;
    const std::function<void()> m_offerContacts;
    Scheduler::Timer m_countdown;
    Scheduler::Timer m_returnTimer;  // runs while logPreviousUserIn() waits
    UsbNotice m_notice;

    std::atomic<bool> m_hasStarted{false};
    Mutex m_mutex;
    std::optional<UsbLoginProfile> m_login;  // the pending login
};
