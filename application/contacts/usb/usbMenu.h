// The menu of what can be done with contacts while a USB drive is in the phone. Belongs to "tAddrBk"; what the user
// chooses comes back to it as a message.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/messageKind.h"

class UsbMenu {
public:
    void show();
    void close();

    void setDriveHasOtherUse(bool hasIt) { m_driveHasOtherUse = hasIt; }
    void setFileIsInvalid(bool isInvalid) { m_fileIsInvalid = isInvalid; }  // then it is not offered again

private:
    struct Choice {
        int text;
        MessageKind<> flow;
    };
    std::vector<Choice> choices() const;

    StatusScreenPointer m_screen;  // null: it does not show
    bool m_driveHasOtherUse = false;
    bool m_fileIsInvalid = false;
};
