#include <gtest/gtest.h>

#include "application/browser/browserQueries.h"
#include "application/uimgr/hiddenSequence.h"
#include "application/uimgr/services/status/statusKeyMode.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/to/alert.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/craft.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/dataMgr.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

struct StillStarting {
    StillStarting() { bootScreenPage = BOOT_PAGE_PASSWORD; }
    ~StillStarting() { bootScreenPage = BOOT_PAGE_NONE; }
};

TEST(Keys, GoWhereTheyBelong) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    const struct {
        int key;
        int task;
    } cases[] = {
        {KEY_NavUp, TASK_CALLLOG}, {KEY_Sk1, TASK_CALLLOG}, {KEY_La3, TASK_CALLLOG},
        {KEY_NUM_7, TASK_PHONE},   {KEY_Pound, TASK_PHONE}, {KEY_Msg, TASK_PHONE},
    };
    for (const auto& [key, task] : cases) {
        phone.tap(key);
        EXPECT_EQ(phone.next(task), "press " + phone.keyName(key));
        EXPECT_EQ(phone.next(task), "release " + phone.keyName(key));
    }
}

TEST(Keys, ReleaseWhereTheyWerePressed) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    phone.move(KEY_NavUp, true);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "press up");
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    phone.move(KEY_NavUp, false);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "release up");
}

TEST(Keys, AreTheUsersAlsoWhenASlowApplicationLetsThemWait) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    constexpr int MORE_THAN_IT_TAKES = 30;
    for (int i = 0; i < MORE_THAN_IT_TAKES; i++)
        sendToTask(TASK_UIMGR, KEY_PRESSED, {KEY_NavUp});
    waitForQueuedMessages(TASK_UIMGR);
    for (int i = 0; i < MORE_THAN_IT_TAKES; i++) {
        EXPECT_EQ(phone.next(TASK_CALLLOG), "press up");
        EXPECT_TRUE(causingKeyPress.isRecent()) << "or the soft keys that it brings would have to be read first";
    }
}

TEST(Keys, OfTheMenuAndThePhoneBringTheirScreens) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_PHONE);
    phone.tap(KEY_A_MENU);
    EXPECT_EQ(phone.next(TASK_PHONE), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_OPTIONS), "in");
    phone.tap(KEY_Phone);
    EXPECT_EQ(phone.next(TASK_OPTIONS), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_PHONE), "press phone");
    EXPECT_EQ(phone.next(TASK_PHONE), "in");
}

TEST(Keys, GoToTheListThatWasOpenedJustBefore) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_PHONE);
    phone.stroke(KEY_CallLog);
    phone.stroke(KEY_Sk1);  // calls the selected entry; on the phone screen it would redial
    EXPECT_EQ(phone.next(TASK_CALLLOG), "stroke history");
    EXPECT_EQ(phone.next(TASK_PHONE), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    EXPECT_EQ(phone.next(TASK_CALLLOG), "stroke sk1");
}

TEST(Keys, OfAStatusScreenFollowItsKeyMode) {
    PhoneTasks phone;
    const struct {
        FocusClaim screen;
        int key;
        int task;  // 0 if no task gets the key
    } cases[] = {
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_NONE}, KEY_Sk1, 0},
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_STAR}, KEY_Star, TASK_STATUSAPP},
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_POUND}, KEY_NUM_1, 0},
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_POUND_AND_SOFT}, KEY_Sk4, TASK_STATUSAPP},
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_ALL}, KEY_NUM_1, TASK_STATUSAPP},
        {{.priority = ScreenPriority::start, .keyMode = STATUS_KEYS_ALL}, KEY_Handset, TASK_STATUSAPP},
        {{.priority = ScreenPriority::notice, .keyMode = STATUS_KEYS_ALL}, KEY_NUM_1, TASK_PHONE},
        {{.priority = ScreenPriority::urgent, .keyMode = STATUS_KEYS_ALL, .dialOut = true}, KEY_NUM_1, TASK_PHONE},
        {{.priority = ScreenPriority::power, .keyMode = STATUS_KEYS_ALL, .acceptsDialKeys = true},
         KEY_NUM_1,
         TASK_STATUSAPP},
        {{.priority = ScreenPriority::urgent, .keyMode = STATUS_KEYS_ALL, .dialOut = true, .acceptsDialKeys = true},
         KEY_NUM_1,
         TASK_STATUSAPP},
    };
    for (auto [screen, key, task] : cases) {
        SCOPED_TRACE(phone.keyName(key) + " in mode " + std::to_string(screen.keyMode));
        screen.application = UIAPP_STATUSAPP;
        recordKeyPress();
        requestFocusWithPriority(screen);
        const std::string focus = phone.soFar(TASK_STATUSAPP);
        EXPECT_TRUE(focus.empty() || focus == "in") << focus;
        phone.tap(key);
        if (task == 0)
            continue;
        EXPECT_EQ(phone.next(task), "press " + phone.keyName(key));
        EXPECT_EQ(phone.next(task), "release " + phone.keyName(key));
    }
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "");  // a key that no task gets is not sent here either
    EXPECT_EQ(phone.soFar(TASK_PHONE), "");
}

TEST(Keys, OfTheDialPadBelongToTheCallOnceTheHandsetIsLifted) {
    PhoneTasks phone;
    requestFocusWithPriority({.application = UIAPP_STATUSAPP,
                              .priority = ScreenPriority::webPassword,
                              .keyMode = STATUS_KEYS_ALL,
                              .dialOut = true,
                              .acceptsDialKeys = true});
    phone.stroke(KEY_NUM_1);
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "in, stroke 1");
    phone.stroke(KEY_Handset);
    sendToTask(TASK_UIMGR, WENT_OFF_HOOK);
    phone.stroke(KEY_NUM_1);
    EXPECT_EQ(phone.next(TASK_PHONE), "stroke 1");
}

TEST(Keys, OfTheHandsetReachTheCallsToo) {
    PhoneTasks phone;
    phone.move(KEY_Handset, false);  // the handset was off the hook when the phone started
    phone.tap(KEY_Handset);
    phone.tap(KEY_Speaker);
    for (const auto kind : {HANDSET_REPLACED, HANDSET_LIFTED, HANDSET_REPLACED, SPEAKER_BUTTON})
        EXPECT_EQ(phone.next(TASK_AUDIO), phone.named(kind));
    phone.tap(KEY_Mute);
    EXPECT_EQ(phone.next(TASK_AUDIO), phone.named(MUTE_BUTTON));
}

// Two hundred keys in a second may come from a test or a fast user. A thousand mean a faulty keypad.
TEST(Keys, ArriveWholeAndInOrderUntilThereAreTooMany) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    const auto start = std::chrono::steady_clock::now();
    constexpr int GUARD = 200;
    for (int i = 0; i < GUARD; ++i)
        phone.tap(KEY_La1 + i % 8);
    for (int i = 0; i < 40; ++i)
        phone.tap(KEY_NavOk);
    phone.tap(KEY_Handset);  // the handset is never ignored
    ASSERT_EQ(phone.next(TASK_AUDIO), phone.named(HANDSET_LIFTED));
    const auto drained = (std::chrono::steady_clock::now() - start) / std::chrono::milliseconds(125) + 1;

    // The application has not read any keys yet, but other tasks can still send to it.
    EXPECT_LT(msgQNumMsgs(getTaskMsgQId(TASK_CALLLOG)), 25);
    for (int i = 0; i < GUARD; ++i) {
        ASSERT_EQ(phone.next(TASK_CALLLOG), "press " + phone.keyName(KEY_La1 + i % 8)) << i;
        ASSERT_EQ(phone.next(TASK_CALLLOG), "release " + phone.keyName(KEY_La1 + i % 8)) << i;
    }
    phone.stroke(KEY_Sk1);
    int passed = 0;
    for (std::string key; (key = phone.next(TASK_CALLLOG)) != "stroke sk1"; ++passed) {
        ASSERT_EQ(key, "press ok");
        ASSERT_EQ(phone.next(TASK_CALLLOG), "release ok");
    }
    EXPECT_LE(passed, drained);
}

TEST(Keys, ForATaskThatHangsKeepNobodyElseWaiting) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    constexpr int MANY = 1000;
    for (int i = 0; i < 2 * MANY; ++i)
        sendToTask(TASK_UIMGR, i % 2 == 0 ? KEY_PRESSED : KEY_RELEASED, {KEY_NavUp}, {.deadline = WAIT_FOREVER});
    phone.tap(KEY_NUM_5);
    EXPECT_EQ(phone.next(TASK_PHONE), "press 5");

    requestFocus(UIAPP_PHONE, UIAPP_PHONE);
    int kept = 0;
    for (std::string next; (next = phone.next(TASK_CALLLOG)) != "out"; ++kept) {
        ASSERT_EQ(next, "press up");
        ASSERT_EQ(phone.next(TASK_CALLLOG), "release up");
    }
    EXPECT_LT(kept, MANY / 2);
}

TEST(Keys, ThatNoPhoneHasAreDropped) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_CALLLOG);
    for (const int code : {-1, 0, 0x10C, 0x208, 0x300, 0x507, 0x604, 0x10600}) {
        phone.stroke(code);
        sendToTask(TASK_UIMGR, TOUCH_PRESSED, {code});
    }
    sendToTask(TASK_UIMGR, TOUCH_PRESSED, {TOUCH_Back});
    EXPECT_EQ(phone.soFar(TASK_CALLLOG), phone.named(TOUCH_PRESSED));
    EXPECT_EQ(phone.soFar(TASK_PHONE), "");
}

TEST(Keys, OfTheDialPadGoToAPageThatAsksForThem) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_WEB);
    pageAcceptsDialKeysOffHook = true;
    phone.stroke(KEY_NUM_1);
    EXPECT_EQ(phone.soFar(TASK_WBMONITOR), "stroke 1");
    pageAcceptsDialKeysOffHook = false;
    EXPECT_EQ(phone.soFar(TASK_PHONE), "");
}

TEST(Keys, ChangeTheVolumeOfTheCallOrElseThatOfTheRing) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_PHONE);
    int ringVolume = alerterGetRingVolume();
    audioStatus.transducer = Transducer::handset;
    phone.stroke(KEY_VolDn);
    EXPECT_EQ(phone.soFar(TASK_AUDIO), phone.named(VOLUME_DOWN_BUTTON));
    for (const Transducer waiting : {Transducer::none, Transducer::headset}) {
        audioStatus.transducer = waiting;
        phone.stroke(KEY_VolUp);
        EXPECT_EQ(phone.soFar(TASK_AUDIO), "");
        EXPECT_EQ(alerterGetRingVolume(), ++ringVolume);
    }
    audioStatus.transducer = Transducer::none;
}

TEST(Keys, OfTheApplicationsOnlyClickWhileTheStationIsLocked) {
    PhoneTasks phone;
    const LockedStation locked;
    for (const int key : {KEY_A_MENU, KEY_Contacts}) {
        phone.stroke(key);
        EXPECT_EQ(phone.soFar(TASK_ALERT), phone.named(ALERT_CLICK));
        EXPECT_EQ(phone.soFar(TASK_OPTIONS) + phone.soFar(TASK_ADDRBK), "");
    }
}

TEST(Keys, GoToTheStatusScreensDuringTheStartExceptTheDialPad) {
    PhoneTasks phone;
    phone.bringToFront(UIAPP_WEB);
    const StillStarting stillStarting;
    phone.stroke(KEY_Sk2);
    phone.stroke(KEY_NUM_1);
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "stroke sk2");
    EXPECT_EQ(phone.soFar(TASK_WBMONITOR), "stroke 1");
    for (const int other : {TASK_PHONE, TASK_ADDRBK, TASK_OPTIONS})
        EXPECT_EQ(phone.soFar(other), "");
}

TEST(Keys, OpenTheCraftMenuByTheRightCodeOnly) {
    PhoneTasks phone;
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_str(eDATA_NVPROCPSWD, "86049", SET_BY_APP);
    settings.setValue_str(eDATA_VPNCODE, "", SET_BY_SETTINGS_FILE);
    requestFocus(UIAPP_PHONE, UIAPP_PHONE);
    EXPECT_EQ(phone.next(TASK_PHONE), "in");
    const auto type = [&](std::initializer_list<int> keys) {
        for (const int key : keys)
            phone.tap(key);
    };
    type({KEY_Mute, KEY_Pound});  // an empty code opens nothing
    type({KEY_Mute, KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_Pound});
    type({KEY_Mute, KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_NUM_4, KEY_NUM_9, KEY_NUM_1, KEY_NUM_2, KEY_NUM_3, KEY_NUM_4,
          KEY_Pound});
    type({KEY_NavOk});
    EXPECT_EQ(phone.next(TASK_PHONE), "press ok");  // no digit was dialled
    EXPECT_EQ(phone.soFar(TASK_CRAFT), "");
    type({KEY_Mute, KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_NUM_4, KEY_NUM_9, KEY_Pound});
    EXPECT_EQ(phone.next(TASK_CRAFT), phone.named(CHOOSE_WHOLE_CRAFT_MENU));
    EXPECT_EQ(phone.next(TASK_CRAFT), "in");
    EXPECT_FALSE(CUIMgr::getInstance()->hookBelongsToCalls);

    const StillStarting stillStarting;
    type({KEY_NavDown});
    EXPECT_EQ(phone.next(TASK_CRAFT), "press down");
}

TEST(HiddenSequence, EndsWithTimeOtherKeysAndCraftAccess) {
    using std::chrono::seconds;
    const auto start = HiddenSequence::Clock::now();
    CUIMgr::getInstance()->setCraftAccess(true);
    HiddenSequence sequence;
    sequence.start(start);
    EXPECT_TRUE(sequence.handle(KEY_NUM_1, start + seconds(5)));
    EXPECT_TRUE(sequence.handle(KEY_NUM_1, start + seconds(10)));
    EXPECT_FALSE(sequence.handle(KEY_NUM_1, start + seconds(16)));

    sequence.start(start);
    EXPECT_FALSE(sequence.handle(KEY_Star, start));
    EXPECT_FALSE(sequence.handle(KEY_NUM_1, start));

    sequence.start(start);
    CUIMgr::getInstance()->setCraftAccess(false);  // requires a password
    EXPECT_FALSE(sequence.handle(KEY_NUM_1, start));
}

}  // namespace
