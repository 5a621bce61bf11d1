// Reads and changes settings, each with its own type. Thread-safe. There are no notifications of changes.
//
//     const uint16_t dscp = setting<eDATA_DSCPAUD>();
//     setSetting<eDATA_L2QVLAN>(vlan);
#pragma once

#include <string_view>
#include <tuple>
#include <type_traits>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class CServerList;

// The C++ type of each DataValueType. A server list is a reference, and is changed in place (serverList.h).
template <DataValueType type>
using SettingType =
    std::tuple_element_t<type,
                         std::tuple<int16_t, uint16_t, int32_t, uint32_t, int32_t, uint32_t, char, uint8_t, uint32_t,
                                    std::string, std::u16string, SettingArray, CServerList&, IPv6Bytes>>;

// The parameter type for changes. Numbers have 64 bits, so that a number that is too large is rejected, not truncated.
template <DataValueType type>
using SettingInput = std::conditional_t<
    std::is_integral_v<SettingType<type>>, int64_t,
    std::conditional_t<type == ASCII_STR_DATA, std::string_view,
                       std::conditional_t<type == UNICODE_STR_DATA, std::u16string_view, const SettingType<type>&>>>;

// A reference to any setting of this type, for tables and parameters; a setting of another type does not compile.
// eDATA_NONE means no setting: it reads as 0 or empty, and cannot be changed. It is not allowed for server lists.
template <DataValueType type>
class SettingOf {
public:
    consteval SettingOf(DATA_TAG tag) : m_tag(tag) {
        if (tag != eDATA_NONE && valueType(tag) != type)
            throw "the setting is of another type";
    }
    constexpr operator DATA_TAG() const { return m_tag; }

    SettingType<type> get() const;
    bool set(SettingInput<type> value, SetOrigin origin = SET_BY_APP) const requires(type != SERVER_LIST_DATA);

private:
    DATA_TAG m_tag;
};

template <DATA_TAG tag>
SettingType<valueType(tag)> setting() {
    return SettingOf<valueType(tag)>(tag).get();
}

// Returns false, and changes nothing, if the value is invalid or `origin` may not change the setting (settings.inc).
// PHNSCRWIDTH rejects its current value. OPSTAT takes binary digits: after 101 it reads as 5.
//
// An array is replaced, except for the lists in hooks/settingHooks.h, such as VLANLIST: there the numbers are added. If
// such a list is full, each new number replaces the first one.
template <DATA_TAG tag>
bool setSetting(SettingInput<valueType(tag)> value, SetOrigin origin = SET_BY_APP) {
    return SettingOf<valueType(tag)>(tag).set(value, origin);
}

// Read and change a setting as text, in the form that scripts use. Exceptions:
//   UCHAR_DATA         the text is the single character with this code
//   IPV4ADDR_DATA      also accepts an IPv6 address if its companion (settings.inc) has the type IPV6ADDR_DATA
//   IPV6ADDR_DATA      reads as its 16 bytes, and cannot be changed here
//   SERVER_LIST_DATA   reads as empty, and cannot be changed here
//   INT_ARRAY_DATA     reads as empty; a change adds one number, and may return true even if the text is not a number
std::string settingAsText(DATA_TAG tag);
bool setSettingFromText(DATA_TAG tag, std::string_view text, SetOrigin origin = SET_BY_APP);
