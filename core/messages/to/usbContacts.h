// To "tAddrBk", from the contacts menu of a USB drive.
#pragma once

#include "core/messages/messageKind.h"

inline constexpr int32_t mtUSBCONTACTS = 74;

inline constexpr MessageKind<> MERGE_USB_CONTACTS{mtUSBCONTACTS, 257};
inline constexpr MessageKind<> REPLACE_BY_USB_CONTACTS{mtUSBCONTACTS, 258};
inline constexpr MessageKind<> WRITE_USB_CONTACTS{mtUSBCONTACTS, 259};
inline constexpr MessageKind<> USE_USB_CONTACTS{mtUSBCONTACTS, 260};   // while the drive is there
inline constexpr MessageKind<> USB_DRIVE_REMOVED{mtUSBCONTACTS, 261};  // the options hear of it, too
