// The menu of what can be done with the contacts of a USB drive. Only for the task "tAddrBk", which gets the user's
// choice as a message of core/messages/to/usbContacts.h.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

class UsbMenu {
public:
    void show();
    void close();

    // Determines what show() does if there is nothing to choose. For a drive with a login or pictures, it shows
    // nothing. For any other drive, it reports that the drive has no file for the phone.
    void setDriveHasLoginOrPictures(bool hasLoginOrPictures) { m_driveHasLoginOrPictures = hasLoginOrPictures; }
    // Call with true if the contacts file has turned out to be invalid: show() then no longer offers it.
    void setFileIsInvalid(bool isInvalid) { m_fileIsInvalid = isInvalid; }

private:
    struct Choice {
        int text;
        MessageKind<> request;  // sent when the user selects it
    };
    std::vector<Choice> choices() const;

    StatusScreenPointer m_screen;  // nullptr while the menu is not shown
    bool m_driveHasLoginOrPictures = false;
    bool m_fileIsInvalid = false;
};
