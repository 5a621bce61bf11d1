// One setting in the store: its row, its value and who gave it that value.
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
    std::unique_ptr<CServerList> servers;  // of a server list alone; the same one for ever
    std::atomic<uint32_t> permissionMask;  // changes while the phone runs
    std::atomic<bool> setByUser{false};    // else it has its initial value, which is not stored
};
