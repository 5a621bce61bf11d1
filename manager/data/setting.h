// Reads and changes settings, each in its own type. Any task may call at any time. Nobody is told of a change.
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

// The C++ type for each DataValueType. A server list is a reference to the list itself, which is changed in place
// (serverList.h).
template <DataValueType type>
using SettingType =
    std::tuple_element_t<type,
                         std::tuple<int16_t, uint16_t, int32_t, uint32_t, int32_t, uint32_t, char, uint8_t, uint32_t,
                                    std::string, std::u16string, SettingArray, CServerList&, IPv6Bytes>>;

// The parameter type of a change. For numbers it has 64 bits, so that a number that is too large is refused and not
// cut.
template <DataValueType type>
using SettingInput = std::conditional_t<
    std::is_integral_v<SettingType<type>>, int64_t,
    std::conditional_t<type == ASCII_STR_DATA, std::string_view,
                       std::conditional_t<type == UNICODE_STR_DATA, std::u16string_view, const SettingType<type>&>>>;

// Some setting of a certain type, for tables and parameters. A setting of another type does not compile. eDATA_NONE
// stands for no setting, which reads as 0 or empty and cannot be changed; a server list must not be eDATA_NONE.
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

// False: the setting does not take this value, or `origin` may not change it (settings.inc). Nothing has changed then.
// PHNSCRWIDTH does not take the value that it has already. OPSTAT takes binary digits: after 101 it reads as 5.
//
// An array is replaced. But the lists in hooks/settingHooks.h, such as VLANLIST, keep their numbers and add the new
// ones. In a full list, each new number replaces the first number.
template <DATA_TAG tag>
bool setSetting(SettingInput<valueType(tag)> value, SetOrigin origin = SET_BY_APP) {
    return SettingOf<valueType(tag)>(tag).set(value, origin);
}

// Read and change a setting by the text that a script would have for it. Some types are special:
//   UCHAR_DATA         the text is the one character with this number
//   IPV4ADDR_DATA      also takes an IPv6 address, if its companion (settings.inc) has the type IPV6ADDR_DATA
//   IPV6ADDR_DATA      reads as its 16 bytes, and cannot be changed here
//   SERVER_LIST_DATA   reads as empty, and cannot be changed here
//   INT_ARRAY_DATA     reads as empty; a change adds one number, and may return true even if the text is no number
std::string settingAsText(DATA_TAG tag);
bool setSettingFromText(DATA_TAG tag, std::string_view text, SetOrigin origin = SET_BY_APP);
