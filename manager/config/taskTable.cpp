#include "manager/config/taskTable.h"

#include "core/messages.h"
#include "core/process/childReaper.h"
#include "manager/config/configurationTask.h"
#include "manager/maint/maintenanceTask.h"

namespace {

// clang-format off: a row a line
constexpr TaskRow TASKS[] = {
    {TASK_MOAM, "tMoam", 201, Batch::First, true, 60, sizeof(MaintReportMsg), tMoam},
    {TASK_UIMGR, "tUIMgr", 149, Batch::First, true, 60, 68, nullptr},
    {TASK_STATUSAPP, "tStatusApp", 151, Batch::First, true, 30, 68, nullptr},
    {TASK_ALERT, "tAlert", 66, Batch::First, true, 20, 28, nullptr},
    {TASK_CONFIG, "tConfig", 200, Batch::First, false, 20, 52, tConfig},
    {TASK_MODMGR, "tModMgrLayer2", 123, Batch::First, true, 30, 280, nullptr},
    {TASK_CRAFT, "tCraft", 204, Batch::First, false, 30, 68, nullptr},
    {TASK_TOPLINE, "tTopLine", 201, Batch::First, true, 30, 540, nullptr},
    {TASK_PIDWAITER, "PIDWaiter", 200, Batch::First, true, 20, sizeof(ChildProcessMsg), tPidWaiter},
    {TASK_WBMONITOR, "tWBMonitor", 150, Batch::Second, true, 536, 536, nullptr},
    {TASK_QOS, "tQOS", 198, Batch::Second, true, 30, 96, nullptr},
    {TASK_AUDIO, "tAudio", 70, Batch::Second, false, 80, 224, nullptr},
    {TASK_PTUNNEL, "tPTunnel", 103, Batch::Second, true, 20, 540, nullptr},
    {TASK_PPARSE, "tPParse", 102, Batch::Second, false, 40, 280, nullptr},
    {TASK_PHONE, "tPhone", 150, Batch::Second, true, 30, 156, nullptr},
    {TASK_CALLLOG, "tCallLog", 150, Batch::Second, true, 10, 276, nullptr},
    {TASK_ADDRBK, "tAddrBk", 150, Batch::Second, true, 20, 148, nullptr},
    {TASK_BACKUPRESTORE, "tBackupRestore", 159, Batch::Second, true, 60, 148, nullptr},
    {TASK_OPTIONS, "tOptionsApp", 150, Batch::Second, true, 30, 68, nullptr},
    {TASK_OPTION_LOGOFF, "tOptionLogOff", 150, Batch::Second, false, 10, 24, nullptr},
    {TASK_SUBSCRIBE, "tSubscribe", 162, Batch::Second, true, 30, 1048, nullptr},
    {TASK_INSTRUMENT, "tInstrument", 192, Batch::Second, true, 45, 2800, nullptr},
    {TASK_POWERMANAGER, "tPowerManager", 150, Batch::Second, true, 20, 52, nullptr},
    {TASK_IDLETIMER, "tIDLETimer", 205, Batch::Second, true, 20, 24, nullptr},
    {TASK_ALSA, "tAlsa", 44, Batch::Second, true, 2, 36, nullptr},
    {TASK_AUDIOSENDER, "tAudioSender", 28, Batch::Second, true, 50, 28, nullptr},
    {TASK_AUDIORECEIVER, "tAudioReceiver", 28, Batch::Second, true, 50, 28, nullptr},
    {TASK_APPMON, "tAppMon", 202, Batch::Second, true, 60, 28, nullptr},
};
// clang-format on

}  // namespace

std::span<const TaskRow> phoneTasks() {
    return TASKS;
}
