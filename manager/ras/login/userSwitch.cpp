#include "manager/ras/login/userSwitch.h"

#include "core/messages/sendToTask.h"
#include "core/messages/to/alert.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serviceState.h"
#include "manager/data/setting.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/rasComm.h"

namespace {
constexpr int WITHOUT_A_USER = 5;  // of PREVREGSTAT, whose other values are those of SERVICESTAT
}

void replaceUser(const Credentials& credentials, uint32_t server) {
    CRASComm& registration = *CRASComm::getInstance();
    storeOwnerCredentials(currentCredentials());
    setSetting<eDATA_PREVREGSTAT>(phoneUser() == PhoneUser::nobody ? WITHOUT_A_USER : setting<eDATA_SERVICESTAT>());
    loginFlags.guestScreen = false;
    loginFlags.extSame = false;
    CLoginScreen1::setGuestLoginOption(false);
    if (registration.isRegistered()) {
        registration.forceOnHook(false);
        registration.logOffPhone(false, false);
    }
    if (server != 0)
        registration.useServer(server);
    storeCurrentCredentials(credentials);
    CLoginScreen1::sendExtPass(credentials);
    sendToTask(TASK_ALERT, ALERT_FEEDBACK);
}

void returnToFormerUser() {
    CLoginScreen1::removeStatusScr();
    if (setting<eDATA_PREVREGSTAT>() >= static_cast<int>(ServiceState::REGISTERED))
        return CLoginScreen1::returnToOwner();
    erasePreviousCredentials();  // or the login screen would let the next one in with them
    sendToTask(TASK_PTUNNEL, LOG_OFF, {.clearCredentials = true, .showLogin = true});
}
