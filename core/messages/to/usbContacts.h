// To "tAddrBk", about a USB drive in the phone.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr int32_t mtUSBCONTACTS = 74;

// Shows the menu of what can be done with its contacts.
struct OfferUsbContactsMsg {
    bool hasOtherUse = false;  // a login or pictures: then a drive without contacts is not worth a word
};
inline constexpr MessageKind<OfferUsbContactsMsg> OFFER_USB_CONTACTS{1002};
inline constexpr MessageKind<> CLOSE_USB_MENU{1003};  // and what has followed from it

// What the user has chosen there.
inline constexpr MessageKind<> MERGE_USB_CONTACTS{mtUSBCONTACTS, 257};
inline constexpr MessageKind<> REPLACE_BY_USB_CONTACTS{mtUSBCONTACTS, 258};
inline constexpr MessageKind<> WRITE_USB_CONTACTS{mtUSBCONTACTS, 259};
inline constexpr MessageKind<> USE_USB_CONTACTS{mtUSBCONTACTS, 260};   // while the drive is there
inline constexpr MessageKind<> USB_DRIVE_REMOVED{mtUSBCONTACTS, 261};  // the options hear of it, too
