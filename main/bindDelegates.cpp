#include "main/bindDelegates.h"

#include "application/53xx/phone/phoneBindings.h"
#include "application/53xx/push/pushTask.h"
#include "application/browser/browserQueries.h"
#include "application/calllog/callLogTask.h"
#include "application/contacts/addrBk.h"
#include "application/options/optionsApp.h"
#include "application/uimgr/services/uiServiceBindings.h"
#include "core/log/logTime.h"
#include "manager/audio/audio/audioStart.h"
#include "manager/autologin/autoLoginReceive.h"
#include "manager/backup_restore/brTransfer.h"
#include "manager/certmgmt/certificateManager.h"
#include "manager/config/restartBindings.h"
#include "manager/data/settingBindings.h"
#include "manager/maint/maintenanceBindings.h"
#include "manager/maint/power/powerManager.h"
#include "manager/maint/snmp/snmpService.h"
#include "manager/module/modMgr.h"
#include "manager/provisioning/provisioningBindings.h"
#include "manager/ras/dependencies/rasBindings.h"
#include "manager/usb/usbMgr.h"
#include "manager/vpn/control/vpnBindings.h"

void bindDelegates() {
    bindSettingsDelegates();
    bindMaintenanceDelegates();
    bindUiServiceDelegates();
    bindRestartDelegates();
    bindContactsDelegates();
    bindOptionsDelegates();
    bindSignOnDelegates();
    bindCallLogDelegates();
    bindRegistrationDelegates();
    bindUsbDelegates();
    bindSnmpSettingsDelegates();
    bindAudioDelegates();
    bindCertificateDelegates();
    bindPhoneDelegates();
    bindPushDelegates();
    bindBrowserDelegates();
    bindProvisioningDelegates();
    bindBackupDelegates();
    bindModuleDelegates();
    bindPowerDelegates();
    bindVpnDelegates();
}
