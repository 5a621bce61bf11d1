#include "manager/config/link/linkMonitor.h"

#include <gtest/gtest.h>

#include "core/locks/bootSemaphores.h"
#include "core/messages/messages.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "manager/config/link/dot1x/dot1xCredentialsScreen.h"
#include "manager/data/setting.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/switchWithCables.h"
#include "tests/support/temporaryRoot.h"

namespace {

int nextScreenMessage() {
    const auto message = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), NO_WAIT);
    return message ? message->header().nSubType : 0;
}

TEST(LinkMonitor, TellsTheUserOnceTheStartScreensAreDone) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    makeBootSemaphores();
    setTaskMsgQId(TASK_STATUSAPP, msgQCreate(10));
    SwitchWithCables cables;
    LinkMonitor monitor(cables);
    const auto checkWith = [&](LinkMode mode) {
        cables.modes[NETWORK_PORT] = mode;
        monitor.check();
        EXPECT_EQ(setting<eDATA_CURRPHY1STAT>(), mode);
        return nextScreenMessage();
    };
    EXPECT_EQ(checkWith(LINK_NONE), 0) << "the phone still starts";
    EXPECT_EQ(checkWith(LINK_100_FULL), 0);

    semGive(bootSemaphores.networkScreensOver);
    dot1xInput = true;
    EXPECT_EQ(checkWith(LINK_NONE), stSTATUSSHOW);
    EXPECT_FALSE(dot1xInput);
    EXPECT_EQ(checkWith(LINK_NONE), stSTATUSSHOW);
    EXPECT_EQ(checkWith(LINK_10_HALF), stSTATUSREMOVE);
    EXPECT_EQ(checkWith(LINK_10_HALF), 0);
    setTaskMsgQId(TASK_STATUSAPP, 0);
}

}  // namespace
