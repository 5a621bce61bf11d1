#include "manager/backup_restore/phoneData.h"

#include <functional>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/contacts/addrBk.h"
#include "application/contacts/book/contactBook.h"
#include "application/options/optionRights.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/backupFlags.h"
#include "manager/graphics/display/displayState.h"

namespace {

bool maySetOptions() {
    return hasRight(MAY_CHANGE_SETTINGS);
}

bool maySetLabels() {
    return maySetOptions() || setting<eDATA_OPSTAT2>() == 1;
}

// Restored labels are in a separate file until the call server has sent the configuration of the buttons.
SavedLabels labelsOf(const LabelFile& restored, const LabelFile& inUse) {
    ButtonConfigs buttons;
    if (!restored.load(buttons))
        inUse.load(buttons);
    SavedLabels labels;
    for (int i = 0; i < inUse.count; ++i)
        if (const std::u16string& label = buttons[inUse.first + i].userLabel; !label.empty())
            labels[i + 1] = label;
    return labels;
}

bool saveRestoredLabels(const SavedLabels& labels, const LabelFile& file) {
    const size_t maxLength = isZpxMode ? 15 : 13;
    ButtonConfigs buttons;
    for (const auto& [number, label] : labels)
        buttons[file.first + number - 1].userLabel = label.substr(0, maxLength);
    return file.save(file.encode(buttons));
}

UserData optionsWhere(const std::function<bool(DATA_TAG)>& isIncluded) {
    UserData data;
    if (isIncluded(eDATA_NVWEATHERUNITS))
        data.weatherUnits = setting<eDATA_NVWEATHERUNITS>();
    for (const SavedOption& option : savedOptions())
        if (isIncluded(option.setting))
            data.options[option.setting] = option.setting.get();
    if (std::u16string language = setting<eDATA_NVLANGUSER>();
        isIncluded(eDATA_NVLANGUSER) && !language.empty() && !isZpxMode)
        data.language = std::move(language);
    return data;
}

UserData withApplicationsData(UserData options) {
    options.weatherLocation = setting<eDATA_NVWEATHERLOCID>();
    options.contacts = CAddrBk::getABData();
    options.favourites = CAddrBk::readFavorites();
    options.phoneLabels = labelsOf(RESTORED_PHONE_LABELS, PHONE_USER_LABELS);
    options.moduleLabels = labelsOf(RESTORED_MODULE_LABELS, MODULE_USER_LABELS);
    options.calls = CCallLogDataCall::Backup();
    options.dateFormat = setting<eDATA_NVTDFORMAT>();
    return options;
}

// Large text requires the full width of the screen.
bool fitsOtherOptions(DATA_TAG option, int value) {
    if (option == eDATA_OPTTEXTSIZE)
        return value != 0 || setting<eDATA_PHNSCRWIDTH>() != 1;
    return option != eDATA_PHNSCRWIDTH || value != 1 || setting<eDATA_OPTTEXTSIZE>() == 1;
}

// The other options take effect when their screens are notified of the end of the restore.
void applyVolume(DATA_TAG option, int value) {
    if (option == eDATA_RINGERVOLUME)
        volumeScreenUpdate(value, true);
    else if (option == eDATA_SPEAKERVOLUME)
        audioSetSpeakerVolume(value);
    else if (option == eDATA_HANDSETVOLUME)
        audioSetHandsetVolume(value);
    else if (option == eDATA_HEADSETVOLUME)
        audioSetHeadsetVolume(value);
}

void applyOptions(const UserData& data) {
    for (const SavedOption& option : savedOptions()) {
        const auto saved = data.options.find(option.setting);
        if (saved == data.options.end() || (!option.isVolume && !maySetOptions()))
            continue;
        const int value = saved->second;
        if ((value != option.setting.get() && !fitsOtherOptions(option.setting, value)) || !option.setting.set(value))
            continue;
        setBRFlag(option.setting);
        applyVolume(option.setting, value);
    }
    if (data.language && maySetOptions() && !isZpxMode && setSetting<eDATA_NVLANGUSER>(*data.language)) {
        setBRFlag(eDATA_NVLANGUSER);
        CMultiLingual::getInstance()->onLanguageSetting(eDATA_NVLANGUSER);
    }
    CCallMgr::ApplyLabels();
}

void applyWeather(const UserData& data) {
    if (!data.weatherLocation.empty())
        setSetting<eDATA_NVWEATHERLOCID>(data.weatherLocation);
    if (data.weatherUnits && setSetting<eDATA_NVWEATHERUNITS>(*data.weatherUnits))
        setBRFlag(eDATA_NVWEATHERUNITS);
}

}  // namespace

UserData changedOptions() {
    return optionsWhere(hasBRFlag);
}

// Options that the phone resets at a restart are restored from the server's file.
void recallChangedOptions(const UserData& data) {
    for (const auto& [option, value] : data.options)
        if (isNonVolatile(option))
            setBRFlag(option);
    if (data.language)
        setBRFlag(eDATA_NVLANGUSER);
    if (data.weatherUnits)
        setBRFlag(eDATA_NVWEATHERUNITS);
}

// With a backup server, only the options that the user has changed are saved, and all others keep the site's values.
UserData allUserData() {
    return withApplicationsData(is_backup_url_http() ? changedOptions() : optionsWhere([](DATA_TAG) { return true; }));
}

UserData currentUserData() {
    return withApplicationsData(changedOptions());
}

// Without the file's contacts, one login at a phone in a lobby, which has no contacts, would delete the user's contacts
// on the server. The phone's contacts are written and read once, because the file truncates long names, which must not
// look like a change.
UserData dataForFile(UserData data, const UserData& file) {
    const auto stored = parseBackupFile(buildFiletoStore({.contacts = data.contacts, .favourites = data.favourites}));
    data.contacts = stored->contacts;
    data.favourites = stored->favourites;
    if (setting<eDATA_LOGBACKUP>() == 0) {
        data.calls = file.calls;
        data.dateFormat = file.dateFormat;
    }
    if (!usersMayChangeContacts()) {
        data.contacts = file.contacts;
        data.favourites = file.favourites;
    }
    if (!maySetLabels()) {
        data.phoneLabels = file.phoneLabels;
        data.moduleLabels = file.moduleLabels;
    }
    data.options.insert(file.options.begin(), file.options.end());  // keeps those that the phone has not applied
    if (!data.language)
        data.language = file.language;
    if (!data.weatherUnits)
        data.weatherUnits = file.weatherUnits;
    return data;
}

bool applyRestoredData(const UserData& data, const UserData& current) {
    applyOptions(data);
    applyWeather(data);
    bool isStored = true;
    if (usersMayChangeContacts() && (data.contacts != current.contacts || data.favourites != current.favourites))
        isStored = CAddrBk::putABDataTffs(data.contacts) && CAddrBk::restoreFavorites(data.favourites);
    if ((setting<eDATA_LOGACTIVE>() == 1 || setting<eDATA_LOGBACKUP>() == 0) && data.calls != current.calls)
        CCallLogDataCall::Restore(data.calls, data.dateFormat);
    if (maySetLabels() && (data.phoneLabels != current.phoneLabels || data.moduleLabels != current.moduleLabels)) {
        isStored &= saveRestoredLabels(data.phoneLabels, RESTORED_PHONE_LABELS) &&
                    saveRestoredLabels(data.moduleLabels, RESTORED_MODULE_LABELS);
        CCallMgr::RestoreUserLabels();
    }
    return isStored;
}

void applySoftClientData(const UserData& data) {
    applyOptions(data);
    if (setting<eDATA_LOGACTIVE>() == 1 && setting<eDATA_LOGBACKUP>() == 1)
        CCallLogDataCall::Restore(data.calls, data.dateFormat);
}

void dropRestoredLabels() {
    RESTORED_PHONE_LABELS.remove();
    RESTORED_MODULE_LABELS.remove();
}
