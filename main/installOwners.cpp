#include "main/installOwners.h"

#include "application/53xx/phone/standInPhone.h"
#include "application/uimgr/services/alertTones.h"
#include "core/log/logTime.h"
#include "core/log/maintenanceReport.h"
#include "core/net/socketQoS.h"
#include "core/net/udpSocket.h"
#include "core/net/url.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/autologin/autoLoginReceive.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/screens/restartScreen.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/settingAnswers.h"
#include "manager/graphics/screen/topLineTask.h"
#include "manager/maint/logServer.h"
#include "manager/provisioning/provisioningAnswers.h"
#include "manager/ras/neighbours/rasAnswers.h"

namespace {

CDataMgr& settings() {
    return *CDataMgr::getInstance();
}

std::vector<CServerList::Entry> entriesOf(DATA_TAG list) {
    const CServerList* servers = settings().getValue_serverList(list);
    std::vector<CServerList::Entry> entries;
    for (int position = 1; servers && position <= servers->count(); position++)
        if (CServerList::Entry entry = servers->getNth(position))
            entries.push_back(std::move(entry));
    return entries;
}

std::vector<ProxyException> hostsWithoutProxy() {
    std::vector<ProxyException> exceptions;
    for (const CServerList::Entry& server : entriesOf(eDATA_WMLEXCEPT))
        exceptions.push_back({server->ipStr, server->ip6Str, server->name});
    return exceptions;
}

AudioSocketSettings forAudioSockets() {
    return {.dscp = settings().getValue_ushort(eDATA_DSCPAUD),
            .priority = settings().getValue_ushort(eDATA_L2QAUD),
            .ownAddress = settings().getValue_ulong(eDATA_IPADD)};
}

}  // namespace

void installOwners() {
    logServerLevel.answerWith(LogServer::wantedLevel);
    saveSettings.answerWith([] { return settings().commit(); });
    tlvSetting.answerWith(settingOfRecord);
    formatDisplayTime.answerWith(machineTime);
    phoneNameServers.answerWith(nameServersInUse);
    proxyExceptions.answerWith(hostsWithoutProxy);
    framesAreTagged.answerWith([] { return settings().getValue_ushort(eDATA_L2QSTAT) == 1; });
    audioSocketSettings.answerWith(forAudioSockets);

    answerSignOnQuestions();
    answerRegistrationQuestions();
    soundPushTones.answerWith(tUiDirector::sendPushTone);
    showRestartScreen.answerWith(postRestartScreen);
    releaseAddresses.answerWith(releaseNetwork);
    IPTdot1xSuppStop.answerWith(dot1xSuppStop);
    answerAudioQuestions();
    answerCertificateQuestions();
    answerProvisioningQuestions();
}
