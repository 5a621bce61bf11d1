#include "manager/qos/diagnostics/privacyMonitor.h"

#include <unistd.h>

#include "application/53xx/phone/callMgr.h"
#include "bsp/dspg/src/debugAccess.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "manager/audio/audio/tones/callRecordingTone.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/programs/boardProgram.h"

namespace {

constexpr int PRIORITY = 254;

constexpr std::pair<const char*, DATA_TAG> PARAMETERS[] = {
    {"PhoneExtension", eDATA_NVPHONEXT}, {"MCIPADDSET", eDATA_NVMCIPADDSET}, {"HTTPSRVR", eDATA_NVHTTPSRVR},
    {"APPINUSE", eDATA_NVAPPINUSE},      {"GIPADDDHCP", eDATA_NVGIPADDDHCP}, {"SLMSTAT", eDATA_SLMSTAT},
    {"SLMPERF", eDATA_SLMPERF},          {"SLMCAP", eDATA_SLMCAPSTAT},       {"SLMCTRL", eDATA_SLMCTRLSTAT},
    {"SLMPORT", eDATA_SLMPORT},          {"SLMTEST", eDATA_SLMTEST},         {"SLMSRVR", eDATA_SLMSRVR},
};

std::string parameter(const std::string& name, const std::string& value) {
    std::string escaped;
    for (const char character : value)
        escaped += character == '&'   ? "&amp;"
                   : character == '<' ? "&lt;"
                   : character == '>' ? "&gt;"
                                      : std::string(1, character);
    return "<parameter>\r\n<name>" + name + "</name>\r\n<value>" + escaped + "</value>\r\n</parameter>\r\n";
}

bool exists(const char* marker) {
    return access(phonePath(marker).c_str(), F_OK) == 0;
}

int tWatchPrivacyApp() {
    CallCapture shown;
    do {
        const CallCapture now = CPrivacyMonitor::currentState(shown);
        if (now.recorded == shown.recorded && now.remotelyControlled == shown.remotelyControlled)
            continue;
        shown = now;
        sendToTask(TASK_TOPLINE, TOP_LINE_CAPTURE, now);
        CCallRecordingTone& tone = CCallRecordingTone::getInstance();
        tone.setMode(now.recorded);
        if (tone.isEnabled() && CCallMgr::calls().connected)
            sendToTask(TASK_AUDIO, TALK_BEGAN);
    } while (taskDelay(3s) == 0);
    return 0;
}

}  // namespace

// With SLMCTRL 2 and SLMCAP 3, these permissions are switched in the phone's own menu, and are off until then.
void CPrivacyMonitor::apply() {
    constexpr int CAPTURE_BY_MENU = 3;
    const bool agentAllowed = setting<eDATA_SLMSTAT>() == 1;
    const int capture = setting<eDATA_SLMCAP>();
    setSetting<eDATA_SLMCTRLSTAT>(agentAllowed && setting<eDATA_SLMCTRL>() == 1);
    setSetting<eDATA_SLMCAPSTAT>(agentAllowed && capture != CAPTURE_BY_MENU ? capture : 0);
    writeVigiloDatToXML();
    const bool isEnabled = setting<eDATA_SLMSTAT>() != 0 || setting<eDATA_SSH_ALLOWED>() != 0;
    if (isEnabled && taskSpawn("tWatchPrivacyApp", PRIORITY, 0, 0, tWatchPrivacyApp) == -1)
        logWarning("Fail to start tWatchPrivacyApp thread");
}

CallCapture CPrivacyMonitor::currentState(const CallCapture& previous) {
    const bool isTcpdumpRunning = boardProgramRuns("tcpdump");
    if (boardProgramRuns("slma_DSPG"))
        return {isTcpdumpRunning || exists("/tmp/vigilo/capture"), exists("/tmp/vigilo/control")};
    return {isTcpdumpRunning, isTcpdumpRunning && previous.remotelyControlled};
}

void writeVigiloDatToXML() {
    int serialMode = 0;
    getSerialMode(serialMode);
    std::string file =
        "<?xml version=\"1.0\"?>\r\n<ConfigData "
        "xmlns=\"http://xml.velor.example/endpointAPI\">\r\n<version>1</version>";
    file += parameter("DebugEnabled", std::to_string(serialMode));
    for (const auto& [name, tag] : PARAMETERS)
        file += parameter(name, settingAsText(tag));
    file += parameter("TRUSTCERTS", setting<eDATA_TRUSTCERTS>().getDisplayText());
    file += parameter("OCSP_ENABLED", settingAsText(eDATA_OCSP_ENABLED));
    if (!atomicWrite(phonePath("/VelorDir/customerdata/vigilo_config.xml"), file + "</ConfigData>"))
        logWarning("FILE_ERROR : CPrivacyMonitor::writeVigiloDatToXML() Unable to generate vigilo_config.xml");
}
