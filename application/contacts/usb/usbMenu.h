// The menu that offers what can be done with the contacts of a USB drive. Only for the task "tAddrBk". What the user
// chooses is sent to this task as a message of core/messages/to/usbContacts.h.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

class UsbMenu {
public:
    void show();
    void close();

    // Decides what show() does when the menu would be empty. True: it shows no menu. False: it says that the drive has
    // no file for the phone.
    void setDriveHasLoginOrPictures(bool hasIt) { m_driveHasLoginOrPictures = hasIt; }
    // True: the contacts file has turned out to be invalid, and show() no longer offers it.
    void setFileIsInvalid(bool isInvalid) { m_fileIsInvalid = isInvalid; }

private:
    struct Choice {
        int text;
        MessageKind<> flow;  // sent when the user chooses it
    };
    std::vector<Choice> choices() const;

    StatusScreenPointer m_screen;  // null while the menu is not shown
    bool m_driveHasLoginOrPictures = false;
    bool m_fileIsInvalid = false;
};
