// The store itself: how it comes to be, the values in it and their defaults.
#include "manager/data/CDataMgr.h"

#include <algorithm>
#include <atomic>
#include <mutex>

#include "core/debug/CDumper.h"
#include "core/eventLog.h"
#include "core/timers/wdSafe.h"
#include "manager/data/store/SettingElement.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"
#include "manager/data/store/settingsFile.h"
#include "platform/board.h"

CDataMgr* CDataMgr::getInstance() {
    static CDataMgr& store = *new CDataMgr;  // never destroyed: tasks still read it while the process ends
    static std::atomic<bool> ready{false};
    if (ready.load(std::memory_order_acquire))
        return &store;

    // What init() calls may ask for settings itself, and gets the store as far as it is; other tasks wait for all of
    // it.
    static RecursiveMutex starting;
    static bool started = false;
    std::lock_guard lock(starting);
    if (!started) {
        started = true;
        store.init();
        std::printf("CDataMgr init done\n");
        CDumper::registerApp("CDataMgr", [](FILE* out) { getInstance()->printList(out); });
        ready.store(true, std::memory_order_release);
    }
    return &store;
}

CDataMgr::CDataMgr() {
    for (const SettingSpec& setting : settingsForModel())
        m_elements.push_back(std::make_unique<SettingElement>(setting));
}

CDataMgr::~CDataMgr() {
    wdDeleteSafe(m_saveTimer);
}

bool CDataMgr::init() {
    readIdentity();
    m_saveTimer = wdCreateSafe();
    if (m_saveTimer == 0)
        logEventLevel4("CDataMgr::init: failed to create datamgr_wdId WDOG_ID", 0);

    // Volatile settings may start as copies of stored ones, so those come first.
    readFlash();
    loadDefaults(SETTING_VOLATILE);
    m_starting = false;
    return true;
}

void CDataMgr::readIdentity() {
    constexpr int ATTEMPTS_FOR_MODEL = 6, TICKS_BETWEEN = 100;
    auto read = [](EepromEntry entry, std::string& text) {
        char buffer[33] = "?bad?";
        int result = EepromGetEntry(entry, buffer);
        if (result != 0)
            std::printf(" EepromGetEntry fail [%d]\n", result);
        text = buffer;
        return result == 0;
    };
    read(EEPROM_MAC_ADDRESS, m_identity.macAddress);
    read(EEPROM_PHONE_SERIAL, m_identity.phoneSerial);
    read(EEPROM_BOARD_SERIAL, m_identity.boardSerial);
    read(EEPROM_PHONE_COMCODE, m_identity.phoneComcode);
    read(EEPROM_BOARD_COMCODE, m_identity.boardComcode);
    read(EEPROM_HARDWARE_VERSION, m_identity.hardwareVersion);

    // Much depends on the model, so a board that is slow to answer is asked again.
    for (int attempt = 1; !read(EEPROM_MODEL, m_identity.model) && attempt < ATTEMPTS_FOR_MODEL; ++attempt)
        taskDelay(TICKS_BETWEEN);
}

SettingElement* CDataMgr::find(DATA_TAG tag) const {
    auto row = settingRow(tag);
    return row ? m_elements[*row].get() : nullptr;
}

SettingValue CDataMgr::storedValue(DATA_TAG tag) const {
    SettingValue value;
    SettingElement* element = find(tag);
    if (!element || element->slot.load(value))
        return value;
    std::lock_guard lock(m_mutex);
    element->slot.load(value);
    return value;
}

bool CDataMgr::storeValue(DATA_TAG tag, const SettingValue& value) {
    SettingElement* element = find(tag);
    if (!element)
        return false;
    std::lock_guard lock(m_mutex);
    if (storedValue(tag) != value) {
        element->slot.store(value);
        element->setByUser = true;
    }
    if (isNonVolatile(tag))
        armSaveTimer();
    return true;
}

bool CDataMgr::isSetByUser(DATA_TAG tag) const {
    SettingElement* element = find(tag);
    return element && element->setByUser;
}

void CDataMgr::markSetByUser(DATA_TAG tag) {
    if (SettingElement* element = find(tag))
        element->setByUser = true;
}

void CDataMgr::setPermission(DATA_TAG tag, uint32_t permissionMask) {
    if (SettingElement* element = find(tag))
        element->permissionMask = permissionMask;
}

void CDataMgr::loadInitialValue(SettingElement& element) {
    const SettingSpec& setting = element.setting;
    std::lock_guard lock(m_mutex);
    if (setting.type() == SERVER_LIST_DATA) {
        loadInitialServers(element);
        return;
    }
    SettingValue value = storedValue(setting.tag);
    if (setting.extras.defaultFromTag)
        value = storedValue(setting.extras.defaultFromTag);
    else if (!setting.extras.initHook)
        value = defaultValue(setting);
    else if (!setting.extras.initHook(*this, setting.tag, value))
        return;
    element.slot.store(value);
}

void CDataMgr::loadInitialServers(SettingElement& element) {
    const SettingSpec& setting = element.setting;
    CServerList servers;
    if (!setting.extras.defaultFromTag) {
        if (*setting.defaultText)
            servers.setFromString(setting.defaultText);
    } else {
        SettingValue source = storedValue(setting.extras.defaultFromTag);
        if (auto* address = std::get_if<uint32_t>(&source)) {
            servers.addIPv4(*address);
        } else {
            for (const std::string& server : splitAtCommas(std::get<std::string>(source)))
                servers.setFromString(server);
        }
    }
    *element.servers = servers;
}

bool CDataMgr::loadDefault(DATA_TAG tag) {
    SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, "DM> CDataMgr::loadDefault(dataTag), element doesn't exist can't load default for it\n");
        return false;
    }
    std::lock_guard lock(m_mutex);
    element->setByUser = false;
    loadInitialValue(*element);
    return true;
}

void CDataMgr::loadDefaults(SettingStorage storage, std::optional<uint32_t> resetGroup) {
    std::lock_guard lock(m_mutex);
    for (auto& element : m_elements) {
        const SettingSpec& setting = element->setting;
        bool isMeant = !resetGroup || (setting.resetMask & *resetGroup);
        if (isMeant && isNonVolatile(setting.tag) == (storage == SETTING_NONVOLATILE))
            loadDefault(setting.tag);
    }
}

bool CDataMgr::loadDefaults() {
    loadDefaults(SETTING_VOLATILE);
    return true;
}

bool CDataMgr::reset(int kind) {
    constexpr int EVERYTHING = 0, VALUES = 1, ALL_SETTINGS = 2;
    std::lock_guard lock(m_mutex);
    // Stored settings first, as at the start: volatile ones may start as copies of them.
    if (kind == EVERYTHING) {
        loadDefaults(SETTING_NONVOLATILE);
        loadDefaults(SETTING_VOLATILE);
    } else if (kind == VALUES || kind == ALL_SETTINGS) {
        uint32_t group = kind == VALUES ? 0x1000 : 0x0100;
        loadDefaults(SETTING_NONVOLATILE, group);
        loadDefaults(SETTING_VOLATILE, group);
    } else {
        traceStore(1, "DM> CDataMgr::reset(resetPermissions) => invalid resetPermission argument = %d!\n", kind);
        return false;
    }
    armSaveTimer();
    return true;
}

bool CDataMgr::reset(DATA_TAG tag) {
    SettingElement* element = find(tag);
    if (!element)
        return false;
    if (element->setting.resetMask == 0) {
        traceStore(1, "DM> CDataMgr::reset(dataTag) => can't reset %s, because it's read only!\n",
                   element->setting.name);
        return false;
    }
    return loadDefault(tag);
}

bool CDataMgr::reinit(DATA_TAG tag) {
    traceStore(1, "DM> CDataMgr::reinit(dataTag), dataTag=%d\n", tag);
    SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, "DM> CDataMgr::reinit(dataTag), dataTag does not exist in the mDataList\n");
        return false;
    }
    std::lock_guard lock(m_mutex);
    loadInitialValue(*element);
    // Logging off clears the user's password this way: it must not stay in the file.
    if (isNonVolatile(tag))
        armSaveTimer();
    return true;
}

void CDataMgr::recordBadSetting(std::string_view name, BadSetting::Source source) {
    constexpr size_t MAX_ENTRIES = 30, MAX_NAME = 31;
    BadSetting bad{std::string(name.substr(0, MAX_NAME)), source};
    std::lock_guard lock(m_mutex);
    if (m_badSettings.size() < MAX_ENTRIES && !std::ranges::count(m_badSettings, bad))
        m_badSettings.push_back(std::move(bad));
}

std::vector<BadSetting> CDataMgr::badSettings() const {
    std::lock_guard lock(m_mutex);
    return m_badSettings;
}
