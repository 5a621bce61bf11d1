// The functions of CDataMgr for startup, single values and defaults.
#include "manager/data/dataMgr.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <mutex>

#include "core/debug/dumper.h"
#include "core/log/eventLog.h"
#include "core/timers/wdSafe.h"
#include "manager/data/store/settingElement.h"
#include "manager/data/store/settingText.h"
#include "manager/data/store/settingTraces.h"
#include "manager/data/store/settingsFile.h"
#include "platform/board/board.h"
#include "platform/console/console.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// The order of a reset: the defaults of volatile settings may be copies of nonvolatile ones.
constexpr SettingStorage STORED_FIRST[] = {SETTING_NONVOLATILE, SETTING_VOLATILE};

// Returns 0, or the board's error.
int readEntry(EepromEntry entry, std::string& text) {
    constexpr size_t MAX_LENGTH = 32;
    char buffer[MAX_LENGTH + 1] = "?bad?";
    const int result = EepromGetEntry(entry, buffer);
    text.assign(buffer, strnlen(buffer, MAX_LENGTH));
    return result;
}

std::string identityEntry(EepromEntry entry) {
    std::string text;
    if (const int result = readEntry(entry, text))
        printLine(" EepromGetEntry fail [%d]", result);
    return text;
}

// Retries if the EEPROM cannot be read, since the phone cannot work properly without its model.
std::string modelEntry() {
    constexpr int RETRIES = 5;
    std::string model;
    int result = readEntry(EEPROM_MODEL, model);
    printLine("\n\nEEprom read issue debug ret is %d and m_cModel is %s", result, model.c_str());
    for (int retry = 0; result != 0 && retry < RETRIES; ++retry) {
        taskDelay(1s);
        result = readEntry(EEPROM_MODEL, model);
        printLine("\n\nEEprom read retry model is %s and ret is %d", model.c_str(), result);
        if (result == 0)
            printLine("EEprom read sucessful in %d retry ", retry);
    }
    return model;
}

}  // namespace

CDataMgr* CDataMgr::getInstance() {
    static NeverDestroyed<CDataMgr> store;
    static std::atomic<bool> ready{false};
    if (ready.load(std::memory_order_acquire))
        return &*store;

    // Functions called by init() may read settings: they get the partly initialised store. Other tasks block here until
    // init() has finished.
    static RecursiveMutex starting;
    static bool started = false;
    std::lock_guard lock(starting);
    if (!started) {
        started = true;
        store->init();
        printLine("CDataMgr init done");
        CDumper::registerApp("CDataMgr", [](FILE* out) { getInstance()->printList(out); });
        ready.store(true, std::memory_order_release);
    }
    return &*store;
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
        logWarning("CDataMgr::init: failed to create datamgr_wdId WDOG_ID");

    // Nonvolatile settings first: the defaults of volatile ones may be copies of them.
    readFlash();
    loadDefault(SETTING_VOLATILE);
    m_starting = false;
    return true;
}

void CDataMgr::readIdentity() {
    m_identity.macAddress = identityEntry(EEPROM_MAC_ADDRESS);
    m_identity.phoneSerial = identityEntry(EEPROM_PHONE_SERIAL);
    m_identity.boardSerial = identityEntry(EEPROM_BOARD_SERIAL);
    m_identity.phoneComcode = identityEntry(EEPROM_PHONE_COMCODE);
    m_identity.boardComcode = identityEntry(EEPROM_BOARD_COMCODE);
    m_identity.model = modelEntry();
    m_identity.hardwareVersion = identityEntry(EEPROM_HARDWARE_VERSION);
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
        element->isSet = true;
    }
    if (isNonVolatile(tag))
        armSaveTimer();
    return true;
}

bool CDataMgr::storeAsSet(DATA_TAG tag, const SettingValue& value) {
    std::lock_guard lock(m_mutex);
    if (!storeValue(tag, value))
        return false;
    find(tag)->isSet = true;
    return true;
}

bool CDataMgr::isSet(DATA_TAG tag) const {
    SettingElement* element = find(tag);
    return element && element->isSet;
}

void CDataMgr::setPermission(DATA_TAG tag, uint32_t permissionMask) {
    if (SettingElement* element = find(tag))
        element->permissionMask = permissionMask;
}

void CDataMgr::initDataValue(SettingElement& element) {
    const SettingSpec& setting = element.setting;
    traceStore(2, "DM> CDataMgr::initDataValue() %s\n", setting.name);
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
        if (auto* address = std::get_if<uint32_t>(&source))
            servers.addIPv4(*address);
        else
            servers = parseServerList(std::get<std::string>(source));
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
    element->isSet = false;
    initDataValue(*element);
    return true;
}

bool CDataMgr::loadDefault(SettingStorage storage) {
    std::lock_guard lock(m_mutex);
    for (const auto& element : m_elements) {
        if (storageOf(element->setting.tag) == storage)
            loadDefault(element->setting.tag);
    }
    return true;
}

bool CDataMgr::loadDefaults() {
    std::lock_guard lock(m_mutex);
    const SettingValue selfTestResult = storedValue(eDATA_FIPSTEST);  // the test has already run, and runs only once
    return loadDefault(SETTING_VOLATILE) && storeValue(eDATA_FIPSTEST, selfTestResult);
}

bool CDataMgr::testLoadDefault(SettingStorage storage) {
    loadDefault(storage);
    if (storage == SETTING_NONVOLATILE)
        armSaveTimer();
    return true;
}

void CDataMgr::resetGroup(uint32_t group) {
    for (SettingStorage storage : STORED_FIRST) {
        for (const auto& element : m_elements) {
            const SettingSpec& setting = element->setting;
            if (storageOf(setting.tag) == storage && (setting.resetMask & group))
                loadDefault(setting.tag);
        }
    }
}

bool CDataMgr::reset(int kind) {
    traceStore(3, "DM> CDataMgr::reset(%d)\n", kind);
    std::lock_guard lock(m_mutex);
    if (kind == RESET_EVERYTHING) {
        for (SettingStorage storage : STORED_FIRST)
            loadDefault(storage);
        m_badSettings.clear();
    } else if (kind == RESET_VALUES || kind == RESET_CLEAR) {
        resetGroup(kind == RESET_VALUES ? RESET_GROUP_VALUES : RESET_GROUP_CLEAR);
    } else {
        traceStore(1, "DM> CDataMgr::reset(resetPermissions) => invalid resetPermission argument = %d!\n", kind);
        return false;
    }
    m_wasReset = true;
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
    loadDefault(tag);
    if (isNonVolatile(tag))
        armSaveTimer();
    return true;
}

bool CDataMgr::reinit(DATA_TAG tag) {
    traceStore(1, "DM> CDataMgr::reinit(dataTag), dataTag=%d\n", tag);
    SettingElement* element = find(tag);
    if (!element) {
        traceStore(1, "DM> CDataMgr::reinit(dataTag), dataTag does not exist in the mDataList\n");
        return false;
    }
    std::lock_guard lock(m_mutex);
    initDataValue(*element);
    // This is how a log-off deletes the user's password, so the file must be written.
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
