// Whether the phone's user has come with a USB drive.
#pragma once

#include "manager/data/setting.h"

// The setting NVUSBLOGIN. Until the former user is back, a restart must not take the last login for that of the
// phone's.
enum UsbLoginState { NO_USB_LOGIN = 0, USB_LOGIN = 1, USB_USER_HAS_GONE = 2 };

// He logs out by pulling the drive.
inline bool isUsbLogin() {
    return setting<eDATA_NVUSBLOGIN>() == USB_LOGIN;
}
