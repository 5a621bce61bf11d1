// Messages to "tAddrBk", the contacts, about a USB drive in the phone.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr int32_t mtUSBCONTACTS = 74;

// The phone has a drive and a user: opens the menu for the contacts on the drive.
struct OfferUsbContactsMsg {
    // The drive has other files for the phone, so an empty menu is not shown. Otherwise, an empty menu says that there
    // are no known files.
    bool hasLoginOrPictures = false;
};
inline constexpr MessageKind<OfferUsbContactsMsg> OFFER_USB_CONTACTS{1002};
// The user has left the menu or is logged off, or the phone is locked. Also closes what they have opened from the menu.
inline constexpr MessageKind<> CLOSE_USB_MENU{1003};

// The user has chosen this in the menu. "tAddrBk" may first ask them to confirm it.
inline constexpr MessageKind<> MERGE_USB_CONTACTS{mtUSBCONTACTS, 257};
inline constexpr MessageKind<> REPLACE_BY_USB_CONTACTS{mtUSBCONTACTS, 258};
inline constexpr MessageKind<> WRITE_USB_CONTACTS{mtUSBCONTACTS, 259};
// "OK" makes the phone use the contacts on the drive until the drive is unplugged or another user logs in. "Cancel"
// returns to the phone's own contacts.
inline constexpr MessageKind<> USE_USB_CONTACTS{mtUSBCONTACTS, 260};

// The drive has been unplugged, so the phone uses its own contacts again. If the options have the focus, "tAddrBk"
// forwards the message, and they update their page.
inline constexpr MessageKind<> USB_DRIVE_REMOVED{mtUSBCONTACTS, 261};
