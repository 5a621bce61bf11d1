// A setting in the store: its row in settings.inc, and its value.
#pragma once

#include <atomic>
#include <memory>

#include "manager/data/serverList.h"
#include "manager/data/settingTable.h"
#include "manager/data/store/settingSlot.h"

struct SettingElement {
    explicit SettingElement(const SettingSpec& row)
        : setting(row), slot(row.type()), permissionMask(row.permissionMask) {
        if (row.type() == SERVER_LIST_DATA)
            servers = std::make_unique<CServerList>();
    }

    const SettingSpec setting;
    SettingSlot slot;
    std::unique_ptr<CServerList> servers;  // the value if the setting is a server list, otherwise nullptr
    std::atomic<uint32_t> permissionMask;  // who may change the setting: bits of SetOrigin; initially the row's
    // A value has been stored (CDataMgr::storeValue), and is saved if the row has a key. Always false for server lists,
    // which are not saved.
    std::atomic<bool> isSet{false};
};
