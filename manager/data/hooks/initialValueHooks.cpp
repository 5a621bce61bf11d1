// Hooks of the settings whose initial value comes from the board, from another setting or from a file.
#include <algorithm>
#include <cstdio>
#include <fstream>
#include <optional>

#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/store/settingTraces.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"

bool identityText(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    switch (tag) {
        case eDATA_MACADDR:
            value = store.macAddrString();
            return true;
        case eDATA_MODEL:
            value = store.modelString();
            return true;
        case eDATA_MODEL4:
            value = store.modelString().substr(0, 4);
            return true;
        case eDATA_HWVERS:
            value = store.hwVersionString();
            return true;
        case eDATA_PHONECC:
            value = store.phoneComcodeString();
            return true;
        case eDATA_PHONESN:
            value = store.phoneSerialString();
            return true;
        case eDATA_PWBCC:
            value = store.pwbComcodeString();
            return true;
        case eDATA_PWBSN:
            value = store.pwbSerialString();
            return true;
        default:
            return false;
    }
}

bool keepValue(CDataMgr&, DATA_TAG, SettingValue&) {
    return false;
}

bool vfnInit_IPADDV6(CDataMgr& store, DATA_TAG, SettingValue& value) {
    auto address = parseIPv6(store.getValue_str(eDATA_NVIPADDV6STR));
    if (!address) {
        printLine("\nError vfnInit_IPADDV6 couldn't convert address to binary  ...");
        return false;
    }
    value = *address;
    return true;
}

// Reads and deletes the file with the VLAN that registration or LLDP has selected for one start.
static std::optional<uint32_t> takeTemporaryVlan() {
    constexpr uint32_t MAX_VLAN = 4094;
    MachinePath path = phonePath("/VelorDir/l2qvlan");
    std::ifstream file(path);
    std::optional<uint32_t> vlan;
    for (uint32_t number; file >> number;) {
        if (number <= MAX_VLAN)
            vlan = number;
    }
    std::remove(path.c_str());
    return vlan;
}

bool vfnInit_L2QVLAN(CDataMgr& store, DATA_TAG, SettingValue& value) {
    if (!store.isStarting())
        return false;
    if (auto temporary = takeTemporaryVlan()) {
        value = *temporary;
        printLine("%s: file read of TEMP_VLAN_ID_FILE successful and L2QVLAN = %d ", __func__, *temporary);
    } else {
        uint16_t stored = store.getValue_ushort(eDATA_NVL2QVLAN);
        value = uint32_t{stored};
        printLine("%s file- TEMP_VLAN_ID_FILE not present, read from NVM, nvl2qvlan = %d ", __func__, stored);
    }
    printLine("%s- L2QVLAN = %d ", __func__, std::get<uint32_t>(value));
    return true;
}

bool formatMacIdentity(CDataMgr& store, std::string& identity) {
    constexpr size_t SEPARATORS = 5, DIGITS = 12;
    std::string address = store.getValue_str(eDATA_MACADDR);
    if (std::erase(address, ':') != SEPARATORS) {
        traceStore(1, "\n semicolon number in MAC address is NOT 5 \n");
        return false;
    }
    if (address.size() != DIGITS) {
        traceStore(1, "\n 802.1X MAC-Identity length is NOT 12 char\n");
        return false;
    }
    traceStore(1, "\n 802.1X MAC-Identity is %s \n\n", address.c_str());
    identity = address;
    return true;
}

bool vfnInit_NVDOT1XID(CDataMgr& store, DATA_TAG, SettingValue& value) {
    return formatMacIdentity(store, std::get<std::string>(value));
}

bool vfnInit_DOT1XID(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return vfnInit_NVDOT1XID(store, tag, value);
}
