// The settings by name: every setting is a DATA_TAG, eDATA_ and its name. The table of them all is settings.inc.
#pragma once

#include <cstdint>

enum DataValueType : uint32_t {
    SHORT_DATA = 0,
    USHORT_DATA = 1,
    INT_DATA = 2,
    UINT_DATA = 3,
    LONG_DATA = 4,  // 32 bits, as all that follow
    ULONG_DATA = 5,
    CHAR_DATA = 6,
    UCHAR_DATA = 7,
    IPV4ADDR_DATA = 8,      // 32 bits, the first octet in the top byte
    ASCII_STR_DATA = 9,     // at most 255 characters
    UNICODE_STR_DATA = 10,  // at most 255 units
    INT_ARRAY_DATA = 11,    // nine numbers, unused ones 0
    SERVER_LIST_DATA = 12,  // see serverList.h
    IPV6ADDR_DATA = 13,     // 16 bytes in network order
};

// Who changes a setting: each setting says whom it lets.
enum SetOrigin : uint32_t {
    SET_BY_APP = 0x1000,
    SET_BY_DHCP_LEASE = 0x0100,
    SET_BY_DHCP_OPTION = 0x0010,
    SET_BY_SETTINGS_FILE = 0x0001,
};

enum SettingRow : uint32_t {
#define SETTING(name, ...) SETTING_ROW_##name,
#include "manager/data/settings.inc"
#undef SETTING
    SETTING_COUNT
};

enum SettingStorage : uint32_t { SETTING_VOLATILE = 0, SETTING_NONVOLATILE = 1 };

// Bits 28 to 31: storage; 24 to 27: group; 16 to 19: value type; 0 to 15: the setting's row, from 1. A tag is only good
// within one build of the phone: files and peers know settings by name or by storage key.
enum DATA_TAG : uint32_t {
    eDATA_NONE = 0,
#define SETTING(name, storage, group, type, ...) \
    eDATA_##name = uint32_t{SETTING_##storage} << 28 | group << 24 | type << 16 | (SETTING_ROW_##name + 1),
#include "manager/data/settings.inc"
#undef SETTING
};

constexpr DataValueType valueType(DATA_TAG tag) {
    return static_cast<DataValueType>(tag >> 16 & 0xF);
}
constexpr SettingStorage storageOf(DATA_TAG tag) {
    return static_cast<SettingStorage>(tag >> 28);
}
constexpr bool isNonVolatile(DATA_TAG tag) {
    return storageOf(tag) == SETTING_NONVOLATILE;
}
