// The functions of CDataMgr that read and write the settings file.
#include <mutex>
#include <utility>

#include "core/messages/sendToTask.h"
#include "core/messages/to/configuration.h"
#include "core/net/ipv6Address.h"
#include "core/timers/wdSafe.h"
#include "manager/data/dataMgr.h"
#include "manager/data/store/settingElement.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"
#include "manager/data/store/settingsFile.h"
#include "platform/console/console.h"

namespace {

// Converts a value from the file to the setting's type. Returns std::nullopt if it is invalid for this setting.
std::optional<SettingValue> valueFor(const SettingSpec& setting, const SettingValue& stored) {
    if (setting.type() == IPV6ADDR_DATA) {
        auto* text = std::get_if<std::string>(&stored);
        auto address = text ? parseIPv6(*text) : std::nullopt;
        return address ? std::optional<SettingValue>(*address) : std::nullopt;
    }
    if (stored.index() != defaultValue(setting).index() || !isInRange(setting, stored))
        return std::nullopt;
    return stored;
}

}  // namespace

// Runs on the timer thread, which must not block, so the configuration task writes the file.
static void dataMgr_SaveValuesRequest(intptr_t) {
    traceStore(1, "DM> dataMgr_SaveValuesRequest()\n");
    sendToQueue(getTaskMsgQId(TASK_CONFIG), SAVE_SETTINGS);
}

void CDataMgr::armSaveTimer() {
    constexpr auto SAVE_DELAY = 5s;
    std::lock_guard lock(m_mutex);
    wdStartSafe(m_saveTimer, SAVE_DELAY, dataMgr_SaveValuesRequest, 0);
    m_dirty = true;
}

void CDataMgr::readFlash() {
    printLine("DM> CDataMgr::readFlash()");
    std::lock_guard lock(m_mutex);
    loadDefault(SETTING_NONVOLATILE);
    auto settings = readSettingsFile();
    if (!settings) {
        traceStore(1, "DM> CDataMgr::readFlash() -> File Read Failed\n");
        traceStore(1, "DM> No config.ini, write default values to flash.\n");
        armSaveTimer();
        return;
    }
    for (const StoredSetting& stored : *settings) {
        auto row = settingRowByTlvTag(stored.tlvTag);
        if (!row) {
            m_unknownKeys.push_back(stored.tlvTag);
            continue;
        }
        SettingElement& element = *m_elements[*row];
        auto value = valueFor(element.setting, stored.value);
        if (!value) {
            traceStore(1, "DM> CDataMgr::ReadFlash(), %s value is out of range!\n", element.setting.name);
        } else if (!element.isSet) {
            traceFlash("Read from", element.setting, *value);
            element.slot.store(*value);
            element.isSet = true;
        }
    }
}

bool CDataMgr::writeFlash() {
    std::lock_guard oneWriter(m_fileMutex);
    std::vector<StoredSetting> settings;
    bool wasReset;
    {
        std::lock_guard lock(m_mutex);
        // Cleared before the file is written, since a value that changes in the meantime sets it again.
        m_dirty = false;
        wasReset = std::exchange(m_wasReset, false);
        for (const auto& element : m_elements) {
            const SettingSpec& setting = element->setting;
            if (!setting.tlvTag || !element->isSet)
                continue;
            settings.push_back({setting.tlvTag, setting.type(), storedValue(setting.tag)});
            traceFlash("Writing to", setting, settings.back().value);
        }
    }
    if (writeSettingsFile(settings, wasReset))
        return true;
    std::lock_guard lock(m_mutex);
    m_wasReset |= wasReset;
    traceStore(2, "DM> CDataMgr::writeFlash() -> called wdStart()\n");
    armSaveTimer();
    return false;
}

bool CDataMgr::commit() {
    std::lock_guard oneWriter(m_fileMutex);  // waits for a task that is writing the file, since that may still fail
    {
        std::lock_guard lock(m_mutex);
        if (!m_dirty)
            return true;
        wdCancelSafe(m_saveTimer);
    }
    return writeFlash();
}
