#include "application/53xx/phone/remoteApp/remoteAppTask.h"

#include "application/53xx/phone/remoteApp/remoteAppLines.h"
#include "application/53xx/phone/remoteApp/remoteAppScreen.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/inbox.h"
#include "manager/graphics/screen/topLineTask.h"
#include "manager/graphics/screen/zpxPanel.h"

int tRemoteApp() {
    std::optional<RemoteAppScreen> screen;
    return Inbox(TASK_REMOTEAPP)
        .serve({.initialise = [&] { screen.emplace(); },
                .handle = [&](const TaskMessage& message) { return screen->handle(message); },
                .requiresInit = true});
}

void bindRemoteAppDelegates() {
    is_remote_app_active.bind(RemoteAppScreen::isActive);
    hasRoomInLabel.bind(RemoteAppScreen::formHasRoom);
    remoteAppTopLine.bind([]() -> std::optional<StatusLineRecord> {
        const LockedRemoteAppData data;
        if (data->lines[0].fields.empty())
            return std::nullopt;
        return captionOf(data->lines[0]);
    });
}
