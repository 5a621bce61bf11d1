#include "application/browser/browserTask.h"

#include "application/browser/browserQueries.h"
#include "application/browser/view/browserView.h"
#include "core/messages/inbox.h"
#include "manager/audio/audio/audioDelegates.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

WBView& view() {
    static NeverDestroyed<WBView> view;
    return *view;
}

}  // namespace

int tWBMonitor() {
    Inbox inbox(TASK_WBMONITOR);
    inbox.serve({.initialise = [] { view().init(); },
                 .handle = [](const TaskMessage& message) { return view().handle(message); },
                 .requiresInit = true});
    inbox.deleteQueue("tWBMonitor");
    return 0;
}

void wb_cancel_and_clear_credentials() {
    view().clearLogins();
    BACKUP_LOGIN.set("", {});
}

void bindBrowserDelegates() {
    isPushedPageShown.bind([] { return pushedPageIsShown.load(); });
}
