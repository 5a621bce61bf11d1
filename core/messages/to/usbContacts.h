// Messages to "tAddrBk", the contacts, about a USB drive in the phone.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr int32_t mtUSBCONTACTS = 74;

// A drive was plugged in. Opens the menu with what the user can do with the contacts on it.
struct OfferUsbContactsMsg {
    // The drive has a login or pictures. If the menu would be empty, nothing is shown then. For any other drive a
    // notice says that the phone finds no files on it.
    bool hasOtherUse = false;
};
inline constexpr MessageKind<OfferUsbContactsMsg> OFFER_USB_CONTACTS{1002};
inline constexpr MessageKind<> CLOSE_USB_MENU{1003};  // also closes what the user has opened from the menu

// The user has chosen this in the menu.
inline constexpr MessageKind<> MERGE_USB_CONTACTS{mtUSBCONTACTS, 257};
inline constexpr MessageKind<> REPLACE_BY_USB_CONTACTS{mtUSBCONTACTS, 258};
inline constexpr MessageKind<> WRITE_USB_CONTACTS{mtUSBCONTACTS, 259};
inline constexpr MessageKind<> USE_USB_CONTACTS{mtUSBCONTACTS, 260};  // until the drive is pulled out

// The phone's own contacts are in use again. "tOptionsApp" gets this message, too.
inline constexpr MessageKind<> USB_DRIVE_REMOVED{mtUSBCONTACTS, 261};
