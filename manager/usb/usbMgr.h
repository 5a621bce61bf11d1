// Manages the phone's USB port. A flash drive can have contacts, pictures for the screen saver, and a login; all other
// devices are refused. Thread-safe, also while the caller holds a lock, since the task "tBulkClnt" does the work.
#pragma once

class CUSBMgr {
public:
    CUSBMgr() = delete;

    // Call once, before registration starts. If a drive is plugged in, it has been read when the call returns.
    static void Start();

    static bool IsAttached();  // a drive is plugged in, and its files can be read
    // Call after a login, and when the phone has been unlocked. Shows the menu for the drive's contacts or, if the
    // phone is locked, a notice that says so. Does nothing if the menu was last shown to the same user, if the
    // user has logged in with the drive, or if the call server provides the contacts.
    static void OfferContactsMenu();
    static void OnLogoff();           // call when the phone is locked: closes the contacts menu and its dialogs
    static void RemoveLockNotices();  // closes the notice that a USB device cannot be used while the phone is locked
};

// Binds the delegates through which lower folders use the drive and its login (platform/delegates/delegate.h). Call
// once, at startup.
void bindUsbDelegates();
