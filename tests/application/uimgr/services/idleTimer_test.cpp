/*
 * Drives a CIdleTimer by hand and checks what it does to the backlight, the screen saver and a
 * subscribed queue. Time is a variable of the fixture: wait() moves it forward and lets the timer
 * check its limits, so minutes pass at once. hear() hands an event straight to the timer, while
 * messages that the timer sends to its own task stay in the queue until takeMessages() delivers
 * them. A test can thus decide how late such a message arrives.
 */
#include <gtest/gtest.h>

#include "application/uimgr/services/idleTimer.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/idleTimer.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "platform/board/board.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/application/uimgr/screenText.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

// The test stands in for the task, and sets the time.
class IdleTimer : public testing::Test {
protected:
    IdleTimer() {
        setPhoneRoot(m_root.path());
        // The backlight goes off after 10 minutes, while 0 keeps the screen saver out of the tests
        // that do not set it.
        setSetting<eDATA_BAKLIGHTOFF>(10);
        setSetting<eDATA_SCREENSAVERON>(0);
        setTaskMsgQId(TASK_IDLETIMER, m_queue);
        GpioSetLcdBacklight(6);
        // Begins the pause at m_now, so each test counts its minutes from zero.
        hear(PHONE_IN_USE);
    }
    ~IdleTimer() override {
        // Handles what is still queued and then reports use of the phone, which ends a screen
        // saver that a test has left on.
        takeMessages();
        hear(PHONE_IN_USE);
        setTaskMsgQId(TASK_IDLETIMER, 0);
        msgQDelete(m_queue);
        CViewManager::getInstance()->reset();
        for (int task = 0; (task = taskNameToId("tScreensaver")) > 0;)  // the task must not run during exit
            taskJoin(task, WAIT_FOREVER);
    }

    void hear(MessageKind<> kind) { timer.handle(kind, m_now); }
    // Moves the clock before the check. wait(0) repeats the check at the same time.
    void wait(int minutes) { timer.checkTimeouts(m_now += std::chrono::minutes(minutes)); }
    void takeMessages() {
        while (const auto message = TaskMessage::receive(m_queue, NO_WAIT))
            timer.handle(*message, m_now);
    }

    TemporaryRoot m_root;
    DisplayPicture display{MODELTYPE5341};
    CIdleTimer timer;

private:
    const int m_queue = msgQCreate(10);
    CIdleTimer::Clock::time_point m_now = CIdleTimer::Clock::now();
};

TEST_F(IdleTimer, DarkensTheDisplayOutsideCallsAndLightsItByTheNextKey) {
    hear(PHONE_BUSY);
    // An hour is far beyond the limit of 10 minutes, but a call keeps the light on. The count
    // starts at PHONE_IDLE, so the light goes off 10 minutes later, after 9 + 1.
    wait(60);
    EXPECT_EQ(lcdBacklight(), 6);
    hear(PHONE_IDLE);
    wait(9);
    EXPECT_EQ(lcdBacklight(), 6);
    wait(1);
    EXPECT_EQ(lcdBacklight(), 0);

    timer.keyPressed();  // the task does not run yet during startup
    EXPECT_EQ(lcdBacklight(), 6);
    EXPECT_FALSE(displayState.backlightOff);
    // The key has restarted the count although its message was not handled. Otherwise 11 minutes
    // would have passed and the display would be dark.
    wait(1);
    EXPECT_EQ(lcdBacklight(), 6);
}

TEST_F(IdleTimer, LetsOneKeySwitchTheLightOffAndOn) {
    timer.keyPressed();
    EXPECT_FALSE(timer.notbl_off);
    timer.switchLightOff();
    takeMessages();  // the message about the key arrives late, and must not switch the backlight on
    EXPECT_EQ(lcdBacklight(), 0);

    // notbl_off is true after a key that found the display dark, and false after one that found it
    // lit, as above.
    timer.keyPressed();
    EXPECT_EQ(lcdBacklight(), 6);
    EXPECT_TRUE(timer.notbl_off);

    for (const auto call : {PHONE_IN_USE, PHONE_BUSY}) {  // the call rings, or the server has initiated it
        timer.switchLightOff();
        hear(call);
        EXPECT_EQ(lcdBacklight(), 6);
    }
}

TEST_F(IdleTimer, LeavesTheDisplayDarkForAUserWhoWantsNoLight) {
    chosenBrightness.bind([] { return 0; });
    timer.switchLightOff();
    // The second key finds the same state as the first, so the result must not alternate.
    for (int key = 0; key < 2; ++key) {
        timer.keyPressed();
        EXPECT_EQ(lcdBacklight(), 0);
        EXPECT_TRUE(displayState.backlightOff);  // otherwise a soft key would offer to switch the backlight off
    }
    // The binding is global and would otherwise reach the next test.
    chosenBrightness.bind(nullptr);
}

TEST_F(IdleTimer, TellsASubscriberOnceForEachPause) {
    const int browser = msgQCreate(10);
    setSetting<eDATA_WMLIDLETIME>(5);
    timer.setTimeout(browser, eDATA_WMLIDLETIME);
    wait(9);
    EXPECT_EQ(msgQNumMsgs(browser), 0) << "nobody is logged in";
    userIsLoggedIn = true;
    // No time passes here: the 9 minutes already exceed the limit of 5, so logging in is enough
    // for the message.
    wait(0);
    EXPECT_EQ(msgQNumMsgs(browser), 1) << "the phone has waited for its server";
    hear(PHONE_IN_USE);
    // Nothing comes after 4 minutes, one message after the fifth and no further one after the
    // sixth. PHONE_IN_USE then begins a new pause, which earns another message.
    for (const int told : {2, 3}) {
        wait(4);
        EXPECT_EQ(msgQNumMsgs(browser), told - 1);
        wait(1);
        wait(1);
        EXPECT_EQ(msgQNumMsgs(browser), told);
        hear(PHONE_IN_USE);
    }
    userIsLoggedIn = false;
    msgQDelete(browser);
}

TEST_F(IdleTimer, ShowsTheScreenSaverUntilTheNextKey) {
    CViewManager& views = *CViewManager::getInstance();
    // Gives the display a screen to which it can return when the saver ends.
    views.getPanel(TASK_PHONE, 0, 0)->setTitle(u"Phone");
    views.setCurrentScrollPanel(TASK_PHONE, 0, 0);
    views.showScreen(TASK_PHONE);
    setSetting<eDATA_SCREENSAVERON>(3);
    wait(2);
    EXPECT_EQ(screenText(), "Phone\n");
    wait(1);
    EXPECT_EQ(screenText(), "");
    timer.keyPressed();
    takeMessages();
    EXPECT_EQ(screenText(), "Phone\n");
    // Brings the saver back without any time passing.
    timer.restart();
    takeMessages();
    EXPECT_EQ(screenText(), "");
}

}  // namespace
