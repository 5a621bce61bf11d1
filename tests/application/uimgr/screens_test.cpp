// Tests the keypad, the UI manager, status screens and the display together, with two applications that show a title
// each.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/status/statusAppTask.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/keyPress.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/alert.h"
#include "manager/data/setting.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"
#include "tests/application/uimgr/phoneTasks.h"
#include "tests/application/uimgr/screenText.h"
#include "tests/support/displayPicture.h"
#include "tests/support/soon.h"

namespace {

// A small application with its own task. `ownKey` opens it. It shows the name of the last other key that it received.
int application(int id, int ownKey, int title) {
    const int task = taskOfApplication(id);
    CViewManager& views = *CViewManager::getInstance();
    // The panel gets its title and becomes the current one of its task before the loop starts, so
    // the first focus message finds it ready to show.
    CScrollPanel& panel = *views.getPanel(task, 0, 0);
    panel.setTitleMLS(title);
    views.setCurrentScrollPanel(task, 0, 0);
    // Waits without a limit, so a quiet phone does not end the task. ~Screens ends it with
    // taskDelete.
    while (const auto received = TaskMessage::receive(getTaskMsgQId(task), WAIT_FOREVER)) {
        const TaskMessage& message = *received;
        // A message of another kind yields the code of a default KeyMsg, so the key means
        // something only after the check for KEY_PRESSED below.
        const int key = message.get(KEY_PRESSED).value_or(KeyMsg()).keyCode;
        if (const auto focus = message.get(FOCUS_SET)) {
            if (focus->gained)
                views.showScreen(task);
            // Losing the focus is acknowledged as well as gaining it. On a gain, the screen is
            // shown first.
            acknowledgeFocus(*focus);
        } else if (message.is(KEY_PRESSED) && key != ownKey) {
            const std::string name = PhoneTasks::keyName(key);
            // Copies each byte into one UTF-16 unit, which is right for ASCII names such as "up"
            // but not for other UTF-8 text.
            panel.setMessageText(std::u16string(name.begin(), name.end()).c_str());
        }
    }
    return 0;
}

// If DISPLAY_PICTURES=directory is set in the environment, the tests save pictures of the display there.
class Screens : public testing::TestWithParam<int> {
protected:
    ~Screens() override {
        // This body runs before the members are destroyed, so the tasks are gone before
        // ~PhoneTasks deletes the queues on which they wait.
        for (const int task : m_tasks) {
            taskDelete(task);
            taskJoin(task, WAIT_FOREVER);
        }
        // The language manager is a singleton that outlives the fixture. Without this, the Hebrew
        // of one test would still be set in the next.
        CMultiLingual::getInstance()->setLanguage(CMultiLingual::BUILT_IN);
    }

    // Waits until the display shows this text, or until a timeout. Returns all texts on the display.
    std::string onceItShows(const std::string& text, const std::string& picture = "") {
        // The result of the wait is ignored on purpose: after a timeout the caller's comparison
        // fails and prints what the display really shows.
        soon([&] { return screenText().find(text) != std::string::npos; });
        if (const char* directory = std::getenv("DISPLAY_PICTURES"); directory && !picture.empty())
            display.save(std::string(directory) + "/" + picture + "-" + std::to_string(GetParam()) + ".png");
        return screenText();
    }

    // Builds a status screen whose only soft key is the fourth one, at index 3. Pressing a soft
    // key removes the screen, while keys of other classes leave it in place.
    static StatusScreenPointer notice(int title, int text) {
        auto screen = std::make_shared<CStatusAppScreen>();
        screen->setTitle(title);
        screen->setLongLine(text);
        screen->setSKs(3, SK_BACK);
        // The screen holds this handler, so the handler must hold the screen weakly. A shared
        // pointer here would form a cycle and the screen would never be freed.
        screen->setKeyHandler([screen = std::weak_ptr(screen)](int keyClass, int) {
            if (keyClass == KEY_CLASS_SOFT)
                removeStatusAppScreenMsg(screen.lock());
        });
        return screen;
    }

    // Members are built in this order and destroyed in reverse, so the display exists before the
    // UI manager starts and until it has ended.
    DisplayPicture display{GetParam()};
    PhoneTasks phone;

private:
    // Must stay behind `phone`, whose constructor creates and registers the queues that these
    // tasks look up as soon as they run.
    const int m_tasks[3] = {
        taskSpawn("tStatusApp", 151, 0, 0, statusAppTask),
        taskSpawn("tAddrBk", 150, 0, 0, [] { return application(UIAPP_CONTACTS, KEY_Contacts, SK_CONTACTS); }),
        taskSpawn("tCallLog", 150, 0, 0, [] { return application(UIAPP_CALLLOG, KEY_CallLog, TEXT_HISTORY); })};
};
// Each test runs once for each of the three models. GetParam() selects the display and also ends
// the names of the pictures.
INSTANTIATE_TEST_SUITE_P(Displays, Screens, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

TEST_P(Screens, PassBetweenApplicationsAndStatusScreensAndComeBack) {
    phone.tap(KEY_Contacts);
    EXPECT_EQ(onceItShows("Contacts"), "Contacts\n");
    phone.tap(KEY_CallLog);
    EXPECT_EQ(onceItShows("History"), "History\n");
    // The application shows keys other than its own, so a second line appears only now, after a
    // navigation key.
    phone.tap(KEY_NavUp);
    EXPECT_EQ(onceItShows("up"), "History\nup\n");

    displayStatusAppScreenMsg(notice(TEXT_STATION_LOCK, TEXT_WAITING), ScreenPriority::notice);
    EXPECT_EQ(onceItShows("Waiting"), "Station Lock\nWaiting...\n-  -  -  Back\n");
    const auto passing = notice(TEXT_ETHERNET, TEXT_NO_ETHERNET);
    // The screen with the priority noLink covers the notice, which is kept and returns later.
    displayStatusAppScreenMsg(passing, ScreenPriority::noLink);
    EXPECT_EQ(onceItShows("No Ethernet"), "Ethernet\nNo Ethernet\n-  -  -  Back\n");
    // Showing the same screen again with 1 as the last argument makes it go away by itself: no key
    // is pressed, yet the notice returns.
    displayStatusAppScreenMsg(passing, ScreenPriority::noLink, 1);
    EXPECT_EQ(onceItShows("Waiting"), "Station Lock\nWaiting...\n-  -  -  Back\n");

    phone.tap(KEY_Contacts);  // while the status screen is shown, the key does not open the contacts
    phone.tap(KEY_NavDown);
    // The fourth soft key is Back, so the handler removes the notice. "up" is still there
    // afterwards, which shows that KEY_NavDown did not reach the call log.
    phone.tap(KEY_Sk4);
    EXPECT_EQ(onceItShows("History"), "History\nup\n");
    phone.tap(KEY_NavOk);
    EXPECT_EQ(onceItShows("ok"), "History\nok\n");
}

// A soft key pressed within half a second of a label change is meant for the previous label.
TEST_P(Screens, CountAKeyOnceItsUserHasReadIt) {
    // Gives the two notices different labels on the fourth soft key, Back and Reset. With equal
    // labels there would be no label change to guard against.
    const auto notices = [this](int text) {
        const StatusScreenPointer screen = notice(TEXT_ETHERNET, text);
        screen->setSKs(3, text == TEXT_WAITING ? SK_BACK : SK_RESET);
        return screen;
    };
    phone.tap(KEY_CallLog);
    onceItShows("History");
    causingKeyPress = {};  // the notices were not caused by a key
    displayStatusAppScreenMsg(notices(TEXT_WAITING), ScreenPriority::notice);
    onceItShows("Back");
    displayStatusAppScreenMsg(notices(TEXT_NO_ETHERNET), ScreenPriority::noLink);
    onceItShows("Reset");
    // Lets the UI manager catch up and empties the alert queue, so that the next message read from
    // it belongs to the tap below.
    phone.soFar(TASK_ALERT);
    // This tap follows right after the label has become Reset, so it is refused: the error tone
    // sounds and the screen stays.
    phone.tap(KEY_Sk4);
    EXPECT_EQ(phone.next(TASK_ALERT), phone.named(ALERT_ERROR_TONE));
    EXPECT_THAT(onceItShows("Reset"), testing::EndsWith("Reset\n"));

    // Index 3 is the fourth soft key, KEY_Sk4. Asking the guard itself avoids a fixed delay in the
    // test.
    EXPECT_TRUE(soon([] { return SoftKeyGuard::instance().acceptsPress(3); }));
    // Removing the upper notice changes the label from Reset to Back, yet the following tap works
    // without another wait.
    phone.tap(KEY_Sk4);
    EXPECT_THAT(onceItShows("Back"), testing::EndsWith("Back\n"));
    phone.tap(KEY_Sk4);  // the user has caused the new soft keys by pressing a key
    EXPECT_EQ(onceItShows("History"), "History\n");
}

TEST_P(Screens, TakeTextFromTheKeypadAndFollowTheLanguage) {
    StatusLineRecord user;
    user.lineMode = LINE_EDIT_USER;
    user.fields[0].setText(u"ID:");
    auto entry = std::make_shared<CStatusAppScreen>();
    entry->setTitle(SK_LOGIN);
    entry->setLine(0, PROMPT_PLEASE_WAIT);
    entry->setLine(1, user);
    entry->setSelectedAppLine(1);
    entry->setTextEntry(true);
    displayStatusAppScreenMsg(entry, ScreenPriority::webPassword);
    onceItShows("ID:");
    // Repeated presses step through the letters of a key: 4 twice gives h, 3 twice e, 9 three
    // times y. Then 0 adds a space and the star itself, which makes "hey *".
    for (const int key :
         {KEY_NUM_4, KEY_NUM_4, KEY_NUM_3, KEY_NUM_3, KEY_NUM_9, KEY_NUM_9, KEY_NUM_9, KEY_NUM_0, KEY_Star})
        phone.tap(key);
    EXPECT_THAT(onceItShows("*", "entry-english"), testing::EndsWith("Bksp  Clear  Enter  Cancel\n"));
    EXPECT_EQ(entry->getLineText(1), u"hey *");

    std::filesystem::create_directories(phonePath("/VelorDir/customerdata/lang"));
    std::ofstream(phonePath("/VelorDir/customerdata/lang/hebrew.txt"))
        << "Hebrew\nFONT=Hebrew\nSK_LOGIN=כניסה\nPROMPT_PLEASE_WAIT=נא להמתין.\nSK_BACKSPACE=מחק\nSK_CLEAR=נקה\n"
           "SK_ENTER=אישור\nSK_CANCEL=ביטול\nSK_BACK=חזור\nTEXT_USB_DEVICE_DETECTED=זוהה התקן USB\n"
           "PROMPT_USB_DEVICE_NEEDS_TOO_MUCH_POWER=התקן ה-USB אינו נתמך וחורג ממגבלת ההספק. נא לנתק את ההתקן.\n";
    // The setting has to name the file before applyLanguage can find the language by the name in
    // the first line of that file.
    setSetting<eDATA_LANG1FILE>("hebrew.txt");
    CMultiLingual::getInstance()->applyLanguage("Hebrew");
    // The entry stays open during the change of language, so the new character is added to the old
    // text.
    phone.tap(KEY_Pound);
    const std::string hebrew = onceItShows("#", "entry-hebrew");
    EXPECT_THAT(hebrew, testing::StartsWith("כניסה"));
    EXPECT_THAT(hebrew, testing::HasSubstr("נא להמתין."));
    EXPECT_THAT(hebrew, testing::EndsWith("מחק  נקה  אישור  ביטול\n"));
    EXPECT_EQ(entry->getLineText(1), u"hey *#");

    displayStatusAppScreenMsg(notice(TEXT_USB_DEVICE_DETECTED, PROMPT_USB_DEVICE_NEEDS_TOO_MUCH_POWER),
                              ScreenPriority::start);
    // The expected word is the last one of the long prompt, so the test fails if a display cuts
    // off the end of the wrapped text.
    EXPECT_THAT(onceItShows("חזור", "notice-hebrew"), testing::HasSubstr("ההתקן."));
}

}  // namespace
