// The tags of the records (tlv.h) in the contacts file, of the container with all settings, and of the checksum at the
// end of every file. Each setting has its own tag (manager/data/settings.inc).
//
// The bits of a tag define the type of the value:
//   bit 31 is set        a container
//   only bit 30 is set   bits 16 to 23: 0 an 8-bit text, 1 a 16-bit text, 2 an array of 32-bit numbers
//   neither is set       a number; bits 16 to 23: 0 one byte, 1 two bytes, 2 four bytes, 3 eight bytes
#pragma once

#include <cstdint>

using TLV_Tag = uint32_t;

constexpr bool isContainerTag(TLV_Tag tag) {
    return tag & 0x80000000;
}
constexpr bool isVariableTag(TLV_Tag tag) {  // true for texts and arrays, whose length varies
    return !isContainerTag(tag) && (tag & 0x40000000);
}
constexpr int tagClass(TLV_Tag tag) {  // the code in bits 16 to 23
    return tag >> 16 & 0xFF;
}

// The phone itself uses only SYSDATA and CHECKSUM. The others only name records in dumps.
inline constexpr TLV_Tag eTAG_DATA_GENERICOPTIONS = 0x00000001;
inline constexpr TLV_Tag eTAG_DATA_PROGRAMFLAGS = 0x00000002;
inline constexpr TLV_Tag eTAG_AB_NUMBER_1_TYPE = 0x00010001;  // a NumberType (contact.h), such as the number at work
inline constexpr TLV_Tag eTAG_AB_NUMBER_2_TYPE = 0x00010002;
inline constexpr TLV_Tag eTAG_AB_NUMBER_3_TYPE = 0x00010003;
inline constexpr TLV_Tag eTAG_AB_FAVORITES = 0x00010004;  // not used by this phone, which only keeps the value
inline constexpr TLV_Tag eTAG_TLV_CHECKSUM = 0x00020001;
inline constexpr TLV_Tag eTAG_AB_NAME = 0x40010001;
inline constexpr TLV_Tag eTAG_AB_NUMBER_1 = 0x40010002;
inline constexpr TLV_Tag eTAG_AB_NUMBER_2 = 0x40010003;
inline constexpr TLV_Tag eTAG_AB_NUMBER_3 = 0x40010004;
inline constexpr TLV_Tag eTAG_AB_GROUP = 0x40010005;  // like eTAG_AB_FAVORITES
inline constexpr TLV_Tag eTAG_AB_ENTRY = 0x80000001;  // a contact
inline constexpr TLV_Tag eTAG_AB_DATA = 0x80000002;   // all contacts
inline constexpr TLV_Tag eTAG_SYSDATA = 0x80000003;   // all settings
inline constexpr TLV_Tag eTAG_CALIB_DATA = 0x80000004;
