// What the phone application needs of the folders above it. Each delegate has a neutral result until it is bound.
#pragma once

#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

// Answered by registration.
struct CallServerSide {
    virtual ~CallServerSide() = default;

    // --- The phone application may hold the lock "Dsem" when it asks these: the answer must take no lock ---
    virtual bool isDisconnected() { return false; }  // the user's keys cannot reach the server. A call may go on
    // What the server can do.
    virtual bool supportsEnbloc() { return false; }       // it takes a whole number in one message
    virtual bool supportsSmartEnbloc() { return false; }  // it completes such a number by its own dial plan
    virtual bool sendsCallStates() { return false; }      // it sends the states of calls, not only lamps
    virtual bool allowsEditDialling() { return false; }   // the user may edit a number before the phone dials it
    virtual bool readsUtf8Labels() { return false; }      // false: it gets the user's labels cut short, though in UTF-8

    // --- Asked by "tPhone", which holds no lock then ---
    // Who has logged in, compared with the user before. none: the phone works without a user.
    enum class User { same, another, none };
    // The UI manager has reported a login. False: ignore it, since the time of this guest is over.
    virtual bool isLoginValid(User) { return true; }
    virtual void reportStationLock(bool /*locked*/) {}  // tells the PC program that logs the phone's user in
};
inline Delegate<CallServerSide> callServerSide{"callServerSide"};

// The name of the contact with this number, or none.
inline Delegate<std::optional<std::u16string>(const std::u16string& number)> getContactName{"CAddrBk::getContactName"};
inline Delegate<int()> redialListLength{"CCallLogDataRedial::Count"};  // how many numbers the user can redial
// The user is at the screen that changes labels: keys of the side panel and of modules choose a button there.
inline Delegate<bool()> isRelabelling{"isRelabelling"};
// Removes the notices by which the locked phone has refused a USB device.
inline Delegate<void()> removeUsbLockNotices{"CUSBMgr::RemoveMenuLockNotice"};
// The phone has been unlocked: offers the contacts of a USB drive that has come meanwhile.
inline Delegate<void()> offerUsbContacts{"CUSBMgr::OfferContactsMenu"};
// The phone's clock has been set: the VPN keeps the time for its next start.
inline Delegate<void()> VPNNotifyTimeChanged{"VPNNotifyTimeChanged"};
