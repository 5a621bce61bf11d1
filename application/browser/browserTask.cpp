#include "application/browser/browserTask.h"

#include "application/browser/browserFacts.h"
#include "application/browser/view/browserView.h"
#include "core/messages/inbox.h"
#include "manager/audio/audio/audioNeighbours.h"

namespace {

WBView& view() {
    static WBView& view = *new WBView;
    return view;
}

}  // namespace

int tWBMonitor() {
    Inbox inbox(TASK_WBMONITOR);
    inbox.serve({.initialise = [] { view().begin(); },
                 .take = [](const TaskMessage& message) { return view().take(message); },
                 .deafUntilInitialised = true});
    inbox.deleteQueue("tWBMonitor");
    return 0;
}

void wb_cancel_and_clear_credentials() {
    view().forgetLogins();
    BACKUP_LOGIN.set("", {});
}

void answerBrowserQuestions() {
    isPushedPageShown.answerWith([] { return pushedPageIsShown.load(); });
}
