#include "main/installOwners.h"

#include "application/53xx/phone/phoneAnswers.h"
#include "application/53xx/phone/standInPhone.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/uiServiceAnswers.h"
#include "core/log/logTime.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/autologin/autoLoginReceive.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/config/bootAnswers.h"
#include "manager/data/settingAnswers.h"
#include "manager/maint/maintenanceAnswers.h"
#include "manager/provisioning/provisioningAnswers.h"
#include "manager/ras/neighbours/rasAnswers.h"

void installOwners() {
    answerSettingsQuestions();
    answerMaintenanceQuestions();
    answerUiServiceQuestions();
    answerBootQuestions();
    formatDisplayTime.answerWith(machineTime);
    logServerLevel.answerWith(LogServer::wantedLevel);
    saveSettings.answerWith([] { return settings().commit(); });
    tlvSetting.answerWith(settingOfRecord);
    phoneNameServers.answerWith(nameServersInUse);
    proxyExceptions.answerWith(hostsWithoutProxy);
    framesAreTagged.answerWith([] { return settings().getValue_ushort(eDATA_L2QSTAT) == 1; });
    audioSocketSettings.answerWith(forAudioSockets);

    answerSignOnQuestions();
    answerRegistrationQuestions();
    answerAudioQuestions();
    answerCertificateQuestions();
    answerPhoneQuestions();
    answerProvisioningQuestions();
}
