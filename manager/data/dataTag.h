// The tags of all settings, generated from settings.inc. For example, the setting BRURI has the tag eDATA_BRURI.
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
    IPV4ADDR_DATA = 8,      // 32 bits, in host byte order
    ASCII_STR_DATA = 9,     // at most 255 characters
    UNICODE_STR_DATA = 10,  // at most 255 UTF-16 code units
    INT_ARRAY_DATA = 11,    // nine numbers; unused ones are 0
    SERVER_LIST_DATA = 12,  // see serverList.h
    IPV6ADDR_DATA = 13,     // 16 bytes in network byte order
};

// Who changes a setting. settings.inc says who may change which setting.
enum SetOrigin : uint32_t {
    SET_BY_APP = 0x1000,            // the phone itself, the call server or the user
    SET_BY_DHCP_LEASE = 0x0100,     // what assigns the phone's address: a DHCP server, a router or a VPN gateway
    SET_BY_DHCP_OPTION = 0x0010,    // names and values in an option of the DHCP server
    SET_BY_SETTINGS_FILE = 0x0001,  // a script of the file server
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

// A tag consists of the setting's storage (bits 28 to 31), its group (24 to 27, unused), its value type (16 to 19) and
// its row in settings.inc, counted from 1 (0 to 15). Tags may differ between builds: in files, use the setting's name
// or storage key.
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
