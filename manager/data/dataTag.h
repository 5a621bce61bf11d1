// Names all settings. The setting BRURI has the tag eDATA_BRURI; settings.inc has a row for each setting.
#pragma once

#include <cstdint>

enum DataValueType : uint32_t {
    SHORT_DATA = 0,
    USHORT_DATA = 1,
    INT_DATA = 2,
    UINT_DATA = 3,
    LONG_DATA = 4,  // 32 bits
    ULONG_DATA = 5,
    CHAR_DATA = 6,
    UCHAR_DATA = 7,
    IPV4ADDR_DATA = 8,      // 32 bits, the first octet in the top byte
    ASCII_STR_DATA = 9,     // at most 255 characters
    UNICODE_STR_DATA = 10,  // at most 255 units
    INT_ARRAY_DATA = 11,    // nine numbers; those that are not used are 0
    SERVER_LIST_DATA = 12,  // see serverList.h
    IPV6ADDR_DATA = 13,     // 16 bytes in network order
};

// Who changes a setting. settings.inc says for each setting which of them may.
enum SetOrigin : uint32_t {
    SET_BY_APP = 0x1000,            // by the phone itself: the call server's wishes, the user's choices
    SET_BY_DHCP_LEASE = 0x0100,     // by what gives the phone its address: a DHCP server, a router or a VPN gateway
    SET_BY_DHCP_OPTION = 0x0010,    // by names and values in an option that the DHCP server sends
    SET_BY_SETTINGS_FILE = 0x0001,  // by a script of the file server
};

// The index of a setting in settings.inc.
enum SettingRow : uint32_t {
#define SETTING(name, ...) SETTING_ROW_##name,
#include "manager/data/settings.inc"
#undef SETTING
    SETTING_COUNT
};

// NONVOLATILE settings survive a restart.
enum SettingStorage : uint32_t { SETTING_VOLATILE = 0, SETTING_NONVOLATILE = 1 };

// A tag contains the storage of its setting (bits 28 to 31), the group (24 to 27), which the phone does not use, the
// value type (16 to 19) and the row in settings.inc, counted from 1 (0 to 15). Another build may have other tags: in
// files a setting has its name or its storage key.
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
