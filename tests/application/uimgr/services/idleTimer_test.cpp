#include <gtest/gtest.h>

#include "application/uimgr/services/CIdleTimer.h"
#include "core/taskNumbers.h"
#include "manager/data/CDataMgr.h"
#include "manager/graphics/display/displayState.h"
#include "platform/board.h"
#include "platform/phonePath.h"
#include "platform/taskLib.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

using std::chrono::minutes;

TEST(IdleTimer, DarkensTheDisplayAndLightsItByTheNextKey) {
    TemporaryRoot root;
    setPhoneRoot(root.path());
    DisplayPicture display(MODELTYPE5341);
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_ushort(eDATA_BAKLIGHTOFF, 10, SET_BY_APP);
    settings.setValue_ushort(eDATA_SCREENSAVERON, 0, SET_BY_APP);
    settings.setValue_ushort(eDATA_WMLIDLETIME, 5, SET_BY_APP);
    const int queue = msgQCreate(10, sizeof(TaskMsgHeader), 0);
    const int browser = msgQCreate(10, sizeof(TaskMsgHeader), 0);
    setTaskMsgQId(TASK_IDLETIMER, queue);

    CIdleTimer& timer = *CIdleTimer::getInstance();
    timer.setTimeout(browser, eDATA_WMLIDLETIME);
    GpioSetLcdBacklight(6);
    auto now = CIdleTimer::Clock::now();
    const auto useNow = [&](int subType) { timer.take({.nType = mtIDLETIMER, .nSubType = subType}, now); };
    const auto wait = [&](int time) { timer.checkTime(now += minutes(time)); };

    useNow(stPHONEBUSY);
    wait(60);
    EXPECT_EQ(lcdBacklight(), 6);
    useNow(stPHONEIDLE);
    wait(6);
    wait(1);
    EXPECT_EQ(msgQNumMsgs(browser), 1);  // told once
    EXPECT_EQ(lcdBacklight(), 6);
    wait(4);
    EXPECT_EQ(lcdBacklight(), 0);

    const auto takeReport = [&] {
        TaskMsgHeader report;
        ASSERT_EQ(msgQReceive(queue, &report, sizeof report, NO_WAIT), int{sizeof report});
        timer.take(report, now);
    };
    CIdleTimer::reportActivity();
    takeReport();
    EXPECT_EQ(lcdBacklight(), 6);
    EXPECT_FALSE(displayState.backlightOff);

    // The key that switches the light off is reported before it does so, and taken after it.
    CIdleTimer::reportActivity();
    GpioSetLcdBacklight(0);
    displayState.backlightOff = true;
    takeReport();
    EXPECT_EQ(lcdBacklight(), 0);
    CIdleTimer::reportActivity();
    takeReport();
    EXPECT_GT(lcdBacklight(), 0);
}

}  // namespace
