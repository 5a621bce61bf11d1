#include "manager/ras/tunnel/tunnelTask.h"

#include "core/messages/inbox.h"
#include "core/messages/to/application.h"
#include "core/messages/to/configuration.h"
#include "core/messages/to/tunnel.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/link/signallingLink.h"
#include "manager/ras/login/loginScreen.h"
#include "manager/ras/rasComm.h"
#include "manager/ras/rasMain.h"

namespace {

bool handleLinkMessage(const TaskMessage& message) {
    if (const auto frame = message.get(FRAME_FOR_SERVER))
        H225Q931CallControl::sendInfoMsg(*frame, H225Q931CallControl::Payload::stimuli);
    else if (const auto timerNumber = message.get(SETUP_TIMEOUT))
        onSetupTimeout(*timerNumber);
    else if (message.is(SERVER_CERTIFICATE_INVALID))
        onServerCertificateInvalid();
    else if (message.is(ACKNOWLEDGEMENT_DUE))
        onAcknowledgementDue();
    else if (message.is(SIGNALLING_QOS_CHANGED))
        SetTOS();
    else
        return false;
    return true;
}

bool handleRegistrationMessage(const TaskMessage& message) {
    CRASComm& registration = *CRASComm::getInstance();
    if (const auto change = message.get(CHANGE_USER))
        RASchangeUser(*change);
    else if (message.is(SIGN_OFF))
        RASchangeUser({UserChangeReason::signOff});
    else if (message.is(RESTART_PHONE))
        registration.logOffPhone(false);
    else if (message.is(TAKE_EXTENSION_OVER))
        RAStakeOverExtension();
    else if (message.is(WENT_ON_HOOK))
        H323Control::getInstance()->EndCall();
    else if (message.is(RTP_SESSION_ENDED))
        registration.onRtpSessionEnded();
    else if (message.is(ASK_FOR_BUTTON_TYPES))
        registration.requestSwitchInfo();
    else
        return false;
    return true;
}

bool handleScreenMessage(const TaskMessage& message) {
    if (const auto time = message.get(LOGIN_SCREEN_TIMEOUT))
        CLoginScreen1::onTimeout(*time);
    else if (message.is(OFFER_LOGIN))
        CLoginScreen1::displayLoginScr(true);
    else if (message.is(WENT_OFF_HOOK))
        CLoginScreen1::hookStatus();
    else
        return false;
    return true;
}

bool handle(const TaskMessage& message) {
    return handleLinkMessage(message) || handleRegistrationMessage(message) || handleScreenMessage(message);
}

}  // namespace

int tPTunnel() {
    const int result = Inbox(TASK_PTUNNEL).serve({.initialise = RASstart, .handle = handle, .requiresInit = true});
    RASexit();
    H225Q931CallControl::closeSignalingChannel();
    return result;
}
