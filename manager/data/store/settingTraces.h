// Traces of the settings that are read and written. They are printed on the console if storeDebugLevel is high enough.
#pragma once

#include <atomic>

#include "manager/data/settingTable.h"

// 0: no traces. Only changed by tests, and by developers in a debugger.
inline std::atomic<int> storeDebugLevel{0};

// Prints the text if storeDebugLevel is at least `level`. Prints nothing if `format` is nullptr.
void traceStore(int level, const char* format, ...) __attribute__((format(printf, 2, 3)));

// These two mask secrets. traceTextRead() traces that a value of any type was read as text, and traceFlash() an access
// to the settings file. `direction` is "Read from" or "Writing to".
void traceTextRead(const SettingSpec& setting, const SettingValue& value);
void traceFlash(const char* direction, const SettingSpec& setting, const SettingValue& value);

// The trace formats of a function of CDataMgr. nullptr if the function does not trace the event. Their texts are fixed,
// even where they name another function, as in getValue_int and getValue_uint.
struct AccessTraces {
    const char* call;        // it was called
    const char* notDefined;  // there is no such setting
    const char* wrongType = nullptr;
    const char* notPermitted = nullptr;
    const char* outOfRange = nullptr;
    const char* saveTimer = nullptr;  // the new value will soon be written to the settings file
};

namespace traces {

inline constexpr AccessTraces getValue_short = {
    "DM> CDataMgr::getValue(%s, short &)\n",
    "DM> CDataMgr::getValue(DATA_TAG, short &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, short &), %s 0x%08x is not a short!!\n",
};

inline constexpr AccessTraces getValue_ushort = {
    "DM> CDataMgr::getValue(%s, ushort &)\n",
    "DM> CDataMgr::getValue(DATA_TAG, ushort &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, ushort &), %s 0x%08x is not ushort!!\n",
};

inline constexpr AccessTraces getValue_int = {
    "DM> CDataMgr::getValue(%s, int &)\n",
    "DM> CDataMgr::setValue(DATA_TAG, int &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, int &), %s 0x%08x is not an int!!\n",
};

inline constexpr AccessTraces getValue_uint = {
    "DM> CDataMgr::getValue(%s, uint &)\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned int &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, unsigned int &), %s 0x%08x is not an unsigned int!!\n",
};

inline constexpr AccessTraces getValue_long = {
    "DM> CDataMgr::getValue(%s, long &)\n",
    "DM> CDataMgr::getValue(DATA_TAG, long &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, long &), %s 0x%08x is not an long!!\n",
};

inline constexpr AccessTraces getValue_ulong = {
    "DM> CDataMgr::getValue(%s, ulong &)\n",
    "DM> CDataMgr::getValue(ulong, ulong &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(ulong, ulong &), %s 0x%08x is not an ulong!!\n",
};

inline constexpr AccessTraces getValue_char = {
    "DM> CDataMgr::getValue(%s, char &)\n",
    "DM> CDataMgr::getValue(DATA_TAG, char &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, char &), %s 0x%08x is not an char!!\n",
};

inline constexpr AccessTraces getValue_uchar = {
    "DM> CDataMgr::getValue(%s, uchar &)\n",
    "DM> CDataMgr::getValue(DATA_TAG, unsigned char &), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, unsigned char &), %s 0x%08x is not an unsigned char!!\n",
};

inline constexpr AccessTraces getValue_ustr = {
    "DM> CDataMgr::getValue(%s, unicode_char *)\n",
    "DM> CDataMgr::getValue(DATA_TAG, ushort *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, ushort *), %s 0x%08x is not a unicode string!!\n",
};

inline constexpr AccessTraces getValue_intArray = {
    "DM> CDataMgr::getValue(%s, int *, length)\n",
    "DM> CDataMgr::getValue(DATA_TAG, int *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, int *), %s 0x%08x is not an array of ints!!\n",
};

inline constexpr AccessTraces getValue_str = {
    "DM> CDataMgr::getValue(%s, char *)\n",
    "DM> CDataMgr::getValue(DATA_TAG, char *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::getValue(DATA_TAG, char *), %s 0x%08x is a server list or array of ints, can't process the "
    "request!!\n",
};

inline constexpr AccessTraces getValue_serverList = {
    "DM> CServerList * CDataMgr::getValue(%s)\n",
    "DM> CServerList * CDataMgr::getValue(DATA_TAG), %s 0x%08x is not defined!!\n",
    "DM> CServerList * CDataMgr::getValue(DATA_TAG), %s 0x%08x is not a CServerList!!\n",
};

inline constexpr AccessTraces setValue_short = {
    "DM> CDataMgr::setValue(DATA_TAG, short) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, short), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, short), %s 0x%08x is not a short!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, short), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, short), %s value (%d) is out of range!\n",
    "DM> CDataMgr::setValue(%s, short ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_long = {
    "DM> CDataMgr::setValue(DATA_TAG, long) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, long), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, long), %s 0x%08x is not a long!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, long), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, long), %s value (%d) is out of range!\n",
    "DM> CDataMgr::setValue(%s, long ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_char = {
    "DM> CDataMgr::setValue(DATA_TAG, char) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, char), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, char), %s 0x%08x is not a char!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, char), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, char), %s value (%c) is out of range!\n",
    "DM> CDataMgr::setValue(%s, char ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_ushort = {
    "DM> CDataMgr::setValue(DATA_TAG, ushort) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, ushort), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ushort), %s 0x%08x is not a ushort!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ushort), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ushort), %s value (%d) is out of range!\n",
    "DM> CDataMgr::setValue(%s, ushort ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_int = {
    "DM> CDataMgr::setValue(DATA_TAG, int) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, int), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, int), %s 0x%08x is not an int!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, int), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, int), %s value (%d) is out of range!\n",
    "DM> CDataMgr::setValue(%s, int ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_uint = {
    "DM> CDataMgr::setValue(DATA_TAG, uint) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, uint), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned int), %s 0x%08x is not a uint!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, uint), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, uint), %s value (%d) is out of range!\n",
    "DM> CDataMgr::setValue(%s, uint ~%d~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_ulong = {
    "DM> CDataMgr::setValue(DATA_TAG, ulong) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, ulong), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ulong), %s 0x%08x is not an ulong!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ulong), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, ulong), %s value (0x%x) is out of range!\n",
    "DM> CDataMgr::setValue(%s, ulong ~0x%x~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_uchar = {
    "DM> CDataMgr::setValue(DATA_TAG, uchar) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char), %s 0x%08x is not a uchar!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, uchar), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, uchar), %s value (0x%08x) is out of range!\n",
    "DM> CDataMgr::setValue(%s, uchar ~0x%x~) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_ustr = {
    "DM> CDataMgr::setValue(DATA_TAG, UNICODE_CHAR *) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, UNICODE_CHAR *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, UNICODE_CHAR *), %s 0x%08x is not a unicode string!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unicode_char *), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, UNICODE_CHAR *), %s value is out of range!\n",
    "DM> CDataMgr::setValue(%s, UNICODE_CHAR *) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_intArray = {
    "DM> CDataMgr::setValue(DATA_TAG, int *) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, int *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, int *), %s 0x%08x is not an array of ints!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, int *), %s set by %d is not allowed!!\n",
    nullptr,
    "DM> CDataMgr::setValue(%s, int *) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_bytes = {
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char *) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char *), %s 0x%08x is not defined!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char *), %s 0x%08x is not an IPv6 address (i.e. unsigned char "
    "*)string!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char *), %s set by %d is not allowed!!\n",
    "DM> CDataMgr::setValue(DATA_TAG, unsigned char *), %s value is out of range!\n",
    "DM> CDataMgr::setValue(%s, unsigned char *) -> called wdStart()\n",
};

inline constexpr AccessTraces setValue_str = {
    "DM> CDataMgr::setValue(DATA_TAG, char *) - %s 0x%08x\n",
    "DM> CDataMgr::setValue(DATA_TAG, char *, int), %s 0x%08x is not defined!!\n",
    nullptr,
    nullptr,
    "DM> CDataMgr::setValue(DATA_TAG, char *, int), %s value is out of range, strlen=%d!\n",
    "DM> CDataMgr::setValue(%s, DATA_TAG, char *, int) -> called wdStart()\n",
};

}  // namespace traces
