/*
 * Brings back settings of an earlier start in steps placed around the download: name servers and
 * the scripts of a fast start before it, the fallback after it, when settingsAreMissing() can
 * judge its outcome.
 */
#include "manager/config/network/savedSettings.h"

#include "core/process/fastMode.h"
#include "manager/config/network/lateServers.h"
#include "manager/provisioning/keptSettings.h"
#include "manager/provisioning/script/runScript.h"

NetSetupResult replaySavedSettings() {
    if (FastMode::getInstance().isFast())
        applyLines(FastMode::savedSettings());
    return NetSetupResult::done;
}

NetSetupResult useNameServersOfLastRegistration() {
    useKeptNameServers();
    return NetSetupResult::done;
}

NetSetupResult useSettingsOfLastRegistration() {
    if (settingsAreMissing())
        useKeptSettings();
    return NetSetupResult::done;
}
