#include "manager/config/screens/bootScreen.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "application/uimgr/services/status/statusApp.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/config/screens/restartScreen.h"
#include "manager/data/dataMgr.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/displayPicture.h"

namespace {

// Runs the status screen service without its task. If DISPLAY_PICTURES=directory is set in the environment, pictures
// are saved there.
class BootScreen : public testing::TestWithParam<int> {
protected:
    BootScreen() {
        for (const int task : {TASK_STATUSAPP, TASK_CRAFT, TASK_UIMGR})
            setTaskMsgQId(task, msgQCreate(40));
        service.onFocusChanged({.gained = 1});
        bootStatusScreen->setSKs({});
        bootScreenSetStarHandler();
        showBootTexts(TEXT_STARTING, TEXT_STAR_TO_PROGRAM);
    }
    ~BootScreen() override {
        for (const int task : {TASK_STATUSAPP, TASK_CRAFT, TASK_UIMGR}) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
        craftActiveFlag = false;
        bootStatusScreenRemoved = false;
        CViewManager::getInstance()->reset();
    }

    void press(std::initializer_list<int> keys) {
        for (const int key : keys) {
            takePosts();
            service.handleKey(key);
        }
        takePosts();
    }
    void takePosts() {
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), NO_WAIT))
            service.handle(*message);
    }
    int opened() {
        const auto message = TaskMessage::receive(getTaskMsgQId(TASK_CRAFT), NO_WAIT);
        return message ? message->header().nType : 0;
    }
    QImage look(const std::string& name) {
        takePosts();
        if (const char* directory = std::getenv("DISPLAY_PICTURES"))
            display.save(std::string(directory) + "/" + name + "-" + std::to_string(GetParam()) + ".png");
        return display.paint().copy();
    }

    DisplayPicture display{GetParam()};
    CStatusApp service;
};
INSTANTIATE_TEST_SUITE_P(Displays, BootScreen, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

TEST_P(BootScreen, StarAndTheCodeOpenTheCraftMenu) {
    const QImage start = look("boot-start");
    press({KEY_Star, KEY_NUM_8, KEY_NUM_6, KEY_NUM_0});
    EXPECT_TRUE(craftActiveFlag);
    const QImage typed = look("boot-code");
    EXPECT_NE(typed, start);

    showBootTexts(u"DHCP: 7 secs", NO_TEXT_ID);
    EXPECT_EQ(look("boot-code"), typed) << "who types a code is not disturbed";

    press({KEY_Pound});
    EXPECT_EQ(opened(), 0) << "half a code";
    press({KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_NUM_4, KEY_NUM_9, KEY_Pound});
    EXPECT_EQ(opened(), mtCRAFTLOCAL);
    EXPECT_TRUE(craftActiveFlag) << "start-up waits until the menu restarts the phone";
}

TEST_P(BootScreen, StartGoesOnWhenTheUserGivesUp) {
    press({KEY_Star, KEY_NUM_1});
    press({KEY_Sk4});
    EXPECT_FALSE(craftActiveFlag);
    showBootTexts(u"DHCP: 7 secs", TEXT_STAR_TO_PROGRAM);
    look("boot-dhcp");
}

TEST_P(BootScreen, StartGoesOnWhenTheUserHasWalkedAway) {
    press({KEY_Star, KEY_NUM_1});
    waitForCraftEntry(0);
    EXPECT_FALSE(craftActiveFlag);
    press({KEY_NUM_8, KEY_NUM_6, KEY_NUM_0, KEY_NUM_4, KEY_NUM_9, KEY_Pound});
    EXPECT_EQ(opened(), 0) << "the code is no longer asked for";
}

TEST_P(BootScreen, TellsOfSoftKeysWithoutALabelToo) {
    std::vector<int> pressed;
    bootStatusScreen->setSKs(1, SK_WAKE_UP);
    bootStatusScreen->setKeyMode(STATUS_KEYS_ALL);
    bootStatusScreen->setKeyHandler([&](int, int id) { pressed.push_back(id); });
    showBootStatusScreen();
    press({KEY_Sk1, KEY_Sk2, KEY_Sk3});
    EXPECT_EQ(pressed, (std::vector{0, 1, 2}));
}

TEST_P(BootScreen, ALongTextGoesOnOnTheSecondLine) {
    showStatusTextWrapped("HTTPS: 192.168.100.200 53xxupgrade.txt/and/a/longer/path");
    look("boot-wrapped");
    const std::u16string first = labelOf(bootStatusScreen->getLine(0)).text;
    const std::u16string second = labelOf(bootStatusScreen->getLine(1)).text;
    EXPECT_EQ(first + second, u"HTTPS: 192.168.100.200 53xxupgrade.txt/and/a/longer/path");
    EXPECT_FALSE(second.empty());
}

TEST_P(BootScreen, TheRestartScreenComesBeforeIt) {
    const QImage start = look("boot-start");
    postRestartScreen();
    const QImage restart = look("boot-restart");
    EXPECT_NE(restart, start);
    showBootTexts(u"DHCP: 7 secs", NO_TEXT_ID);
    EXPECT_EQ(look("boot-restart"), restart);
}

TEST_P(BootScreen, StaysInFrontOfTheRegistrationForWhoeverHasBorrowedIt) {
    const auto discovery = std::make_shared<CStatusAppScreen>();
    discovery->setLine(0, u"Discover 10.0.0.1");
    displayStatusAppScreenMsg(discovery, ScreenPriority::registration);
    removeBootStatusScreen();
    const QImage registration = look("boot-removed");

    borrowBootStatusScreen();
    showBootTexts(TEXT_VPN_AUTHENTICATION_FAILED, NO_TEXT_ID);
    const QImage borrowed = look("boot-borrowed");
    EXPECT_NE(borrowed, registration);
    displayStatusAppScreenMsg(discovery, ScreenPriority::registration);
    removeBootStatusScreen();
    EXPECT_EQ(look("boot-borrowed"), borrowed);

    returnBootStatusScreen();
    EXPECT_EQ(look("boot-returned"), registration);
}

}  // namespace
