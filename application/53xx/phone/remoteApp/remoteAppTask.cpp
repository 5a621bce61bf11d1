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
                .take = [&](const TaskMessage& message) { return screen->take(message); },
                .deafUntilInitialised = true});
}

void answerRemoteAppQuestions() {
    is_remote_app_active.answerWith(RemoteAppScreen::isActive);
    hasRoomInLabel.answerWith(RemoteAppScreen::formHasRoom);
    remoteAppTopLine.answerWith([]() -> std::optional<StatusLineRecord> {
        const LockedRemoteAppData data;
        if (data->lines[0].fields.empty())
            return std::nullopt;
        return captionOf(data->lines[0]);
    });
}
