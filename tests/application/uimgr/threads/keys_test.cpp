#include <gtest/gtest.h>

#include "application/uimgr/keyScan.h"
#include "application/uimgr/services/CUIMgr.h"
#include "manager/data/CDataMgr.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

TEST(Keys, GoWhereTheyBelong) {
    PhoneTasks phone;
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    const struct {
        int key;
        int task;
    } cases[] = {
        {KEY_NavUp, TASK_CALLLOG}, {KEY_Sk1, TASK_CALLLOG}, {KEY_La3, TASK_CALLLOG},     {KEY_NUM_7, TASK_PHONE},
        {KEY_Pound, TASK_PHONE},   {KEY_Msg, TASK_PHONE},   {KEY_Contacts, TASK_ADDRBK}, {KEY_CallLog, TASK_CALLLOG},
    };
    for (const auto& [key, task] : cases) {
        phone.tap(key);
        EXPECT_EQ(phone.next(task), "press " + phone.keyName(key));
        EXPECT_EQ(phone.next(task), "release " + phone.keyName(key));
    }
}

TEST(Keys, ReleaseWhereTheyWerePressed) {
    PhoneTasks phone;
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    phone.move(KEY_NavUp, true);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "press up");
    requestFocus(UIAPP_CONTACTS, UIAPP_CONTACTS);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "out");
    phone.acknowledge();
    EXPECT_EQ(phone.next(TASK_ADDRBK), "in");
    phone.move(KEY_NavUp, false);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "release up");
}

TEST(Keys, OfTheMenuAndThePhoneBringTheirScreens) {
    PhoneTasks phone;
    requestFocus(UIAPP_PHONE, UIAPP_PHONE);
    EXPECT_EQ(phone.next(TASK_PHONE), "in");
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

TEST(Keys, OfAStatusScreenFollowItsKeyMode) {
    PhoneTasks phone;
    const struct {
        FocusClaim screen;
        int key;
        int task;  // 0: nobody gets it
    } cases[] = {
        {{.priority = 1100, .keyMode = 1}, KEY_Sk1, 0},
        {{.priority = 1100, .keyMode = 2}, KEY_Star, TASK_STATUSAPP},
        {{.priority = 1100, .keyMode = 3}, KEY_NUM_1, 0},
        {{.priority = 1100, .keyMode = 7}, KEY_Sk4, TASK_STATUSAPP},
        {{.priority = 1100, .keyMode = 5}, KEY_NUM_1, TASK_STATUSAPP},
        {{.priority = 1100, .keyMode = 5}, KEY_Handset, TASK_STATUSAPP},
        {{.priority = 1550, .keyMode = 5}, KEY_NUM_1, TASK_PHONE},
        {{.priority = 900, .keyMode = 5, .dialOut = true}, KEY_NUM_1, TASK_PHONE},
        {{.priority = 900, .keyMode = 5, .dialOut = true, .takesDialKeys = true}, KEY_NUM_1, TASK_STATUSAPP},
    };
    for (auto [screen, key, task] : cases) {
        SCOPED_TRACE(phone.keyName(key) + " in mode " + std::to_string(screen.keyMode));
        screen.application = UIAPP_STATUSAPP;
        requestFocusWithPriority(screen);
        const std::string focus = phone.soFar(TASK_STATUSAPP);
        EXPECT_TRUE(focus.empty() || focus == "in") << focus;
        phone.tap(key);
        if (task == 0)
            continue;
        EXPECT_EQ(phone.next(task), "press " + phone.keyName(key));
        EXPECT_EQ(phone.next(task), "release " + phone.keyName(key));
    }
    EXPECT_EQ(phone.soFar(TASK_STATUSAPP), "");  // nothing that was for nobody
    EXPECT_EQ(phone.soFar(TASK_PHONE), "");
}

TEST(Keys, OfTheHandsetReachTheCallsToo) {
    PhoneTasks phone;
    phone.move(KEY_Handset, false);  // was off the hook when the phone started
    phone.tap(KEY_Handset);
    phone.tap(KEY_Speaker);
    for (const int subType : {stHANDONHK, stHANDOFFHK, stHANDONHK, stSPKRBTN})
        EXPECT_EQ(phone.next(TASK_AUDIO), std::to_string(mtSWHOOK) + "/" + std::to_string(subType));
    phone.tap(KEY_Mute);
    EXPECT_EQ(phone.next(TASK_AUDIO), std::to_string(mtAUDIOKEY) + "/" + std::to_string(stMUTE));
}

// Two hundred keys in a second are a person with quick fingers or a test; a thousand are a fault of the device.
TEST(Keys, ArriveWholeAndInOrderUntilThereAreTooMany) {
    PhoneTasks phone;
    requestFocus(UIAPP_CALLLOG, UIAPP_CALLLOG);
    EXPECT_EQ(phone.next(TASK_CALLLOG), "in");
    constexpr int GUARD = 200;
    for (int i = 0; i < GUARD; ++i)
        phone.tap(KEY_La1 + i % 8);
    for (int i = 0; i < GUARD; ++i) {
        ASSERT_EQ(phone.next(TASK_CALLLOG), "press " + phone.keyName(KEY_La1 + i % 8)) << i;
        ASSERT_EQ(phone.next(TASK_CALLLOG), "release " + phone.keyName(KEY_La1 + i % 8)) << i;
    }
    for (int i = 0; i < 50; ++i)
        phone.tap(KEY_NavOk);
    phone.tap(KEY_Handset);  // never ignored, and the last one
    EXPECT_EQ(phone.next(TASK_AUDIO), std::to_string(mtSWHOOK) + "/" + std::to_string(stHANDOFFHK));
    int presses = 0, releases = 0;
    for (std::string key; !(key = phone.next(TASK_CALLLOG, sysClkRateGet() / 5)).empty();)
        ++(key == "press ok" ? presses : releases);
    EXPECT_EQ(presses, releases);
    EXPECT_LT(presses, 30);  // what has drained since the burst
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
    type({KEY_NavOk});
    EXPECT_EQ(phone.next(TASK_PHONE), "press ok");  // and no digit was dialled
    EXPECT_EQ(phone.soFar(TASK_CRAFT), "");
    type({KEY_Mute, KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_NUM_4, KEY_NUM_9, KEY_Pound});
    EXPECT_EQ(phone.next(TASK_CRAFT), std::to_string(mtCRAFTLOCAL) + "/0");
    EXPECT_EQ(phone.next(TASK_CRAFT), "in");
    EXPECT_FALSE(CUIMgr::getInstance()->hookBelongsToCalls);
}

}  // namespace
