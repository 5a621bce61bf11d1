/*
 * Checks who gets the focus and who may edit text, by the messages that the tasks receive. Most
 * tests send requests through PhoneTasks and read the answers with next or soFar, as words such as
 * "in", "out" and "lent". An application that is told "out" has to acknowledge before the next one
 * is told "in", unless the time runs out, whereas lending needs no answer. Some tests drive a
 * UiManager of their own, so that they can choose the time and the order of messages.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "application/uimgr/services/stationLock.h"
#include "application/uimgr/services/status/statusKeyMode.h"
#include "application/uimgr/services/uiMgr.h"
#include "application/uimgr/uiManager.h"
#include "core/messages/to/alert.h"
#include "manager/data/setting.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

TEST(Focus, GoesToAStatusScreenAndComesBack) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CONTACTS);

    requestFocusWithPriority(
        {.application = UIAPP_STATUSAPP, .priority = ScreenPriority::start, .keyMode = STATUS_KEYS_ALL});
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    EXPECT_EQ(CUIMgr::getInstance()->getFocusApp(), UIAPP_STATUSAPP);
    EXPECT_EQ(CUIMgr::getInstance()->getKeyMode(), 5);

    // The lender had not lost its claim, so it gets the focus back without a new request, once the
    // status screen has acknowledged.
    releaseFocus(UIAPP_STATUSAPP);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    releaseFocus(UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_PHONE), "in");  // the phone screen has the focus if no application wants it
}

// A pushed page and a notice can have the same priority.
TEST(Focus, StaysWithAStatusScreenAndAnApplicationOfItsRank) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CONTACTS);
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = ScreenPriority::urgent});
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    // At equal priority the one that reached it last wins. Lowering it again returns the focus to
    // the status screen, which was only lent out in the meantime.
    updateFocusPriority(UIAPP_CONTACTS, ScreenPriority::urgent);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "lent");
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    updateFocusPriority(UIAPP_CONTACTS, ScreenPriority::application);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
}

TEST(Focus, IsTakenFromAnApplicationThatNeverAnswers) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CONTACTS);

    // Nobody acknowledges in this test, so the new application gets "in" only when the wait has
    // run out. The keys tapped meanwhile are held back and follow in their order.
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "out");
    phone.tap(KEY_NavDown);  // meant for the application that gets the focus
    phone.tap(KEY_NavOk);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    for (const char* key : {"press down", "release down", "press ok", "release ok"})
        EXPECT_EQ(phone.next(TASK_CALLLOG), key);
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
}

// The test sets the time.
TEST(Focus, WaitsLessThanHalfASecondForAnAnswer) {
    PhoneTasks phone;
    UiManager manager;
    for (const int application : {UIAPP_CONTACTS, UIAPP_CALLLOG})
        manager.handle({FOCUS_REQUEST, {application, application}});
    // Taken after the requests, so 480 ms from here is no less than 480 ms after the loser was
    // told.
    const auto asked = UiManager::Clock::now();
    EXPECT_EQ(phone.soFar(TASK_CALLLOG), "");
    manager.runTimers(asked + std::chrono::milliseconds(480));
    EXPECT_EQ(phone.soFar(TASK_CALLLOG), "in");
}

TEST(Focus, DoesNotTakeALateAnswerForThatOfTheNextLoser) {
    PhoneTasks phone;
    UiManager manager;
    const auto request = [&](int application) { manager.handle({FOCUS_REQUEST, {application, application}}); };
    const auto acknowledge = [&](int application) { manager.handle({FOCUS_ACK, {application}}); };
    request(UIAPP_CONTACTS);
    request(UIAPP_CALLLOG);
    manager.runTimers(UiManager::Clock::now() + Focus::TIMEOUT);
    request(UIAPP_OPTIONS);
    // This answer belongs to the first change, which has already timed out. The manager is now
    // waiting for the call log, so the options must not get the focus yet.
    acknowledge(UIAPP_CONTACTS);
    EXPECT_EQ(phone.soFar(TASK_OPTIONS), "");
    acknowledge(UIAPP_CALLLOG);
    EXPECT_EQ(phone.soFar(TASK_OPTIONS), "in");
}

TEST(Focus, TellsALenderThatItDoesNotComeBack) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CONTACTS);
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = ScreenPriority::start});
    requestFocus(UIAPP_PHONE, UIAPP_PHONE);
    // The lender does not have the focus when the phone takes over, but it has to hear "out" so
    // that it stops expecting the focus back.
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "lent, out");
}

TEST(Focus, IsOnlyLentByThePhoneThatHasItForWantOfOthers) {
    PhoneTasks phone;
    // Nobody has the focus yet. The release makes the manager fall back on the phone, which is
    // told "in".
    releaseFocus(UIAPP_STATUSAPP);
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = ScreenPriority::power});
    EXPECT_EQ(phone.soFar(TASK_PHONE), "in, lent");
}

TEST(Focus, GoesToTheOptionsForTheMainMenu) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_WEB);
    updateFocusPriority(UIAPP_WEB, ScreenPriority::urgent);
    // The web application gives way at its own request, although it still has the urgent priority.
    // The main menu is shown by the task of the options.
    requestFocus(UIAPP_WEB, UIAPP_MAINMENU);  // "Exit" on a pushed page
    EXPECT_EQ(phone.next(TASK_WBMONITOR), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_OPTIONS), "in");
}

TEST(Focus, StaysWithTheOptionsWhileTheyRestore) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_OPTIONS);
    sendToTask(TASK_UIMGR, RESTORE_STARTED);
    // Has no effect during the restore; the same request succeeds below, after the end has been
    // announced.
    requestFocus(UIAPP_WEB, UIAPP_WEB);
    EXPECT_EQ(phone.soFar(TASK_OPTIONS), "");
    sendToTask(TASK_UIMGR, RESTORE_ENDED);
    requestFocus(UIAPP_WEB, UIAPP_WEB);
    EXPECT_EQ(phone.soFar(TASK_OPTIONS), "out");
}

TEST(Focus, GoesToACallAlsoWhileTheOptionsRestore) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_OPTIONS);
    sendToTask(TASK_UIMGR, RESTORE_STARTED);
    // The phone is the exception to the rule that holds the focus during a restore.
    requestFocus(UIAPP_PHONE, UIAPP_PHONE);
    EXPECT_EQ(phone.soFar(TASK_OPTIONS), "out");
}

TEST(Focus, LeavesTheUsersApplicationsWhenTheStationIsLocked) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_WEB);
    // Even the urgent priority must not keep a user's page in front of a locked station.
    updateFocusPriority(UIAPP_WEB, ScreenPriority::urgent);
    lockStation(true);
    EXPECT_EQ(phone.next(TASK_WBMONITOR), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.soFar(TASK_PHONE), phone.named(STATION_LOCKED) + ", in");

    const LockedStation locked;
    // The phone keeps the focus and hears nothing, so these requests are dropped while the station
    // is locked.
    for (const int application : {UIAPP_CONTACTS, UIAPP_CALLLOG, UIAPP_OPTIONS, UIAPP_MAINMENU, UIAPP_WEB})
        requestFocus(UIAPP_PHONE, application);
    EXPECT_EQ(phone.soFar(TASK_PHONE), "");
    lockStation(false);
}

// Only the manager of PhoneTasks gets the message. The test's own manager behaves as if its queue had been full.
TEST(Focus, FollowsTheStationLockWithoutItsMessage) {
    PhoneTasks phone;
    UiManager manager;
    lockStation(true);
    EXPECT_EQ(phone.soFar(TASK_PHONE), phone.named(STATION_LOCKED) + ", in");
    // The first notice came from the manager in PhoneTasks. This manager has to find the lock by
    // itself when its timers run, and then tells the phone a second time.
    manager.runTimers(UiManager::Clock::now() + std::chrono::seconds(1));
    EXPECT_EQ(phone.next(TASK_PHONE), phone.named(STATION_LOCKED));
    lockStation(false);
}

TEST(Focus, StaysWithTheBetterPriority) {
    PhoneTasks phone;
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = ScreenPriority::start});
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    CUIMgr::getInstance()->setCraftAccess(false);
    // Contacts ranks below the status screen and gets nothing now. The request is remembered,
    // though, and takes effect when the status screen lets go.
    requestFocus(UIAPP_PHONE, UIAPP_CONTACTS);
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "");
    EXPECT_FALSE(CUIMgr::getInstance()->craftAccess);

    releaseFocus(UIAPP_STATUSAPP);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    requestFocus(UIAPP_CONTACTS, UIAPP_BLUETOOTH);  // not part of this phone
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
}

TEST(TextMode, BelongsToOneEditorAtATime) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CONTACTS);
    // Refused because the call log does not have the focus.
    requestTextMode(UIAPP_CALLLOG, true);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "editor refused");
    requestTextMode(UIAPP_CONTACTS, true);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "editor granted");
    phone.tap(KEY_NUM_5);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "press 5");
    EXPECT_EQ(phone.next(TASK_ADDRBK), "release 5");

    sendToTask(TASK_UIMGR, TEXT_MODE_END);  // a call has become active
    EXPECT_EQ(phone.next(TASK_ADDRBK), "editor off");
    acknowledgeTextMode();
    phone.tap(KEY_NUM_5);  // the user keeps typing, which must not dial
    EXPECT_EQ(phone.next(TASK_ALERT), phone.named(ALERT_ERROR_TONE));
    // The speaker key ends the time in which digits are blocked, so the 6 after it reaches the
    // phone again.
    phone.tap(KEY_Speaker);
    phone.tap(KEY_NUM_6);
    EXPECT_EQ(phone.next(TASK_PHONE), "press 6");

    requestTextMode(UIAPP_CONTACTS, true);
    // Forgets the last key press, as if the user had paused before the call became active. Digits
    // must be caught in that case too.
    causingKeyPress = {};
    sendToTask(TASK_UIMGR, TEXT_MODE_END);
    for (const int key : {KEY_NUM_5, KEY_Pound}) {  // the first keys after a pause
        phone.tap(key);
        EXPECT_EQ(phone.next(TASK_ALERT), phone.named(ALERT_ERROR_TONE));
    }
}

TEST(TextMode, EndsWithTheScreenAndWithAnAnsweredCall) {
    PhoneTasks phone;
    setSetting<eDATA_PHNSCRONALERT>(0);  // otherwise the call would get the focus on its first ring
    phone.bringToFront(UIAPP_CONTACTS);
    requestTextMode(UIAPP_CONTACTS, true);
    // Going off hook alone does not end text mode; the editor just gets the message.
    sendToTask(TASK_UIMGR, WENT_OFF_HOOK);
    const std::string offHook = phone.named(WENT_OFF_HOOK);
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "editor granted, " + offHook);
    {
        const RingingCall ringing;
        // Ringing together with a fresh key press marks the next off-hook as an answer by the
        // user, and this one does switch the editor off.
        recordKeyPress();  // the user answers the call
        sendToTask(TASK_UIMGR, WENT_OFF_HOOK);
        EXPECT_EQ(phone.soFar(TASK_ADDRBK), offHook + ", editor off");
    }
    requestTextMode(UIAPP_CONTACTS, true);
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    // The editor is switched off before the application loses the focus.
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "editor granted, editor off, out");
    phone.acknowledge();
    // Text mode ended with the screen here and not with a call, so the digit goes to the phone
    // instead of causing an error tone.
    phone.stroke(KEY_NUM_5);
    EXPECT_EQ(phone.soFar(TASK_PHONE), "stroke 5");
}

}  // namespace
