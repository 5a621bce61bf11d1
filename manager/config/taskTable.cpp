#include "manager/config/taskTable.h"

#include "application/53xx/phone/phoneTask.h"
#include "application/53xx/phone/remoteApp/remoteAppTask.h"
#include "application/53xx/push/subscribeTask.h"
#include "application/browser/browserTask.h"
#include "application/calllog/callLogTask.h"
#include "application/contacts/contactsTask.h"
#include "application/craft/craftTask.h"
#include "application/options/menus/logoffOptions.h"
#include "application/options/optionsApp.h"
#include "application/uimgr/idleTimerTask.h"
#include "application/uimgr/services/status/statusAppTask.h"
#include "application/uimgr/uiManagerTask.h"
#include "core/process/childReaper.h"
#include "manager/audio/audio/alert/alertTask.h"
#include "manager/audio/audio/control/audioTask.h"
#include "manager/audio/audio/greeting/greetingPlayer.h"
#include "manager/backup_restore/brTransfer.h"
#include "manager/config/applicationMonitor.h"
#include "manager/config/configurationTask.h"
#include "manager/graphics/screen/topLineTask.h"
#include "manager/maint/maintenanceTask.h"
#include "manager/maint/power/powerManager.h"
#include "manager/module/modMgrTask.h"
#include "manager/qos/metrics/instrumentation.h"
#include "manager/qos/qosTask.h"
#include "manager/ras/ccms/parseTask.h"
#include "manager/ras/tunnel/tunnelTask.h"

namespace {

// clang-format off
constexpr TaskRow TASKS[] = {
    {TASK_MOAM, "tMoam", 201, Batch::BeforeNetwork, true, 60, tMoam},
    {TASK_UIMGR, "tUIMgr", 149, Batch::BeforeNetwork, true, 60, tUIMgr},
    {TASK_STATUSAPP, "tStatusApp", 151, Batch::BeforeNetwork, true, 30, statusAppTask},
    {TASK_ALERT, "tAlert", 66, Batch::BeforeNetwork, true, 20, tAlert},
    {TASK_CONFIG, "tConfig", 200, Batch::BeforeNetwork, false, 20, tConfig},
    {TASK_MODMGR, "tModMgrLayer2", 123, Batch::BeforeNetwork, true, 30, tModMgrLayer2},
    {TASK_CRAFT, "tCraft", 204, Batch::BeforeNetwork, false, 30, tCraft},
    {TASK_TOPLINE, "tTopLine", 201, Batch::BeforeNetwork, true, 30, topLineTask},
    {TASK_PIDWAITER, "PIDWaiter", 200, Batch::BeforeNetwork, true, 20, tPidWaiter},
    {TASK_WBMONITOR, "tWBMonitor", 150, Batch::AfterNetwork, true, 536, tWBMonitor},
    {TASK_QOS, "tQOS", 198, Batch::AfterNetwork, true, 30, tQOS},
    {TASK_AUDIO, "tAudio", 70, Batch::AfterNetwork, true, 80, tAudio},
    {TASK_PTUNNEL, "tPTunnel", 103, Batch::AfterNetwork, true, 20, tPTunnel},
    {TASK_PPARSE, "tPParse", 102, Batch::AfterNetwork, false, 40, tPParse},
    {TASK_PHONE, "tPhone", 150, Batch::AfterNetwork, true, 30, tPhone},
    {TASK_REMOTEAPP, "tRemoteApp", 150, Batch::AfterNetwork, true, 100, tRemoteApp},
    {TASK_ADDRBK, "tAddrBk", 150, Batch::AfterNetwork, true, 20, tAddrBk},
    {TASK_CALLLOG, "tCallLog", 150, Batch::AfterNetwork, true, 10, tCallLog},
    {TASK_BACKUPRESTORE, "tBackupRestore", 159, Batch::AfterNetwork, true, 60, tBackupRestore},
    {TASK_OPTIONS, "tOptionsApp", 150, Batch::AfterNetwork, true, 30, tOptionsApp},
    {TASK_OPTION_LOGOFF, "tOptionLogOff", 150, Batch::AfterNetwork, false, 10, tOptionLogOff},
    {TASK_SUBSCRIBE, "tSubscribe", 162, Batch::AfterNetwork, true, 30, tSubscribe},
    {TASK_INSTRUMENT, "tInstrument", 192, Batch::AfterNetwork, true, 45, tInstrument},
    {TASK_POWERMANAGER, "tPowerManager", 150, Batch::AfterNetwork, true, 20, tPowerManager},
    {TASK_IDLETIMER, "tIDLETimer", 205, Batch::AfterNetwork, true, 20, tIDLETimer},
    {TASK_ALSA, "tAlsa", 44, Batch::AfterNetwork, true, 2, tAlsa},
    {TASK_APPMON, "tAppMon", 202, Batch::Last, true, 60, tAppMon},
};

constexpr QueueRow QUEUES[] = {
    {TASK_WBEVENTLOOP, 536},
};
// clang-format on

}  // namespace

std::span<const TaskRow> phoneTasks() {
    return TASKS;
}

std::span<const QueueRow> furtherQueues() {
    return QUEUES;
}
