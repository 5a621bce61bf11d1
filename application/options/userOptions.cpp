/*
 * Handles the task messages about logins, agent greetings and restores. A login resets the options
 * of a new user, applies the language and settings, and then queues the restores;
 * USER_DATA_APPLIED and RESTORE_IS_OVER apply the settings again as data arrives. Restores started
 * at login and by hand share one counter, which tells the UI manager when the last one has ended.
 */
#include "application/options/userOptions.h"

#include <algorithm>

#include "application/53xx/phone/callMgr.h"
#include "application/contacts/addrBk.h"
#include "application/options/greetings/agentGreetings.h"
#include "application/options/settings/personalRinging.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/options.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/speakerUse.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

constexpr DATA_TAG OPTIONS_OF_A_USER[] = {
    eDATA_PHNREDIAL,    eDATA_PHNSCRONALERT, eDATA_PHNSCRONCALL, eDATA_PHNTIMERS,      eDATA_PHNVISUALALERT,
    eDATA_OPTAUDIOPATH, eDATA_ABKNAME,       eDATA_PHNEDITDIAL,  eDATA_LOGACTIVE,      eDATA_LOGBRIDGED,
    eDATA_OPTCLICKS,    eDATA_OPTERRORTONE,  eDATA_USER_HSEQUAL, eDATA_NVWEATHERLOCID, eDATA_NVWEATHERUNITS};
constexpr SettingOf<USHORT_DATA> GAIN_CONTROL[] = {eDATA_AGCHAND, eDATA_AGCHEAD, eDATA_AGCSPKR};

// Not atomic, so startRestore() and endRestore() must run in the same task.
int runningRestores = 0;  // requested by this task

bool agentHasGreetings() {
    return setting<eDATA_CALLCTRSTAT>() == 1 && setting<eDATA_AGTGREETINGSTAT>() == 1 &&
           CCallMgr::calls().agentLoggedIn;
}

// During a restore, only key presses and calls can take the focus from the options.
void startRestore(MessageKind<> ofUserData) {
    // The counter goes up only after the request was sent. Otherwise no RESTORE_IS_OVER would
    // follow, and the UI manager would wait for an end that never comes.
    if (!is_backup_url_http() || !sendToTask(TASK_BACKUPRESTORE, agentHasGreetings() ? RETRIEVE_GREETINGS : ofUserData))
        return;
    ++runningRestores;
    sendToTask(TASK_UIMGR, RESTORE_STARTED);
}

void endRestore() {
    // With two restores running, the first end leaves 1 and sends nothing, the second leaves 0 and
    // sends RESTORE_ENDED. Without the lower bound, an uncounted end would leave -1, and the end
    // of the next restore would not be reported.
    runningRestores = std::max(runningRestores - 1, 0);  // may be 0, since the call server can also start a restore
    if (runningRestores == 0)
        sendToTask(TASK_UIMGR, RESTORE_ENDED);
}

// The user can choose the audio path only if the speaker may be used for talking.
void correctAudioPath() {
    constexpr int SPEAKER = 1;
    if (setting<eDATA_OPTAUDIOPATH>() == 0 || speakerUse() != SpeakerUse::talking)
        setSetting<eDATA_OPTAUDIOPATH>(SPEAKER);
}

}  // namespace

UserOptions::UserOptions(std::function<void()> onSettingsChanged) : m_onSettingsChanged(std::move(onSettingsChanged)) {
    correctAudioPath();
    // Must run before handle() can change these settings, since resetSettings() writes these
    // values back for each new user.
    for (const auto option : GAIN_CONTROL)
        m_gainControlAtStart.emplace_back(option, option.get());
}

bool UserOptions::handle(const TaskMessage& message) {
    if (message.is(NEW_USER_LOGGED_IN) || message.is(OLD_USER_LOGGED_IN)) {
        // The reset comes first, because it also loads the default language, which the next step
        // applies.
        if (message.is(NEW_USER_LOGGED_IN))
            resetSettings();
        CMultiLingual::getInstance()->onLanguageSetting(eDATA_NVLANGUSER);
        m_onSettingsChanged();
        sendToTask(TASK_BACKUPRESTORE, RESTORE_LOCAL_USER_DATA);
        startRestore(RESTORE_USER_DATA);
        sendToTask(TASK_BACKUPRESTORE, FETCH_ADMIN_MENU);
    } else if (message.is(LOAD_AGENT_GREETINGS)) {
        setAgentGreetings(greetingsOfNewAgent());
        if (agentHasGreetings())
            startRestore(RETRIEVE_GREETINGS);
    } else if (message.is(USER_DATA_APPLIED)) {
        m_onSettingsChanged();
    } else if (message.is(RESTORE_IS_OVER)) {
        CAddrBk::importUSBContacts();
        m_onSettingsChanged();
        endRestore();
    } else {
        // REGISTERED_WITHOUT_USER needs no action here, but counts as known.
        return message.is(REGISTERED_WITHOUT_USER);
    }
    return true;
}

// If APPSTAT is 0, the options belong to the phone and not to the user, so they are kept.
void UserOptions::resetSettings() {
    // Stands before the APPSTAT check, so a new user gets the default volumes even where the
    // options are kept.
    audioResetVolumes();
    if (setting<eDATA_APPSTAT>() == 0)
        return ccms_send_terminal_type();
    for (const DATA_TAG option : OPTIONS_OF_A_USER)
        CDataMgr::getInstance()->reinit(option);
    for (const auto& [option, value] : m_gainControlAtStart)
        option.set(value);
    CPersonalRinging::setRingTone(setting<eDATA_DEFAULTRING>());
    CDataMgr::getInstance()->loadDefault(eDATA_NVLANGUSER);
}

void saveOption(SettingOf<USHORT_DATA> option, int value) {
    // A value for which set() returns false is not marked for the backup.
    if (option.set(value))
        setBRFlag(option);
}

void backUpByHand() {
    sendToTask(TASK_BACKUPRESTORE, BACK_UP_FOR_USER);
    if (agentHasGreetings())
        sendToTask(TASK_BACKUPRESTORE, BACK_UP_GREETINGS);
}

void restoreByHand() {
    startRestore(RESTORE_FOR_USER);
}
