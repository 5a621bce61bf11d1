// Hooks of the settings with which administrators grant permissions.
#include <algorithm>

#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"
#include "platform/console/console.h"

namespace {

constexpr size_t MAX_CODE = 7;

bool storeCode(CDataMgr& store, DATA_TAG tag, const SettingValue& value) {
    std::string code = std::get<std::string>(value).substr(0, MAX_CODE);
    return isDecimal(code) && store.storeAsSet(tag, code);
}

}  // namespace

// Three binary digits written as a decimal number: 101 means 5. A 2 alone means 010.
bool vfnSet_OPSTAT(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    uint32_t digits = std::get<uint32_t>(value);
    if (digits == 2)
        digits = 10;
    uint32_t status = 0;
    for (uint32_t place : {100u, 10u, 1u}) {
        uint32_t digit = digits / place % 10;
        if (digit > 1) {
            traceStore(1, ">>>>>>>>>>>> OPSTAT not zero or one in vfnSet_OPSTAT() %u\n", digits);
            return false;
        }
        status = status << 1 | digit;
    }
    return store.storeValue(tag, status);
}

bool vfnSet_OPSTAT2(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return store.storeValue(tag, value);
}

bool vfnSet_PROCPSWD(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    if (!storeCode(store, tag, value))
        return false;
    // The nonvolatile copy has its own check, and may reject the code.
    store.setValue_str(eDATA_NVPROCPSWD, std::get<std::string>(value).substr(0, MAX_CODE), SET_BY_APP);
    return true;
}

bool vfnSet_NVPROCPSWD(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    constexpr size_t MIN_CODE = 4;
    if (std::get<std::string>(value).size() < MIN_CODE) {
        printLine("vfnSet_NVPROCPSWD WARNING -- new PROCPSWD is less than %zu digits - not allowing to set", MIN_CODE);
        return false;
    }
    return storeCode(store, tag, value);
}

bool vfnSet_VPNCODE(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return storeCode(store, tag, value);
}

// The value has one digit for each of four kinds of pushed content; 1 or 2 permits it. An older format has three
// digits.
bool vfnSet_PUSHCAP(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    std::string digits = std::get<std::string>(value).substr(0, 4);
    if (digits.size() < 3)
        return true;
    if (digits.size() == 3)
        digits.insert(digits.begin(), '0');
    std::ranges::replace_if(
        digits, [](char c) { return c != '1' && c != '2'; }, '0');
    return store.storeAsSet(tag, digits);
}
