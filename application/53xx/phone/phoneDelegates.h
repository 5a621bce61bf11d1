// Functions of upper layers that the phone application calls. Each delegate has a neutral result until it is bound.
#pragma once

#include <optional>
#include <string>

#include "platform/delegates/delegate.h"

// What the phone application needs to know about the call server. Implemented by registration (manager/ras).
struct CallServerDelegate {
    virtual ~CallServerDelegate() = default;

    // --- Called also under the lock "Dsem", so an implementation must not take a lock ---
    // Returns true while key presses cannot reach the server. The audio of a call may continue.
    virtual bool isDisconnected() { return false; }
    // Capabilities of the server.
    virtual bool supportsEnbloc() { return false; }       // accepts a complete number in one message
    virtual bool supportsSmartEnbloc() { return false; }  // completes such a number by its own dial plan
    virtual bool sendsCallStates() { return false; }      // sends the states of calls, not only lamps
    virtual bool allowsEditDialling() { return false; }   // the user may edit a number before the phone dials it
    virtual bool readsUtf8Labels() { return false; }      // accepts labels of 39 bytes in UTF-8, not only 13

    // --- Called by "tPhone" without holding a lock ---
    // The user who has logged in, compared with the previous one. none: the phone works without a user.
    enum class User { same, another, none };
    // Called when the UI manager has reported a login. Returns false if it must be ignored, since the guest's time has
    // expired.
    virtual bool isLoginValid(User) { return true; }
    virtual void reportStationLock(bool /*locked*/) {}  // notifies the single sign-on program on the user's PC
};
inline Delegate<CallServerDelegate> callServerDelegate{"callServerDelegate"};

// Returns the name of the contact with this number, or std::nullopt.
inline Delegate<std::optional<std::u16string>(const std::u16string& number)> getContactName{"CAddrBk::getContactName"};
inline Delegate<int()> redialListLength{"CCallLogDataRedial::Count"};  // the number of entries in the redial list
// Returns true while the screen for changing labels is open: side keys and keys of modules then select a button there.
inline Delegate<bool()> isRelabelling{"isRelabelling"};
// Removes the messages that say that the locked phone has rejected a USB device.
inline Delegate<void()> removeUsbLockNotices{"CUSBMgr::RemoveMenuLockNotice"};
// Called when the phone has been unlocked: offers the contacts of a USB drive that was plugged in while it was locked.
inline Delegate<void()> offerUsbContacts{"CUSBMgr::OfferContactsMenu"};
// Called when the phone's clock has been set: the VPN stores the time for its next start.
inline Delegate<void()> VPNNotifyTimeChanged{"VPNNotifyTimeChanged"};
