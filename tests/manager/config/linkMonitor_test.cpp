#include "manager/config/linkMonitor.h"

#include <gtest/gtest.h>

#include "core/messages.h"
#include "core/startSemaphores.h"
#include "core/taskNumbers.h"
#include "manager/data/CDataMgr.h"
#include "platform/taskLib.h"

namespace {

int nextScreenMessage() {
    StatusAppMsg message;
    const int length = msgQReceive(getTaskMsgQId(TASK_STATUSAPP), &message, sizeof message, NO_WAIT);
    return length > 0 ? message.header.nSubType : 0;
}

TEST(LinkMonitor, TellsTheUserOnceTheStartScreensAreDone) {
    constexpr LinkState DOWN, UP{.up = true, .speed = 100, .fullDuplex = true};
    makeStartSemaphores();
    setTaskMsgQId(TASK_STATUSAPP, msgQCreate(10, sizeof(StatusAppMsg), 0));
    LinkMonitor monitor;
    monitor.check(DOWN);
    monitor.check(UP);
    EXPECT_EQ(nextScreenMessage(), 0) << "the phone still starts";
    EXPECT_EQ(CDataMgr::getInstance()->getValue_ushort(eDATA_CURRPHY1STAT), 5);

    semGive(startSemaphores.networkScreens);
    monitor.check(DOWN);
    EXPECT_EQ(nextScreenMessage(), stSTATUSSHOW);
    EXPECT_EQ(CDataMgr::getInstance()->getValue_ushort(eDATA_CURRPHY1STAT), 0);
    monitor.check(UP);
    EXPECT_EQ(nextScreenMessage(), stSTATUSREMOVE);
    monitor.check(UP);
    EXPECT_EQ(nextScreenMessage(), 0);
    setTaskMsgQId(TASK_STATUSAPP, 0);
}

}  // namespace
