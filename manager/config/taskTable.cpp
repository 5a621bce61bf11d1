#include "manager/config/taskTable.h"

#include "application/53xx/phone/standInPhone.h"
#include "application/uimgr/idleTimerTask.h"
#include "application/uimgr/services/status/statusAppTask.h"
#include "application/uimgr/uiManagerTask.h"
#include "core/messages/taskMessage.h"
#include "core/process/childReaper.h"
#include "manager/config/applicationMonitor.h"
#include "manager/config/configurationTask.h"
#include "manager/graphics/screen/topLineTask.h"
#include "manager/maint/maintenanceTask.h"

namespace {

constexpr size_t WITH_A_POINTER = sizeof(TaskMsgHeader) + sizeof(void*);
constexpr size_t FOR_UI_MANAGER = longestOf<KeyMsg, FocusRequestMsg, FocusPriorityMsg, FocusAckMsg, TextModeRequestMsg,
                                            TextModeReplyMsg, PushStateRequest>;
constexpr size_t FOR_APPLICATION = longestOf<KeyMsg, FocusSetMsg, TextModeReplyMsg>;  // what "tUIMgr" sends to each
constexpr size_t FOR_STATUS_SCREENS = std::max(FOR_APPLICATION, sizeof(StatusAppMsg));
constexpr size_t FOR_TOP_LINE = longestOf<TopLineTextMsg, TopLineDateMsg, TopLineValueMsg>;

// A length that is a number keeps the place of messages that have no struct yet.
// clang-format off
constexpr TaskRow TASKS[] = {
    {TASK_MOAM, "tMoam", 201, Batch::BeforeNetwork, true, 60, sizeof(MaintReportMsg), tMoam},
    {TASK_UIMGR, "tUIMgr", 149, Batch::BeforeNetwork, true, 60, FOR_UI_MANAGER, tUIMgr},
    {TASK_STATUSAPP, "tStatusApp", 151, Batch::BeforeNetwork, true, 30, FOR_STATUS_SCREENS, statusAppTask},
    {TASK_ALERT, "tAlert", 66, Batch::BeforeNetwork, true, 20, WITH_A_POINTER, nullptr},
    {TASK_CONFIG, "tConfig", 200, Batch::BeforeNetwork, false, 20, sizeof(TaskMsgHeader), tConfig},
    {TASK_MODMGR, "tModMgrLayer2", 123, Batch::BeforeNetwork, true, 30, 280, nullptr},
    {TASK_CRAFT, "tCraft", 204, Batch::BeforeNetwork, false, 30, 68, nullptr},
    {TASK_TOPLINE, "tTopLine", 201, Batch::BeforeNetwork, true, 30, FOR_TOP_LINE, topLineTask},
    {TASK_PIDWAITER, "PIDWaiter", 200, Batch::BeforeNetwork, true, 20, sizeof(ChildProcessMsg), tPidWaiter},
    {TASK_WBMONITOR, "tWBMonitor", 150, Batch::AfterNetwork, true, 536, 536, nullptr},
    {TASK_QOS, "tQOS", 198, Batch::AfterNetwork, true, 30, 96, nullptr},
    {TASK_AUDIO, "tAudio", 70, Batch::AfterNetwork, false, 80, sizeof(TaskMsgHeader), standInAudio},
    {TASK_PTUNNEL, "tPTunnel", 103, Batch::AfterNetwork, true, 20, 540, nullptr},
    {TASK_PPARSE, "tPParse", 102, Batch::AfterNetwork, false, 40, 280, nullptr},
    {TASK_PHONE, "tPhone", 150, Batch::AfterNetwork, true, 30, FOR_APPLICATION, standInPhone},
    {TASK_CALLLOG, "tCallLog", 150, Batch::AfterNetwork, true, 10, 276, nullptr},
    {TASK_ADDRBK, "tAddrBk", 150, Batch::AfterNetwork, true, 20, 148, nullptr},
    {TASK_BACKUPRESTORE, "tBackupRestore", 159, Batch::AfterNetwork, true, 60, 148, nullptr},
    {TASK_OPTIONS, "tOptionsApp", 150, Batch::AfterNetwork, true, 30, 68, nullptr},
    {TASK_OPTION_LOGOFF, "tOptionLogOff", 150, Batch::AfterNetwork, false, 10, 24, nullptr},
    {TASK_SUBSCRIBE, "tSubscribe", 162, Batch::AfterNetwork, true, 30, 1048, nullptr},
    {TASK_INSTRUMENT, "tInstrument", 192, Batch::AfterNetwork, true, 45, 2800, nullptr},
    {TASK_POWERMANAGER, "tPowerManager", 150, Batch::AfterNetwork, true, 20, 52, nullptr},
    {TASK_IDLETIMER, "tIDLETimer", 205, Batch::AfterNetwork, true, 20, sizeof(TaskMsgHeader), tIDLETimer},
    {TASK_ALSA, "tAlsa", 44, Batch::AfterNetwork, true, 2, 36, nullptr},
    {TASK_AUDIOSENDER, "tAudioSender", 28, Batch::AfterNetwork, true, 50, WITH_A_POINTER, nullptr},
    {TASK_AUDIORECEIVER, "tAudioReceiver", 28, Batch::AfterNetwork, true, 50, WITH_A_POINTER, nullptr},
    {TASK_APPMON, "tAppMon", 202, Batch::Last, true, 60, sizeof(TaskMsgHeader), tAppMon},
};

constexpr QueueRow QUEUES[] = {
    {TASK_AUDIO_EVENTS, TASK_AUDIO, 20, 112},
    {TASK_REMOTEAPP, TASK_PTUNNEL, 100, 68},
    {TASK_WBEVENTLOOP, TASK_WBMONITOR, 536, 536},
    {TASK_SSO, TASK_PTUNNEL, 20, 1052},
};
// clang-format on

}  // namespace

std::span<const TaskRow> phoneTasks() {
    return TASKS;
}

std::span<const QueueRow> furtherQueues() {
    return QUEUES;
}
