/*
 * Connects the registration of the phone with its other tasks: events become messages to the tasks
 * concerned, and questions about audio go to the audio queries. A login takes two steps that share
 * a semaphore: announceLogin() clears it and notifies the user interface, then awaitLoginHandled()
 * waits for it, so they must be called in this order. Events with an empty body have no effect on
 * this phone.
 */
#include "application/uimgr/services/pushListener.h"
#include "core/locks/bootSemaphores.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/callLog.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/topLine.h"
#include "core/messages/to/uiManager.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/setting.h"
#include "manager/ras/neighbours/phoneNeighbours.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto PATIENCE = 30s;

class Applications final : public PhoneApplications {
    bool isCallActive() override { return false; }
    bool isRtpSessionActive() override { return audioIsStarted(); }
    bool hadAudioSinceLastAsked() override { return audioTakeEventCount() != 0; }
    void resetCallAppearances() override {}

    void forceOnHook(bool hookOverride) override {
        // Stores the override before each message, so that it is already set when the audio task
        // handles the release.
        const auto release = [=](const MessageKind<>& kind) {
            audioSetForcedRelease(hookOverride);
            sendToTask(TASK_AUDIO, kind);
        };
        // The devices are tested one by one, without `else`, because each that is on needs its own
        // message.
        if (audioIsSpeakerOn())
            release(SPEAKER_OFF);
        if (audioIsHeadsetOn())
            release(HEADSET_OFF);
        if (audioIsHandsetOn())
            release(HANDSET_REPLACED);
        // Sent without the override, unlike the releases above.
        if (audioIsHeadsetButtonOn())
            sendToTask(TASK_AUDIO, HEADSET_BUTTON);
    }

    void onDiscovery() override { websCloseListen(); }
    void onSearchShown() override { sendToTask(TASK_TOPLINE, TOP_LINE_ORDINARY); }
    void onConfirmedBy(Server) override {}

    bool announceLogin(bool keepAppearances) override {
        // Takes away a signal left over from an earlier login, which would otherwise end the next
        // awaitLoginHandled() at once. The result is ignored, since the semaphore is normally
        // empty.
        semTake(bootSemaphores.semButtonLabels, NO_WAIT);
        return sendToTask(TASK_UIMGR, keepAppearances ? LOGIN_RENEWED : LOGIN_COMPLETE);
    }

    void awaitLoginHandled() override {
        // Any result but 0 means that the semaphore was not obtained within 30 seconds. This is
        // only logged, so the login goes on without the answer.
        if (semTake(bootSemaphores.semButtonLabels, PATIENCE) != 0)
            logWarning("tUIMgr does not answer the login notice");
    }

    void onRegistered() override {}

    void onChannelActive(bool replayKeys) override {
        // The parser task is notified only on request, and before the phone task.
        if (replayKeys)
            sendToTask(TASK_PPARSE, CHANNEL_ACTIVE);
        sendToTask(TASK_PHONE, CHANNEL_ACTIVE);
    }

    void onChannelLost() override {}
    void onWaitingInBackground() override {}

    void onUnregistering() override {
        // Needs both an enabled backup and an extension; without an extension, there is no user
        // whose call log could be backed up.
        if (setting<eDATA_CLBACKUPTIMESTAT>() && !setting<eDATA_NVPHONEXT>().empty())
            sendToTask(TASK_CALLLOG, BACK_UP_CALL_LOG);
    }

    void onUnregisteredByServer() override {
        websCloseListen();
        // Notifies fewer tasks than onLoggedOff(): among others, the user interface gets no
        // message here.
        for (const int task : {TASK_CALLLOG, TASK_PHONE, TASK_REMOTEAPP})
            sendToTask(task, USER_LOGGED_OFF);
    }

    void onLoggingOff() override {
        // Only requests the end of the transfer; this method does not wait for it.
        sendToTask(TASK_BACKUPRESTORE, ABORT_TRANSFER);
        websCloseListen();
    }

    void onLoggedOff() override {
        for (const int task :
             {TASK_UIMGR, TASK_PHONE, TASK_CALLLOG, TASK_WBMONITOR, TASK_REMOTEAPP, TASK_OPTIONS, TASK_ADDRBK})
            sendToTask(task, USER_LOGGED_OFF);
    }

    void onExtensionForgotten() override {
        websCloseListen();
        sendToTask(TASK_UIMGR, STATION_UNLOCKED);
    }

    // Buttons are never requested here, which matches the empty setters below.
    bool takeWishForButtons() override { return false; }
    void setButtonTypes(const ButtonTable&, bool) override {}
    void setButtonLabels(const ButtonTable&) override {}

    void restart(const std::string& reason) override { rebootInTask(reason); }
};

}  // namespace

PhoneApplications& phoneApplications() {
    // Created by the first call and shared by all callers. The language makes this initialisation
    // thread-safe.
    static Applications applications;
    return applications;
}
