// The functions of CDataMgr that read settings. They block only while another task writes the same setting.
#include <algorithm>

#include "manager/data/dataMgr.h"
#include "manager/data/store/settingElement.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"

// Reads the default if this model does not support the setting, otherwise the result of the get hook, or the stored
// value if there is no hook.
template <typename Value>
bool CDataMgr::readValue(DATA_TAG tag, DataValueType requestedType, Value& value, bool bypassExclusion,
                         const AccessTraces& traces) {
    traceStore(2, traces.call, getTagName(tag));
    const SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, traces.notDefined, "", tag);
        return false;
    }
    const SettingSpec& setting = element->setting;
    if (!acceptsType(requestedType, setting.type())) {
        traceStore(1, traces.wrongType, setting.name, tag);
        return false;
    }
    using Stored = std::conditional_t<std::is_integral_v<Value>, uint32_t, Value>;
    SettingValue result = Stored{};
    if (!bypassExclusion && !isTagAvailableForModel(tag)) {
        result = defaultValue(setting);
    } else if (setting.extras.getHook) {
        if (!setting.extras.getHook(*this, tag, result))
            return false;
    } else if constexpr (std::is_integral_v<Value>) {
        value = static_cast<Value>(element->slot.number());
        return true;
    } else {
        result = storedValue(tag);
    }
    value = static_cast<Value>(std::get<Stored>(result));
    return true;
}

bool CDataMgr::getValue_short(DATA_TAG tag, int16_t& value, bool bypassExclusion) {
    return readValue(tag, SHORT_DATA, value, bypassExclusion, traces::getValue_short);
}

bool CDataMgr::getValue_ushort(DATA_TAG tag, uint16_t& value, bool bypassExclusion) {
    return readValue(tag, USHORT_DATA, value, bypassExclusion, traces::getValue_ushort);
}

bool CDataMgr::getValue_int(DATA_TAG tag, int32_t& value, bool bypassExclusion) {
    return readValue(tag, INT_DATA, value, bypassExclusion, traces::getValue_int);
}

bool CDataMgr::getValue_uint(DATA_TAG tag, uint32_t& value, bool bypassExclusion) {
    return readValue(tag, UINT_DATA, value, bypassExclusion, traces::getValue_uint);
}

bool CDataMgr::getValue_long(DATA_TAG tag, int32_t& value, bool bypassExclusion) {
    return readValue(tag, LONG_DATA, value, bypassExclusion, traces::getValue_long);
}

bool CDataMgr::getValue_ulong(DATA_TAG tag, uint32_t& value, bool bypassExclusion) {
    return readValue(tag, ULONG_DATA, value, bypassExclusion, traces::getValue_ulong);
}

bool CDataMgr::getValue_char(DATA_TAG tag, char& value, bool bypassExclusion) {
    return readValue(tag, CHAR_DATA, value, bypassExclusion, traces::getValue_char);
}

bool CDataMgr::getValue_uchar(DATA_TAG tag, uint8_t& value, bool bypassExclusion) {
    return readValue(tag, UCHAR_DATA, value, bypassExclusion, traces::getValue_uchar);
}

bool CDataMgr::getValue_ustr(DATA_TAG tag, std::u16string& value, bool bypassExclusion) {
    if (!readValue(tag, UNICODE_STR_DATA, value, bypassExclusion, traces::getValue_ustr))
        return false;
    size_t maximum = std::max(1, find(tag)->setting.max);
    if (value.size() >= maximum)
        value.resize(maximum - 1);  // the maximum length of the text fields on the screens
    return true;
}

bool CDataMgr::getValue_intArray(DATA_TAG tag, std::span<int32_t> entries, bool bypassExclusion) {
    SettingArray all{};
    if (!readValue(tag, INT_ARRAY_DATA, all, bypassExclusion, traces::getValue_intArray))
        return false;
    std::copy_n(all.begin(), std::min(all.size(), entries.size()), entries.begin());
    return true;
}

bool CDataMgr::getValue_bytes(DATA_TAG tag, IPv6Bytes& address) {
    return readValue(tag, IPV6ADDR_DATA, address, false, traces::getValue_str);
}

bool CDataMgr::getValue_str(DATA_TAG tag, std::string& text) {
    traceStore(1, traces::getValue_str.call, getTagName(tag));
    return getDataValueStr(tag, text, false);
}

bool CDataMgr::getDataValueStr(DATA_TAG tag, std::string& text, bool bypassExclusion) {
    const SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, traces::getValue_str.notDefined, "", tag);
        return false;
    }
    const SettingSpec& setting = element->setting;
    if (setting.type() == INT_ARRAY_DATA || setting.type() == SERVER_LIST_DATA) {
        traceStore(1, traces::getValue_str.wrongType, setting.name, tag);
        return false;
    }
    if (!bypassExclusion && !isTagAvailableForModel(tag)) {
        text = setting.defaultText;
        return true;
    }
    SettingValue value;
    if (!setting.extras.getHook || !setting.extras.getHook(*this, tag, value))
        value = storedValue(tag);
    traceTextRead(setting, value);
    text = settingText(setting, value);
    return true;
}

bool CDataMgr::getValueByName(std::string_view name, std::string& text) {
    DATA_TAG tag = getTagByName(name);
    traceStore(2, "DM> CDataMgr::getValue(name (%s), char *)\n", getTagName(tag));
    if (tag)
        return getValue_str(tag, text);
    traceStore(1, "DM> CDataMgr::getValue(dataName, dataValue), can't find the name in the list!\n");
    return false;
}

bool CDataMgr::compare(std::string_view name, std::string_view text) {
    DATA_TAG tag = getTagByName(name);
    if (!tag) {
        traceStore(1, "DM> CDataMgr::compare(dataName, dataValue), can't find the name in the list!\n");
        return false;
    }
    return getValue_str(tag) == text;
}

uint16_t CDataMgr::getValue_ushort(DATA_TAG tag) {
    uint16_t value = 0;
    getValue_ushort(tag, value);
    return value;
}

uint32_t CDataMgr::getValue_ulong(DATA_TAG tag) {
    uint32_t value = 0;
    getValue_ulong(tag, value);
    return value;
}

std::string CDataMgr::getValue_str(DATA_TAG tag) {
    std::string text;
    getValue_str(tag, text);
    return text;
}

std::u16string CDataMgr::getValue_ustr(DATA_TAG tag) {
    std::u16string text;
    getValue_ustr(tag, text);
    return text;
}

CServerList* CDataMgr::getValue_serverList(DATA_TAG tag) {
    traceStore(2, traces::getValue_serverList.call, getTagName(tag));
    SettingElement* element = find(tag);
    if (!element)
        traceStore(1, traces::getValue_serverList.notDefined, "", tag);
    else if (!element->servers)
        traceStore(1, traces::getValue_serverList.wrongType, element->setting.name, tag);
    return element ? element->servers.get() : nullptr;
}

CServerList* CDataMgr::getServerListByName(std::string_view name) {
    return getValue_serverList(getTagByName(name));
}

bool CDataMgr::isIfPermitted(std::string_view name) {
    auto row = settingRow(getTagByName(name));
    return row && allSettings()[*row].extras.ifPermitted;
}

bool CDataMgr::isServerListName(std::string_view name) {
    DATA_TAG tag = getTagByName(name);
    return tag && valueType(tag) == SERVER_LIST_DATA;
}
