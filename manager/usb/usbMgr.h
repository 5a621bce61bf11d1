// The USB port of the phone: a flash drive brings contacts, pictures and a user; any other device is refused. The work
// is done in the task "tBulkClnt"; any task may call, also under a lock.
#pragma once

class CUSBMgr {
public:
    CUSBMgr() = delete;

    // Once, before registration starts: a drive that is in the port by then has been read when it returns.
    static void Start();

    static bool IsAttached();         // a drive whose files can be read
    static void OfferContactsMenu();  // after a login: once to each user
    static void OnLogoff();           // the menu and what follows from it close
    static void RemoveLockNotices();  // that the phone is locked
};

void answerUsbQuestions();
