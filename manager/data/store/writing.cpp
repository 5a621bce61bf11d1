// The functions of CDataMgr that change settings.
#include <algorithm>
#include <charconv>
#include <limits>
#include <mutex>

#include "core/net/ipAddress.h"
#include "core/net/ipv6Address.h"
#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"
#include "manager/data/store/settingElement.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"

namespace {

// Each hexadecimal digit of the mask stands for one SetOrigin.
bool isPermitted(uint32_t mask, SetOrigin origin) {
    return origin == (mask & 0xF000) || origin == (mask & 0x0F00) || origin == (mask & 0x00F0) ||
           origin == (mask & 0x000F);
}

// Returns 0 for an empty text, and std::nullopt if the number has more than 32 bits.
std::optional<uint32_t> parseNumber(std::string_view text) {
    uint32_t number = 0;
    if (!text.empty() && std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        return std::nullopt;
    return number;
}

uint32_t largestNumber(DataValueType type) {
    switch (type) {
        case SHORT_DATA:
            return std::numeric_limits<int16_t>::max();
        case USHORT_DATA:
            return std::numeric_limits<uint16_t>::max();
        case INT_DATA:
        case LONG_DATA:
            return std::numeric_limits<int32_t>::max();
        default:
            return std::numeric_limits<uint32_t>::max();
    }
}

// Returns what traces show of a value: the number, or the length of the text.
int shownNumber(const SettingSpec& setting, const SettingValue& value) {
    if (setting.extras.secret)
        return 0;
    if (auto* text = std::get_if<std::string>(&value))
        return static_cast<int>(text->size());
    auto* number = std::get_if<uint32_t>(&value);
    return number ? static_cast<int>(*number) : 0;
}

bool usesIPv6() {
    return stackConfiguredTo == IP_MODE_IPV6 || stackConfiguredTo == IP_MODE_DUAL;
}

// Some settings store an IPv6 address as bytes, others as text.
bool setIPv6(CDataMgr& store, DATA_TAG tag, const IPv6Bytes& address, SetOrigin origin) {
    return valueType(tag) == IPV6ADDR_DATA ? store.setValue_bytes(tag, address.data(), origin)
                                           : store.setValue_str(tag, ipv6Text(address), origin);
}

}  // namespace

bool CDataMgr::isSetPermitted(DATA_TAG tag, SetOrigin origin) const {
    const SettingElement* element = find(tag);
    return element && isPermitted(element->permissionMask, origin);
}

bool CDataMgr::isSetPermittedByName(std::string_view name, SetOrigin origin) const {
    return isSetPermitted(getTagByName(name), origin);
}

bool CDataMgr::write(DATA_TAG tag, DataValueType requestedType, const SettingValue& value, SetOrigin origin,
                     const AccessTraces& traces) {
    traceStore(1, traces.call, getTagName(tag), tag);
    SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, traces.notDefined, "", tag);
        return false;
    }
    const SettingSpec& setting = element->setting;
    if (!isPermitted(element->permissionMask, origin)) {
        traceStore(1, traces.notPermitted, setting.name, origin);
        return false;
    }
    if (!acceptsType(requestedType, setting.type())) {
        traceStore(1, traces.wrongType, setting.name, tag);
        return false;
    }
    // Set hooks check the length of texts themselves.
    SettingHook hook = setting.extras.setHook;
    bool hookDecides = hook && setting.type() == ASCII_STR_DATA;
    const int shown = shownNumber(setting, value);
    if (!hookDecides && !isInRange(setting, value)) {
        traceStore(1, traces.outOfRange, setting.name, shown);
        return false;
    }
    if (hook) {
        SettingValue copy = value;
        return hook(*this, tag, copy);
    }

    std::lock_guard lock(m_mutex);
    if (setting.type() == INT_ARRAY_DATA)
        storeAsSet(tag, value);
    else
        storeValue(tag, value);
    if (isNonVolatile(tag))
        traceStore(2, traces.saveTimer, setting.name, shown);
    if (setting.extras.mirrorTag)
        write(setting.extras.mirrorTag, requestedType, value, SET_BY_APP, traces);
    if (setting.type() == IPV4ADDR_DATA && setting.extras.v6CompanionTag && stackConfiguredTo == IP_MODE_DUAL)
        writeCompanion(setting, std::get<uint32_t>(value), origin);
    return true;
}

// Stores the IPv4-mapped IPv6 address in the companion setting (.v6CompanionTag in settings.inc).
void CDataMgr::writeCompanion(const SettingSpec& setting, uint32_t address, SetOrigin origin) {
    DATA_TAG companion = setting.extras.v6CompanionTag;
    IPv6Bytes bytes = address ? ipv4_to_mapped_ipv6(address) : IPv6Bytes{};
    setIPv6(*this, companion, bytes, valueType(companion) == IPV6ADDR_DATA ? SET_BY_APP : origin);
}

// Stores a number in the first unused entry of an array.
bool CDataMgr::append(const SettingSpec& setting, uint32_t number) {
    if (setting.extras.setHook) {
        SettingValue value = number;
        return setting.extras.setHook(*this, setting.tag, value);
    }
    std::lock_guard lock(m_mutex);
    SettingArray entries{};
    size_t count = std::min<size_t>(setting.max, entries.size());
    getValue_intArray(setting.tag, std::span(entries).first(count));
    auto unused = std::find(entries.begin(), entries.begin() + count, 0);
    if (unused == entries.begin() + count)
        return false;
    *unused = static_cast<int32_t>(number);
    return setValue_intArray(setting.tag, entries, SET_BY_APP);
}

bool CDataMgr::setValue_short(DATA_TAG tag, int16_t value, SetOrigin origin) {
    return write(tag, SHORT_DATA, static_cast<uint32_t>(value), origin, traces::setValue_short);
}

bool CDataMgr::setValue_ushort(DATA_TAG tag, uint16_t value, SetOrigin origin) {
    if (valueType(tag) == INT_ARRAY_DATA && isSetPermitted(tag, origin))
        return append(find(tag)->setting, value);
    return write(tag, USHORT_DATA, uint32_t{value}, origin, traces::setValue_ushort);
}

bool CDataMgr::setValue_int(DATA_TAG tag, int32_t value, SetOrigin origin) {
    if (valueType(tag) == INT_ARRAY_DATA && isSetPermitted(tag, origin))
        return append(find(tag)->setting, value);
    bool anyNumber = valueType(tag) <= ULONG_DATA || valueType(tag) == IPV4ADDR_DATA;
    return write(tag, anyNumber ? valueType(tag) : INT_DATA, static_cast<uint32_t>(value), origin,
                 traces::setValue_int);
}

bool CDataMgr::setValue_uint(DATA_TAG tag, uint32_t value, SetOrigin origin) {
    return write(tag, UINT_DATA, value, origin, traces::setValue_uint);
}

bool CDataMgr::setValue_long(DATA_TAG tag, int32_t value, SetOrigin origin) {
    return write(tag, LONG_DATA, static_cast<uint32_t>(value), origin, traces::setValue_long);
}

bool CDataMgr::setValue_ulong(DATA_TAG tag, uint32_t value, SetOrigin origin) {
    return write(tag, ULONG_DATA, value, origin, traces::setValue_ulong);
}

bool CDataMgr::setValue_char(DATA_TAG tag, char value, SetOrigin origin) {
    return write(tag, CHAR_DATA, uint32_t{static_cast<unsigned char>(value)}, origin, traces::setValue_char);
}

bool CDataMgr::setValue_uchar(DATA_TAG tag, uint8_t value, SetOrigin origin) {
    return write(tag, UCHAR_DATA, uint32_t{value}, origin, traces::setValue_uchar);
}

bool CDataMgr::setValue_ustr(DATA_TAG tag, std::u16string_view text, SetOrigin origin) {
    return write(tag, UNICODE_STR_DATA, std::u16string(text), origin, traces::setValue_ustr);
}

bool CDataMgr::setValue_intArray(DATA_TAG tag, const SettingArray& entries, SetOrigin origin) {
    return write(tag, INT_ARRAY_DATA, entries, origin, traces::setValue_intArray);
}

// If the phone uses IPv6, an address for an IPv4 setting is stored in its companion setting.
bool CDataMgr::setValue_bytes(DATA_TAG tag, const uint8_t* address, SetOrigin origin) {
    IPv6Bytes bytes{};
    if (address)
        std::copy_n(address, bytes.size(), bytes.begin());
    if (valueType(tag) != IPV4ADDR_DATA || !isSetPermitted(tag, origin))
        return write(tag, IPV6ADDR_DATA, bytes, origin, traces::setValue_bytes);

    DATA_TAG companion = find(tag)->setting.extras.v6CompanionTag;
    if (companion && usesIPv6())
        return setIPv6(*this, companion, bytes, origin);
    const std::optional<uint32_t> embedded = is_ipv6_unspecified(bytes) ? std::optional(0u) : embeddedIPv4(bytes);
    if (!embedded) {
        traceStore(1, traces::setValue_bytes.outOfRange, getTagName(tag));
        return false;
    }
    return write(tag, IPV4ADDR_DATA, *embedded, origin, traces::setValue_bytes);
}

bool CDataMgr::setValue_str(DATA_TAG tag, std::string_view text, SetOrigin origin) {
    if (!isSetPermitted(tag, origin))
        return false;
    if (valueType(tag) == ASCII_STR_DATA)
        return write(tag, ASCII_STR_DATA, std::string(text), origin, traces::setValue_str);
    return setDataValueStr(find(tag)->setting, text);
}

// The caller's permission has already been checked, so the functions below are called with SET_BY_APP instead of the
// caller's origin.
bool CDataMgr::setDataValueStr(const SettingSpec& setting, std::string_view text) {
    DATA_TAG tag = setting.tag;
    switch (setting.type()) {
        case CHAR_DATA:
            return setValue_char(tag, text.empty() ? 0 : text[0], SET_BY_APP);
        case UCHAR_DATA:
            return setValue_uchar(tag, text.empty() ? 0 : text[0], SET_BY_APP);
        case UNICODE_STR_DATA:
            return setValue_ustr(tag, widened(text), SET_BY_APP);
        case IPV4ADDR_DATA:
            return writeAddressFromText(setting, text);
        case SERVER_LIST_DATA:
        case IPV6ADDR_DATA:
            traceStore(
                1,
                "DM> CDataMgr::setDataValueStr(CDataListElement * elem, char *dataValueStr), %s 0x%08x is not an "
                "array of char!!\n",
                setting.name, tag);
            return false;
        default:
            return writeNumberFromText(setting, text);
    }
}

// For an array, ignores a text that is not a valid entry, and returns true, so that a script's list continues with the
// next entry.
bool CDataMgr::writeNumberFromText(const SettingSpec& setting, std::string_view text) {
    bool isArray = setting.type() == INT_ARRAY_DATA;
    const std::string shown(setting.extras.secret ? MASKED_VALUE : text);
    if (!isDecimal(text)) {
        traceStore(1,
                   "DM> CDataMgr::setDataValueStr(DATA TAG dataTag, char *dataValueStr), %s new value ~%s~ is not "
                   "numeric!\n",
                   setting.name, shown.c_str());
        return isArray;
    }
    if (isArray && text.empty())
        return false;
    if (setting.tag == eDATA_OPSTAT && text == "1")
        text = "111";
    auto number = parseNumber(text);
    if (!number || *number > largestNumber(isArray ? USHORT_DATA : setting.type())) {
        traceStore(
            1,
            "DM> CDataMgr::setDataValueStr(DATA TAG dataTag, char *dataValueStr), Trying to set %s value %s to an "
            "invalid value ~%s~!\n",
            setting.type() == USHORT_DATA ? "an unsigned short" : "a", setting.name, shown.c_str());
        return isArray;
    }
    if (isArray)
        return append(setting, *number);
    return setValue_int(setting.tag, static_cast<int32_t>(*number), SET_BY_APP);
}

bool CDataMgr::writeAddressFromText(const SettingSpec& setting, std::string_view text) {
    DATA_TAG tag = setting.tag, companion = setting.extras.v6CompanionTag;
    bool hasBinaryCompanion = companion && valueType(companion) == IPV6ADDR_DATA;
    if (auto address = parseIPv4(text))
        return setValue_ulong(tag, *address, SET_BY_APP);
    if (text.empty()) {
        if (hasBinaryCompanion)
            setValue_bytes(companion, nullptr, SET_BY_APP);
        return setValue_ulong(tag, 0, SET_BY_APP);
    }
    auto bytes = parseIPv6(text);
    if (!bytes)
        return false;  // a typing error must not delete a working server
    if (auto embedded = embeddedIPv4(*bytes))
        return setValue_ulong(tag, *embedded, SET_BY_APP);
    if (!hasBinaryCompanion)
        return false;
    setValue_ulong(tag, 0, SET_BY_APP);
    return setValue_bytes(companion, bytes->data(), SET_BY_APP);
}

bool CDataMgr::setValueByName(std::string_view name, std::string_view text, SetOrigin origin) {
    // After the user has chosen a signalling protocol, only the application may change it. Scripts and DHCP options can
    // never delete the choice.
    bool fromOutside = origin == SET_BY_SETTINGS_FILE || origin == SET_BY_DHCP_OPTION;
    if (name == "SIG" && fromOutside && (getValue_ushort(eDATA_NVSIGPROC) != 0 || text.starts_with('0')))
        return false;
    return setValue_str(getTagByName(name), text, origin);
}

bool CDataMgr::setValue_ipAddress(DATA_TAG tag, const CDSIPAddress* address, SetOrigin origin) {
    if (!address)
        return false;
    if (stackConfiguredTo == IP_MODE_IPV4)
        return setValue_ulong(tag, address->GetIPv4(), origin);
    SettingElement* element = find(tag);
    if (!usesIPv6() || !element || element->setting.type() != IPV4ADDR_DATA)
        return false;
    DATA_TAG companion = element->setting.extras.v6CompanionTag;
    return companion && setIPv6(*this, companion, address->getIP6Address(), origin);
}
