#include "manager/provisioning/keptSettings.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/data/store/settingText.h"
#include "manager/provisioning/applyVariable.h"
#include "platform/files/atomicWrite.h"

namespace {

// A setting, and the nonvolatile setting that has its copy.
struct KeptSetting {
    DATA_TAG tag, copy;
};

constexpr KeptSetting KEPT_SETTINGS[] = {
#define KEPT(setting, copy) {eDATA_##setting, eDATA_##copy},
#include "manager/data/keptSettings.inc"
#undef KEPT
};

// These belong to the current network and its file server, which may be different at the next start.
constexpr DATA_TAG NEVER_KEPT[] = {
    eDATA_APPNAME,  eDATA_DNSSRVR, eDATA_DOMAIN, eDATA_HTTPDIR, eDATA_HTTPPORT,
    eDATA_HTTPSRVR, eDATA_TLSSRVR, eDATA_TLSDIR, eDATA_TLSPORT, eDATA_ZELT_SITE_AUTH_FACTOR};

constexpr char SCRIPT_FILE[] = "/VelorDir/nvdata/lastSettings.txt";

bool isNeverKept(DATA_TAG tag) {
    return std::ranges::count(NEVER_KEPT, tag) != 0;
}

// If `copy` is a single address, only the first server of the list is stored.
bool copyServers(CDataMgr& store, const CServerList& servers, DATA_TAG copy) {
    if (valueType(copy) != IPV4ADDR_DATA)
        return setSettingFromText(copy, servers.getDisplayText());
    const CServerList::Entry first = servers.getNth(1);
    return store.setValue_ulong(copy, first ? first->ip : 0, SET_BY_APP);
}

bool makeCopy(CDataMgr& store, const KeptSetting& setting) {
    if (valueType(setting.tag) == SERVER_LIST_DATA)
        return copyServers(store, *store.getValue_serverList(setting.tag), setting.copy);
    if (valueType(setting.tag) != INT_ARRAY_DATA)
        return setSettingFromText(setting.copy, settingAsText(setting.tag));
    SettingArray entries{};
    return store.getValue_intArray(setting.tag, entries) && store.setValue_intArray(setting.copy, entries, SET_BY_APP);
}

bool isUnset(CDataMgr& store, DATA_TAG tag) {
    return valueType(tag) == SERVER_LIST_DATA ? store.getValue_serverList(tag)->isEmpty() : !store.isSet(tag);
}

// Does not call the settings' hooks, since that of OPSTAT expects a value in the format of a script.
void restoreFromCopy(CDataMgr& store, const KeptSetting& setting) {
    if (valueType(setting.tag) != SERVER_LIST_DATA) {
        store.storeValue(setting.tag, store.storedValue(setting.copy));
        return;
    }
    const CServerList servers = parseServerList(settingAsText(setting.copy));
    if (!servers.isEmpty())
        *store.getValue_serverList(setting.tag) = servers;
}

const KeptSetting& keptSetting(DATA_TAG tag) {
    return *std::ranges::find(KEPT_SETTINGS, tag, &KeptSetting::tag);
}

std::string textToKeep(const SettingLines& linesSet) {
    std::string text;
    for (const auto& [name, value] : linesSet)
        if (!isNeverKept(getTagByName(name)))
            text += name + " " + value + "\n";
    return text;
}

// Records what this start has already set before it applies anything, because several lines may set the same name.
// Names that are not in the settings, such as those of the dial plan, are always applied.
void runKeptScripts(CDataMgr& store) {
    std::set<std::string> alreadySet;
    const SettingLines lines = settingLinesIn(phonePath(SCRIPT_FILE));
    for (const auto& [name, value] : lines)
        if (const DATA_TAG tag = getTagByName(name); tag != eDATA_NONE && !isUnset(store, tag))
            alreadySet.insert(name);
    for (const auto& [name, value] : lines)
        if (!alreadySet.contains(name))
            IPTapplyVariable(name, value, SET_BY_SETTINGS_FILE);
}

}  // namespace

void storeScripts(const SettingLines& linesSet) {
    if (isSameAsKeptScripts(linesSet))
        return;
    if (mkdirParents(SCRIPT_FILE) != 0 || !atomicWrite(phonePath(SCRIPT_FILE), textToKeep(linesSet)))
        logWarning("The settings cannot be kept for a start without the file server");
}

bool hasKeptScripts() {
    return !isSameAsKeptScripts({});
}

bool isSameAsKeptScripts(const SettingLines& linesSet) {
    return readWholeFile(SCRIPT_FILE).value_or("") == textToKeep(linesSet);
}

std::string firstTruncatedSetting(const SettingLines& linesSet) {
    const SettingLines kept = settingLinesIn(phonePath(SCRIPT_FILE));
    const auto isStillSet = [&](const auto& line) {
        return std::ranges::count(linesSet, line.first, &FastMode::SettingLine::first) != 0;
    };
    const auto missing = std::ranges::find_if_not(kept, isStillSet);
    return std::any_of(missing, kept.end(), isStillSet) || missing == kept.end() ? "" : missing->first;
}

SettingLines linesNotKept(const SettingLines& linesSet) {
    SettingLines lines;
    std::ranges::copy_if(linesSet, std::back_inserter(lines),
                         [](const auto& line) { return isNeverKept(getTagByName(line.first)); });
    return lines;
}

void deleteKeptScripts() {
    FastMode::deleteSavedSettings();
    std::error_code error;
    std::filesystem::remove(phonePath(SCRIPT_FILE).c_str(), error);
    if (error)
        logFailure("The last scripts cannot be removed: %s", error.message().c_str());
}

void useKeptNameServers() {
    CDataMgr& store = *CDataMgr::getInstance();
    for (const DATA_TAG tag : {eDATA_DNSSRVR, eDATA_DOMAIN})
        if (store.isSet(keptSetting(tag).copy) && isUnset(store, tag))
            restoreFromCopy(store, keptSetting(tag));
}

void setValueSavingInNVM() {
    for (const KeptSetting& setting : KEPT_SETTINGS)
        if (!makeCopy(*CDataMgr::getInstance(), setting))
            logWarning("%s cannot be kept", getTagName(setting.tag));
}

void useKeptSettings() {
    CDataMgr& store = *CDataMgr::getInstance();
    const auto hasCopy = [&](const KeptSetting& setting) { return store.isSet(setting.copy); };
    logNotice("The settings are those of the last start that had its file server");
    runKeptScripts(store);
    // Before the phone's first registration the copies only contain defaults, which differ from those of the settings
    // themselves.
    if (std::ranges::none_of(KEPT_SETTINGS, hasCopy))
        return;
    for (const KeptSetting& setting : KEPT_SETTINGS)
        if (!isNeverKept(setting.tag) && isUnset(store, setting.tag))
            restoreFromCopy(store, setting);
}
