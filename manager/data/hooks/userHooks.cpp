// Hooks of the settings for ringing, display and audio.
#include "manager/data/dataMgr.h"
#include "manager/data/hooks/settingHooks.h"

namespace {

// The bits of PERSONALRING.
constexpr uint32_t CHOSEN_BY_USER = 8;
constexpr uint32_t RING = 7;

uint32_t storedNumber(const CDataMgr& store, DATA_TAG tag) {
    return std::get<uint32_t>(store.storedValue(tag));
}

}  // namespace

bool vfnGet_PERSONALRING(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    value = storedNumber(store, tag) & RING;
    return true;
}

bool vfnSet_PERSONALRING(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    uint32_t ring = std::get<uint32_t>(value);
    if (ring > RING)
        return false;
    return storedNumber(store, tag) == (CHOSEN_BY_USER | ring) || store.storeValue(tag, CHOSEN_BY_USER | ring);
}

bool vfnGet_PRINGMENU(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    value = storedNumber(store, tag) & 1;
    return true;
}

bool vfnSet_PRINGMENU(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    return store.storeValue(tag, value);
}

// Until the user has chosen a width, it depends on the number of columns that the administrator has set.
bool vfnGet_PHNSCRWIDTH(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    value = storedNumber(store, store.isSet(tag) ? tag : eDATA_PHNSCRCOLUMNS);
    return true;
}

bool vfnSet_PHNSCRWIDTH(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    auto lock = store.lockForWriting();
    SettingValue current;
    vfnGet_PHNSCRWIDTH(store, tag, current);
    return current != value && store.storeAsSet(tag, value);  // records the user's choice even if it is the default
}

// The user cannot change the audio path while the administrator has set one.
bool vfnSet_SYSAUDIOPATH(CDataMgr& store, DATA_TAG tag, SettingValue& value) {
    uint32_t path = std::get<uint32_t>(value);
    store.setPermission(eDATA_OPTAUDIOPATH, SET_BY_APP);
    if (path != 0) {
        store.setValue_ushort(eDATA_OPTAUDIOPATH, static_cast<uint16_t>(path), SET_BY_APP);
        store.setPermission(eDATA_OPTAUDIOPATH, 0);
    }
    return store.storeValue(tag, value);
}
