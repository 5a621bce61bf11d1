// Manages the phone's USB port. A flash drive can bring contacts, pictures for the screen saver, and a login; all other
// devices are refused. Any task may call, even while it holds a lock: the task "tBulkClnt" does the work.
#pragma once

class CUSBMgr {
public:
    CUSBMgr() = delete;

    // Call it once, before registration starts. If a drive is in the port, it has been read when the call returns.
    static void Start();

    static bool IsAttached();  // there is a drive, and its files can be read
    // Called after a login, and when the phone has been unlocked. Shows the menu for the drive's contacts or, if the
    // phone is locked, a notice that says so. Does nothing if this user has seen the menu and no other user has
    // seen it since, if this user has logged in with the drive, or if the call server has contacts of its own.
    static void OfferContactsMenu();
    static void OnLogoff();           // called when the phone is locked: closes the contacts menu and its dialogs
    static void RemoveLockNotices();  // closes the notice that a USB device cannot be used while the phone is locked
};

// Binds the delegates by which lower folders use the drive and its login (platform/delegates/delegate.h). Call it once,
// at the start.
void bindUsbDelegates();
