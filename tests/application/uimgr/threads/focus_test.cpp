#include <gtest/gtest.h>

#include <chrono>

#include "application/uimgr/services/CUIMgr.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

using std::chrono::steady_clock;

TEST(Focus, GoesToAStatusScreenAndComesBack) {
    PhoneTasks phone;
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = 1100, .keyMode = 5});
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    EXPECT_EQ(CUIMgr::getInstance()->getFocusApp(), UIAPP_STATUSAPP);
    EXPECT_EQ(CUIMgr::getInstance()->getKeyMode(), 5);

    releaseFocus(UIAPP_STATUSAPP);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    releaseFocus(UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_PHONE), "in");  // whoever else may want it, the phone has a screen
}

// A pushed page and a notice may rank alike.
TEST(Focus, StaysWithAStatusScreenAndAnApplicationOfItsRank) {
    PhoneTasks phone;
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = 900});
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    updateFocusPriority(UIAPP_CONTACTS, 900);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "lent");
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    updateFocusPriority(UIAPP_CONTACTS, 1700);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "lent");
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
}

TEST(Focus, IsTakenFromAnApplicationThatNeverAnswers) {
    PhoneTasks phone;
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    const auto start = steady_clock::now();
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "out");
    phone.tap(KEY_NavDown);  // meant for the one that comes
    phone.tap(KEY_NavOk);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    EXPECT_LT(steady_clock::now() - start, std::chrono::milliseconds(700));
    for (const char* key : {"press down", "release down", "press ok", "release ok"})
        EXPECT_EQ(phone.next(TASK_CALLLOG), key);
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
}

TEST(Focus, StaysWithTheBetterPriority) {
    PhoneTasks phone;
    requestFocusWithPriority({.application = UIAPP_STATUSAPP, .priority = 1100});
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "in");
    CUIMgr::getInstance()->setCraftAccess(false);
    requestFocus(UIAPP_PHONE, UIAPP_CONTACTS);
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "");
    EXPECT_FALSE(CUIMgr::getInstance()->craftAccess);

    releaseFocus(UIAPP_STATUSAPP);
    EXPECT_EQ(phone.next(TASK_STATUSAPP), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");

    requestFocus(UIAPP_CONTACTS, UIAPP_WEB);  // not part of this phone
    EXPECT_EQ(phone.soFar(TASK_ADDRBK), "");
}

TEST(TextMode, BelongsToOneEditorAtATime) {
    PhoneTasks phone;
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    requestTextMode(UIAPP_CALLLOG, true);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "editor refused");
    requestTextMode(UIAPP_CONTACTS, true);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "editor granted");
    phone.tap(KEY_NUM_5);
    EXPECT_EQ(phone.next(TASK_ADDRBK), "press 5");
    EXPECT_EQ(phone.next(TASK_ADDRBK), "release 5");

    sendToTask(TASK_UIMGR, mtTEXTMODE, stTMEND);  // a call has become active
    EXPECT_EQ(phone.next(TASK_ADDRBK), "editor off");
    acknowledgeTextMode(phone.last());
    phone.tap(KEY_NUM_5);
    EXPECT_EQ(phone.next(TASK_PHONE), "press 5");
}

}  // namespace
