/*
 * Connects the questions of lower folders with answers that the application and manager folders
 * supply, through one call per subject. The calls run in the listed order, take no arguments and
 * report nothing back, so a failure could not be noticed here. No state is kept in this code: what
 * a call registers lives behind the function it calls. To add a subject, include the header that
 * declares its function and add the call to the list; the include alone connects nothing.
 */
#include "main/installOwners.h"

#include "application/53xx/phone/phoneAnswers.h"
#include "application/53xx/push/pushTask.h"
#include "application/browser/browserFacts.h"
#include "application/calllog/callLogTask.h"
#include "application/contacts/addrBk.h"
#include "application/options/optionsApp.h"
#include "application/uimgr/services/uiServiceAnswers.h"
#include "core/log/logTime.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/autologin/autoLoginReceive.h"
#include "manager/backup_restore/brTransfer.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/config/restartAnswers.h"
#include "manager/data/settingAnswers.h"
#include "manager/maint/maintenanceAnswers.h"
#include "manager/maint/power/powerManager.h"
#include "manager/maint/snmp/snmpService.h"
#include "manager/module/modMgr.h"
#include "manager/provisioning/provisioningAnswers.h"
#include "manager/ras/neighbours/rasAnswers.h"
#include "manager/usb/usbMgr.h"
#include "manager/vpn/control/vpnAnswers.h"

void installOwners() {
    answerSettingsQuestions();
    answerMaintenanceQuestions();
    answerUiServiceQuestions();
    answerRestartQuestions();
    answerContactsQuestions();
    answerOptionsQuestions();
    answerSignOnQuestions();
    answerCallLogQuestions();
    answerRegistrationQuestions();
    answerUsbQuestions();
    answerSnmpSettingsQuestions();
    answerAudioQuestions();
    answerCertificateQuestions();
    answerPhoneQuestions();
    answerPushQuestions();
    answerBrowserQuestions();
    answerProvisioningQuestions();
    answerBackupQuestions();
    answerModuleQuestions();
    answerPowerQuestions();
    answerVpnQuestions();
}
