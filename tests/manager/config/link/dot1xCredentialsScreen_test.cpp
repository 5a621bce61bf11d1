#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"

#include <gtest/gtest.h>

#include "application/uimgr/services/status/statusAppTask.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/messages.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/application.h"
#include "core/messages/to/everyTask.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/caughtUp.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

void settle() {
    EXPECT_TRUE(waitForQueuedMessages(TASK_STATUSAPP));
}

TEST(CredentialsScreen, keepsWhatTheUserTypes) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    DisplayPicture display(MODELTYPE5341);
    for (const int task : {TASK_UIMGR, TASK_STATUSAPP})
        setTaskMsgQId(task, msgQCreate(50));
    const int screens = taskSpawn("tStatusApp", 151, 0, 0, statusAppTask);
    setSetting<eDATA_DOT1XID>("001122334455");

    showDot1xCredentialsScreen(false);
    sendToTask(TASK_STATUSAPP, FOCUS_SET, {UIAPP_STATUSAPP, true});
    settle();
    if (const char* directory = std::getenv("DISPLAY_PICTURES"))
        display.save(std::string(directory) + "/credentials.png");
    const int keys[] = {
        KEY_Sk1,   KEY_Sk2,           // delete a digit, Enter
        KEY_NUM_2, KEY_Sk4, KEY_Sk3,  // "a", More, the other case
        KEY_NUM_7, KEY_Sk2, KEY_Sk1,  // "P", Symbol, Insert
        KEY_Sk2,                      // Enter
    };
    for (const int key : keys) {
        sendToTask(TASK_STATUSAPP, KEY_PRESSED, {key});
        settle();
        settle();  // handles what the key has posted
    }
    EXPECT_TRUE(dot1xCredentialsTyped);
    EXPECT_EQ(setting<eDATA_DOT1XID>(), "00112233445");
    EXPECT_EQ(setting<eDATA_DOT1XPSWD>(), "aP-");

    sendToTask(TASK_STATUSAPP, SHUTDOWN);
    EXPECT_EQ(taskJoin(screens, 5s), 0);
}

}  // namespace
