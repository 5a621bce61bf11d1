#include "manager/ras/ccms/parseTask.h"

#include "application/53xx/phone/callMgr.h"
#include "core/messages/inbox.h"
#include "core/messages/keyPress.h"
#include "core/messages/to/application.h"
#include "manager/ras/ccms/serverStimuli.h"
#include "manager/ras/ccms/userStimuli.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

// Returns the key press that has caused a message. For a frame from the server, this is the last key press that made
// the phone send a frame. A digit typed during a call causes nothing at the phone: it is for the far end.
KeyPress causeOf(const TaskMessage& message) {
    if (message.is(FRAME_FROM_SERVER))
        return lastKeyForServer();
    return message.is(DIAL_PAD_REQUEST) && CCallMgr::isOffHookInCall() ? KeyPress() : causingKeyPress;
}

}  // namespace

int tPParse() {
    UserStimuli user;
    ServerStimuli server(user);
    const auto handle = [&](const TaskMessage& message) {
        causingKeyPress = causeOf(message);
        if (const auto frame = message.get(FRAME_FROM_SERVER))
            server.executeFrame(*frame);
        else if (const auto key = message.get(DIAL_PAD_REQUEST))
            user.handleDialPadKey(*key);
        else if (const auto button = message.get(BUTTON_REQUEST))
            user.handleButton(*button);
        else if (message.is(WENT_OFF_HOOK))
            user.handleOffHook();
        else if (message.is(WENT_ON_HOOK))
            user.handleOnHook();
        else if (const auto digits = message.get(DIAL_ENBLOC))
            user.dial(*digits, false);
        else if (const auto smartDigits = message.get(DIAL_SMART_ENBLOC))
            user.dial(*smartDigits, true);
        else if (message.is(CHANNEL_ACTIVE))
            user.onChannelActive();
        else if (message.is(REPORT_HOOK_IF_LIFTED))
            user.reportHookIfLifted();
        else if (message.is(CHANNEL_WAIT_EXPIRED))
            user.onWaitTimeout();
        else if (const auto beeps = message.get(BEEPS_LEFT))
            user.beep(*beeps);
        else
            return false;
        return true;
    };
    return Inbox(TASK_PPARSE).serve({.handle = handle});
}
