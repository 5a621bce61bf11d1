#include "application/53xx/phone/callMgr.h"
#include "application/uimgr/services/pushListener.h"
#include "application/uimgr/services/stationLock.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/remoteApp.h"
#include "core/messages/to/signOn.h"
#include "core/messages/to/topLine.h"
#include "core/messages/to/uiManager.h"
#include "core/messages/to/usbContacts.h"
#include "core/process/reboot.h"
#include "core/threads/backgroundTask.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/audio/audio/volumeBackup.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/dependencies/phoneDependencies.h"
#include "manager/ras/registration/rasCapabilities.h"
#include "manager/ras/serverData/buttonTable.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto TIMEOUT = 30s;

using Buttons = std::span<const ButtonTable::Button>;

// Lists from older servers need no END_OF_LIST, since they always contain all buttons.
void setLabels(void (*set)(int, uint8_t, OctetView, CCallMgr::LabelSource), Buttons buttons) {
    int index = 0;
    for (const ButtonTable::Button& button : buttons)
        set(index++, button.labelFlags, button.label, CCallMgr::LabelSource::registration);
    if (ButtonTable::serverUsesNativeLayout())
        set(CCallMgr::END_OF_LIST, 0, {}, CCallMgr::LabelSource::registration);
}

class Applications final : public PhoneApplications {
    bool isCallActive() override { return CCallMgr::isOffHookInCall(); }
    bool isRtpSessionActive() override { return audioIsStarted(); }
    bool hasMediaWithoutCall() override {
        return audioIsStarted() && !CAudioPush::isPushActive() && !CCallMgr::isOffHookInCall();
    }
    bool checkForNewAudio() override { return audioTakeEventCount() != 0; }
    void resetCallAppearances() override { CCallMgr::ResetAllCAs(); }
    void endWaitingCalls() override { CCallMgr::endWaitingCalls(); }

    // Switches off every device, since the handset may be off its cradle while the speaker or the headset is in use.
    void forceOnHook() override {
        for (const MessageKind<>& off : {HANDSET_REPLACED, SPEAKER_OFF, HEADSET_OFF})
            sendToTask(TASK_AUDIO, off);
        if (audioIsHeadsetButtonOn())
            sendToTask(TASK_AUDIO, HEADSET_BUTTON);
    }

    void lookUpServers() override {
        constexpr int PRIORITY = 190;
        static NeverDestroyed<BackgroundTask> task("tServerNames", PRIORITY);
        task->start([] {
            for (CServerList* servers : {&setting<eDATA_MCIPADD>(), &setting<eDATA_VUMCIPADD>()})
                servers->resolveDNS(Deadline::never(), CServerList::Names::ALL);
            return 0;
        });
    }

    void onDiscovery() override {
        websCloseListen();
        CCallMgr::resetAgent();
    }

    void onSearchShown() override { sendToTask(TASK_TOPLINE, TOP_LINE_RESET); }

    void onConfirmedBy(Server server) override {
        CCallMgr::setSmallOfficeMode(server == Server::SMALL_OFFICE);
        if (server == Server::SMALL_OFFICE)
            CCallMgr::clearSmallOfficeButtons();
        else
            sendToTask(TASK_REMOTEAPP, REMOTE_APP_ENDS);
    }

    bool announceLogin(bool keepAppearances) override {
        if (semTake(bootSemaphores.phoneReady, TIMEOUT) == 0)
            semGive(bootSemaphores.phoneReady);
        semTake(bootSemaphores.semButtonLabels, NO_WAIT);
        if (setting<eDATA_CALL_LOG_JOURNAL>() == 1)  // before the message to "tUIMgr", which starts the restore
            sendToTask(TASK_CALLLOG, EXPECT_OFFLINE_CALLS);
        return sendToTask(TASK_UIMGR, keepAppearances ? LOGIN_RENEWED : LOGIN_COMPLETE);
    }

    void awaitLoginHandled() override {
        if (semTake(bootSemaphores.semButtonLabels, TIMEOUT) != 0)
            logWarning("tUIMgr does not answer the login notice");
    }

    void onRegistered() override {
        CCallMgr::updateServerFeatures();
        sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::registered);
    }

    void onChannelActive(bool replayKeys) override {
        sendToTask(TASK_PPARSE, replayKeys ? CHANNEL_ACTIVE : REPORT_HOOK_IF_LIFTED);
        sendToTask(TASK_PHONE, CHANNEL_ACTIVE);
    }

    void onChannelLost() override { CCallMgr::forbidLabelRestore(); }

    void onUnregistering() override {
        stopVolumeBackupTimer();
        if (setting<eDATA_CLBACKUPTIMESTAT>() && !setting<eDATA_NVPHONEXT>().empty())
            sendToTask(TASK_CALLLOG, BACK_UP_CALL_LOG);
    }

    void onUnregisteredByServer() override {
        websCloseListen();
        sendToTask(TASK_ADDRBK, CLOSE_USB_MENU);
        for (const int task : {TASK_CALLLOG, TASK_PHONE, TASK_REMOTEAPP})
            sendToTask(task, USER_LOGGED_OFF);
    }

    void onLoggingOff() override {
        stopVolumeBackupTimer();
        sendToTask(TASK_BACKUPRESTORE, STOP_ASKING_FOR_BACKUP_LOGIN);
        sendToTask(TASK_ADDRBK, CLOSE_USB_MENU);
        websCloseListen();
    }

    void onLoggedOff() override {
        for (const int task :
             {TASK_UIMGR, TASK_PHONE, TASK_CALLLOG, TASK_WBMONITOR, TASK_REMOTEAPP, TASK_OPTIONS, TASK_ADDRBK})
            sendToTask(task, USER_LOGGED_OFF);
        sendToTask(TASK_TOPLINE, TOP_LINE_LOG_OFF);
        sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::unregistered);
    }

    // The phone continues to work without a user, and must not show the previous user's calls.
    void onExtensionRemoved() override {
        stopVolumeBackupTimer();
        websCloseListen();
        lockStation(false);
        sendToTask(TASK_ADDRBK, CLOSE_USB_MENU);
        sendToTask(TASK_CALLLOG, USER_LOGGED_OFF);
    }

    bool takeButtonRequest() override { return CCallMgr::takeModuleLabelRequest(); }

    void setButtonTypes(const ButtonTable& table) override {
        const bool native = RASCapabilities::instance().has(ServerFeature::NATIVE_SUPPORT);
        int index = 0;
        for (const ButtonTable::Button& button : table.phoneButtons())
            CCallMgr::SetButtonFeature(index++, button.type);
        for (const ButtonTable::Button& button :
             Buttons(table.moduleButtons()).first(native ? table.moduleButtonCount() : ButtonTable::BUTTONS_PER_MODULE))
            CCallMgr::SetButtonFeature(index++, button.type);
        CCallMgr::SetButtonFeature(CCallMgr::END_OF_LIST, 0);
    }

    void setButtonLabels(const ButtonTable& table) override {
        const bool native = ButtonTable::serverUsesNativeLayout();
        setLabels(CCallMgr::SetBtnLabel,
                  Buttons(table.phoneButtons()).first(native ? table.phoneButtonCount() : ButtonTable::PHONE_BUTTONS));
        setLabels(
            CCallMgr::SetFkeuLabel,
            Buttons(table.moduleButtons()).first(native ? table.moduleButtonCount() : ButtonTable::BUTTONS_PER_MODULE));
    }

    void restart(const std::string& reason) override { rebootInTask(reason); }
};

}  // namespace

PhoneApplications& phoneApplications() {
    static Applications applications;
    return applications;
}
