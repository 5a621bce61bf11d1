#include "manager/graphics/simulator/simulatorSettings.h"

#include "core/net/ipv6Address.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/data/store/settingText.h"

namespace {

std::string arrayText(DATA_TAG tag) {
    SettingArray entries{};
    CDataMgr::getInstance()->getValue_intArray(tag, entries);
    std::string text;
    for (const int32_t entry : entries)
        text += (text.empty() ? "" : ",") + std::to_string(entry);
    return text;
}

std::string addressText(DATA_TAG tag) {
    IPv6Bytes address{};
    CDataMgr::getInstance()->getValue_bytes(tag, address);
    return ipv6Text(address);
}

bool changeAddress(DATA_TAG tag, std::string_view text) {
    const auto address = parseIPv6(text);
    return address && CDataMgr::getInstance()->setValue_bytes(tag, address->data(), SET_BY_APP);
}

bool changeServers(DATA_TAG tag, std::string_view text) {
    *CDataMgr::getInstance()->getValue_serverList(tag) = parseServerList(text);
    return true;
}

}  // namespace

std::string maskedSettingText(DATA_TAG tag) {
    if (isSecretSetting(tag))
        return "*****";
    switch (valueType(tag)) {
        case SERVER_LIST_DATA:
            return CDataMgr::getInstance()->getValue_serverList(tag)->getDisplayText();
        case INT_ARRAY_DATA:
            return arrayText(tag);
        case IPV6ADDR_DATA:
            return addressText(tag);
        default:
            return settingAsText(tag);
    }
}

bool changeSetting(DATA_TAG tag, std::string_view text) {
    switch (valueType(tag)) {
        case SERVER_LIST_DATA:
            return changeServers(tag, text);
        case IPV6ADDR_DATA:
            return changeAddress(tag, text);
        default:
            return setSettingFromText(tag, text);
    }
}
