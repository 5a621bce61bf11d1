/*
 * Runs the status screen task on a simulated display and checks what it draws, which keys reach
 * the owner of a screen and which focus messages go to the UI manager. A test fills a
 * CStatusAppScreen, queues it with a priority, hands over the focus itself and sends key presses
 * as messages. The task works through them on its own thread, so a test has to settle, or wait for
 * a message that the task sends, before it looks at the outcome. The suite is repeated for three
 * telephone models.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "application/uimgr/services/offered/softKeyLine.h"
#include "application/uimgr/services/status/guestWarning.h"
#include "application/uimgr/services/status/statusApp.h"
#include "application/uimgr/services/status/statusAppTask.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/applicationIds.h"
#include "core/messages/messages.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/application.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/to/uiManager.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tasks/taskLib.h"
#include "tests/application/uimgr/screenText.h"
#include "tests/support/caughtUp.h"
#include "tests/support/displayPicture.h"
#include "tests/support/soon.h"

namespace {

using testing::EndsWith;
using testing::HasSubstr;

// The label goes into the first field. The mode decides how the line behaves; the password mode,
// for example, hides what is typed.
StatusLineRecord labelled(int lineMode, const UNICODE_CHAR* label) {
    StatusLineRecord line;
    line.lineMode = lineMode;
    line.fields[0].setText(label);
    return line;
}

// The screen is shared with the service. Tests keep the pointer to change or remove the same
// screen later, and can tell from its use count whether the service has let go of it.
StatusScreenPointer makeScreen(const ScreenText& title, const ScreenText& line) {
    auto screen = std::make_shared<CStatusAppScreen>();
    screen->setTitle(title);
    screen->setLine(0, line);
    // Soft keys count from 0, so 3 is the rightmost: the text of the display ends in "-  -  -
    // Back".
    screen->setSKs(3, SK_BACK);
    return screen;
}

// Linux lists the threads of a process in /proc/self/task, with the name of each in its comm file.
// If a thread ends before its file is read, the name stays empty and does not match.
bool threadRuns(const std::string& name) {
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::string found;
        std::getline(std::ifstream(thread.path() / "comm"), found);
        if (found == name)
            return true;
    }
    return false;
}

// Runs the task of the status screens. The test stands in for the UI manager. If DISPLAY_PICTURES=directory is set in
// the environment, the tests save pictures of the display there.
class StatusScreens : public testing::TestWithParam<int> {
protected:
    // Both queues must exist before the task starts, because it receives from one and sends to the
    // other. The display, being a member, is already there as well.
    StatusScreens() {
        setTaskMsgQId(TASK_UIMGR, msgQCreate(50));
        setTaskMsgQId(TASK_STATUSAPP, msgQCreate(50));
        m_task = taskSpawn("tStatusApp", 151, 0, 0, statusAppTask);
    }
    // The order matters: the task may use the views, the display and the queues until its thread
    // has ended, so they are cleaned up only after that. The focus is global and is put back
    // because some tests change it.
    ~StatusScreens() override {
        send(SHUTDOWN);
        EXPECT_EQ(taskJoin(m_task, 5s), 0);
        // The thread ends a moment after the task, and only then frees its fonts.
        EXPECT_TRUE(soon([] { return !threadRuns("tStatusApp"); }));
        CViewManager::getInstance()->reset();
        displayState.focusApplication = UIAPP_UIMANAGER;
        for (const int task : {TASK_UIMGR, TASK_STATUSAPP}) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
    }

    // Waits while the queue is full, so a long row of keys is not cut short.
    void send(const TaskMessage& message) { message.send(getTaskMsgQId(TASK_STATUSAPP), WAIT_FOREVER); }
    // Plays the UI manager's part, which tells the service that it has gained or lost the focus.
    void giveFocus(bool gained = true) { send({FOCUS_SET, {UIAPP_STATUSAPP, gained}}); }

    // Returns the next message to the UI manager. By then the service has handled everything that was sent before.
    TaskMessage nextMessage() { return TaskMessage::receive(getTaskMsgQId(TASK_UIMGR), 30s).value(); }
    // Expects a claim as the very next message. A message of another kind makes the test fail, so
    // tests have to read the messages in the order in which they are sent.
    FocusClaim nextRequest() { return nextMessage().get(FOCUS_CLAIM).value(); }
    bool givesFocusBack() { return nextMessage().get(FOCUS_REQUEST).value().givesUp; }

    // Settles once after the last key, not between keys. It must not be used while a key handler
    // waits for the test, since the two would then wait for each other.
    void press(std::initializer_list<int> keys) {
        for (const int key : keys)
            send({KEY_PRESSED, {key}});
        settle();
    }

    // Waits until the service has handled all messages.
    void settle() { EXPECT_TRUE(waitForQueuedMessages(TASK_STATUSAPP)); }

    // Leaves the service's claim for the focus unread in the UI manager's queue. A test that
    // checks messages after this has to take that claim first.
    void show(const StatusScreenPointer& screen, ScreenPriority priority = ScreenPriority::login) {
        displayStatusAppScreenMsg(screen, priority);
        giveFocus();
        settle();
    }

    // The copy stays as it is when the display is painted again, so pictures from different
    // moments can be compared. The model number in the file name keeps the models from overwriting
    // each other's pictures.
    QImage look(const std::string& name) {
        if (const char* directory = std::getenv("DISPLAY_PICTURES"))
            display.save(std::string(directory) + "/" + name + "-" + std::to_string(GetParam()) + ".png");
        return display.paint().copy();
    }

    DisplayPicture display{GetParam()};

private:
    int m_task = 0;
};
INSTANTIATE_TEST_SUITE_P(Displays, StatusScreens, testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341));

TEST_P(StatusScreens, QueueByPriorityAndTimeOut) {
    const auto power = makeScreen(u"Power Management", u"Remove a device");
    const auto certificate = makeScreen(u"Certificate Warning", u"Expires soon");
    const auto link = makeScreen(TEXT_ETHERNET, TEXT_NO_ETHERNET);
    displayStatusAppScreenMsg(power, ScreenPriority::power);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::power);
    giveFocus();
    settle();
    const QImage powerShown = look("queue-power");

    // The certificate ranks below the power screen and waits without a claim. That is why the next
    // message read is already the claim for the link, which ranks above both.
    displayStatusAppScreenMsg(certificate, ScreenPriority::certificateExpiry);
    displayStatusAppScreenMsg(link, ScreenPriority::noLink);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::noLink);
    settle();
    look("queue-link");
    EXPECT_EQ(screenText(), "Ethernet\nNo Ethernet\n-  -  -  Back\n");

    // Shows the same screen again, now with a limit of one second. When the time is up, the power
    // screen is the best of those that remain.
    displayStatusAppScreenMsg(link, ScreenPriority::noLink, 1);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::power);  // the other screen should have been shown for a second
    settle();
    EXPECT_EQ(look("queue-power-again"), powerShown);

    removeStatusAppScreenMsg(power);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::certificateExpiry);
    // This screen has already gone, so removing it again has no effect. Only the removal of the
    // last one, the certificate, gives the focus back.
    removeStatusAppScreenMsg(power);
    removeStatusAppScreenMsg(certificate);
    EXPECT_TRUE(givesFocusBack());
    settle();
    // The test holds the only reference, so the service has dropped the screen from its queue and
    // from the display. Settling first makes sure that no message still carries a pointer.
    EXPECT_EQ(certificate.use_count(), 1);
}

TEST_P(StatusScreens, StayInFrontOfAnApplicationThatComesLate) {
    CViewManager& views = *CViewManager::getInstance();
    views.getPanel(TASK_PHONE, 0, 0)->setTitle(u"Phone");
    views.setCurrentScrollPanel(TASK_PHONE, 0, 0);
    // No UI manager runs here, so the test itself sets the focus, by which it is decided whose
    // panels may appear. The phone's late call must leave the login untouched.
    displayState.focusApplication = UIAPP_STATUSAPP;
    show(makeScreen(SK_LOGIN, u"Extension:"));
    const QImage login = look("late-login");
    views.showScreen(TASK_PHONE);
    EXPECT_EQ(look("late-login-again"), login);

    // The counterpart: with the focus on the phone, the same call does change the display.
    displayState.focusApplication = UIAPP_PHONE;
    views.showScreen(TASK_PHONE);
    EXPECT_NE(look("late-phone"), login);
}

TEST_P(StatusScreens, GiveTheDisplayBackOnceTheUiManagerHasTime) {
    const auto screen = makeScreen(TEXT_ETHERNET, TEXT_NO_ETHERNET);
    displayStatusAppScreenMsg(screen, ScreenPriority::noLink);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::noLink);
    const int uiManager = getTaskMsgQId(TASK_UIMGR);
    // Sending fails once the queue is full, which ends the loop. From then on the service cannot
    // deliver its message.
    while (TaskMessage(CONTACTS_READY).send(uiManager)) {
    }
    removeStatusAppScreenMsg(screen);
    // The service has to meet the full queue before room is made, or the test would not show that
    // the message is sent later after all.
    settle();
    while (TaskMessage::receive(uiManager, NO_WAIT)) {
    }
    EXPECT_TRUE(givesFocusBack());
}

TEST_P(StatusScreens, LoginTakesDigits) {
    auto login = std::make_shared<CStatusAppScreen>();
    StatusLineRecord extension = labelled(LINE_EDIT_EXTENSION, u"Extension:");
    extension.promptMLS = PROMPT_ENTER_EXTENSION;
    login->setTitle(SK_LOGIN);
    login->setLines(std::vector{extension, labelled(LINE_EDIT_PASSWORD, u"Password:")});
    login->setSelectedAppLine(0);
    login->setTextEntry(true);
    login->setSendDialKeys(true);
    login->setEditCancelSK(false);
    using Key = std::pair<int, int>;
    std::vector<Key> keys;
    // The handler runs on the thread of the service. The test reads the vector only after press
    // has settled, when the service is no longer writing to it.
    login->setKeyHandler([&](int keyClass, int id) { keys.emplace_back(keyClass, id); });
    show(login);
    look("login-empty");

    // The digits give 2107, the first soft key deletes the 7, and 5 makes it 2105. The pound key
    // is not text and goes to the owner as a key of the dial pad.
    press({KEY_NUM_2, KEY_NUM_1, KEY_NUM_0, KEY_NUM_7, KEY_Sk1, KEY_NUM_5, KEY_Pound});
    EXPECT_EQ(login->getLineText(0), u"2105");
    EXPECT_EQ(keys.back(), (Key{KEY_CLASS_DIAL_PAD, KEY_Pound}));
    look("login-extension");

    login->setSelectedAppLine(1);
    show(login);
    // The digits now go to the second line and the first keeps its text. The third soft key
    // arrives with its index, 2.
    press({KEY_NUM_1, KEY_NUM_2, KEY_Sk3});
    EXPECT_EQ(login->getLineText(0), u"2105");
    EXPECT_EQ(login->getLineText(1), u"12");
    EXPECT_EQ(keys.back(), (Key{KEY_CLASS_SOFT, 2}));
    look("login-password");
}

// The 7 is already queued when the handler moves the selection to the password line. It must still
// land there, so the service has to take up the handler's new state before it handles the next
// key.
TEST_P(StatusScreens, KeysTypedAheadMeetWhatTheOwnerMadeOfTheKeysBefore) {
    auto login = std::make_shared<CStatusAppScreen>();
    login->setLines(
        std::vector{labelled(LINE_EDIT_EXTENSION, u"Extension:"), labelled(LINE_EDIT_PASSWORD, u"Password:")});
    login->setSelectedAppLine(0);
    login->setTextEntry(true);
    // Starts empty, so the handler blocks until the test has queued all five keys.
    const int allTyped = semBCreate(0, 0);
    int entered = 0;
    login->setKeyHandler([&](int, int) {
        // The second OK removes the screen. The third OK must then find no handler, which leaves
        // the count at 2.
        if (++entered > 1)
            return removeStatusAppScreenMsg(login);
        semTake(allTyped, WAIT_FOREVER);
        login->setSelectedAppLine(1);
        displayStatusAppScreenMsg(login, ScreenPriority::login);
    });
    show(login);
    // Sent without settling, because the first OK holds the service in the handler until the
    // semaphore is given. Waiting here would never end.
    for (const int key : {KEY_NUM_4, KEY_NavOk, KEY_NUM_7, KEY_NavOk, KEY_NavOk})
        send({KEY_PRESSED, {key}});
    semGive(allTyped);
    settle();
    EXPECT_EQ(login->getLineText(0), u"4");
    EXPECT_EQ(login->getLineText(1), u"7");
    EXPECT_EQ(entered, 2);
    semDelete(allTyped);
}

TEST_P(StatusScreens, OwnSoftKeyJoinsThoseOfTheEditor) {
    auto guest = std::make_shared<CStatusAppScreen>();
    guest->setTitle(TEXT_GUEST_LOGIN);
    guest->setLines(
        std::vector{labelled(LINE_EDIT_EXTENSION, u"Extension:"), labelled(LINE_DETAIL_TEXT, u"Duration: 2 hours")});
    guest->setSKs(3, SK_CANCEL);
    guest->setTextEntry(true);
    guest->setSelectedAppLine(0);
    guest->setEditSaveSK(false);
    std::vector<int> pressed;
    guest->setKeyHandler([&](int, int id) { pressed.push_back(id); });
    show(guest);
    EXPECT_THAT(screenText(), EndsWith("\n-  -  -  Cancel\n"));
    // The third soft key has no label while the line is empty, so the owner does not hear of it.
    // Then the digits bring up the keys of the editor.
    press({KEY_Sk3, KEY_NUM_4, KEY_NUM_2});  // the extension is still empty
    EXPECT_THAT(screenText(), EndsWith("\nBksp  Clear  Enter  Cancel\n"));
    look("guest-extension");
    // Backspace turns 42 into 4 and is also reported, as 0. Enter and Cancel follow as 2 and 3.
    press({KEY_Sk1, KEY_Sk3, KEY_Sk4});

    // This line holds plain text, so Bksp and Clear disappear while Enter and the screen's own
    // Cancel remain.
    guest->setSelectedAppLine(1);
    show(guest);
    EXPECT_THAT(screenText(), EndsWith("\n-  -  Enter  Cancel\n"));
    look("guest-duration");
    press({KEY_Sk3});
    EXPECT_THAT(pressed, testing::ElementsAre(0, 2, 3, 2));
    EXPECT_EQ(guest->getLineText(0), u"4");
}

TEST_P(StatusScreens, KeyForTheLightIsNoMatterOfTheOwner) {
    auto login = std::make_shared<CStatusAppScreen>();
    login->setLine(0, labelled(LINE_EDIT_EXTENSION, u"Extension:"));
    login->setSelectedAppLine(0);
    login->setTextEntry(true);
    login->setSK({.nType = SOFTKEY_BACKLIGHT}, 3);
    login->setKeyHandler([](int, int) { ADD_FAILURE() << "it would take the key for Cancel"; });
    show(login);
    look("login-light");
    press({KEY_Sk4});
    // Reads the flag and resets it in one step, so that the global state does not carry over into
    // the next test.
    EXPECT_TRUE(displayState.backlightOff.exchange(false));
}

// The line is first shown as an extension, so the service already knows it when its mode changes.
// Both digits must then appear as asterisks, not in the clear.
TEST_P(StatusScreens, LineThatBecomesAPasswordHidesWhatIsTyped) {
    auto screen = std::make_shared<CStatusAppScreen>();
    screen->setSelectedAppLine(0);
    screen->setTextEntry(true);
    screen->setLine(0, labelled(LINE_EDIT_EXTENSION, u"Extension:"));
    show(screen);
    screen->setLine(0, labelled(LINE_EDIT_PASSWORD, u"Password:"));
    show(screen);
    press({KEY_NUM_4, KEY_NUM_7, KEY_NavLeft});
    EXPECT_THAT(screenText(), testing::AllOf(HasSubstr("Password:"), HasSubstr("**")));
}

TEST_P(StatusScreens, KeepWhatWasTypedWhileTheDisplayIsLent) {
    auto screen = std::make_shared<CStatusAppScreen>();
    screen->setSelectedAppLine(0);
    screen->setTextEntry(true);
    screen->setLine(0, labelled(LINE_EDIT_USER, u"User ID:"));
    show(screen);
    // Two taps on 2 give b. The key after the return of the focus adds d to it instead of starting
    // the text anew.
    press({KEY_NUM_2, KEY_NUM_2});
    giveFocus(false);
    giveFocus();
    press({KEY_NUM_3});
    EXPECT_EQ(screen->getLineText(0), u"bd");
}

TEST_P(StatusScreens, TheFirstCharacterReplacesAnOfferedText) {
    // Each case starts with 201 on offer. A digit replaces it as a whole and OK accepts it.
    // Editing keeps it: backspace leaves 20, and 5 makes 205; left and backspace remove the 0, and
    // 1 makes 211. Clear empties the line before 77 is typed.
    const std::pair<std::vector<int>, std::u16string_view> cases[] = {
        {{KEY_NUM_2, KEY_NUM_0, KEY_NUM_3}, u"203"},
        {{KEY_NavOk}, u"201"},
        {{KEY_Sk1, KEY_NUM_5}, u"205"},
        {{KEY_NavLeft, KEY_Sk1, KEY_NUM_1}, u"211"},
        {{KEY_Sk2, KEY_NUM_7, KEY_NUM_7}, u"77"},
    };
    auto login = std::make_shared<CStatusAppScreen>();
    login->setLine(0, labelled(LINE_EDIT_EXTENSION, u"Extension:"));
    login->setSelectedAppLine(0);
    login->setTextEntry(true);
    for (const auto& [keys, text] : cases) {
        // Setting the text and showing the screen again makes 201 a fresh offer, whatever the case
        // before has typed.
        login->setLineText(0, u"201");
        show(login);
        for (const int key : keys)
            press({key});
        EXPECT_EQ(login->getLineText(0), text);
    }
}

// The first key replaces the offered ann with a. After the display was lent, that a is the user's
// own text, so the next key must add to it. Taken for an offer again, it would be lost and leave
// only d.
TEST_P(StatusScreens, WhatTheUserHasTypedIsNoOffer) {
    auto boot = std::make_shared<CStatusAppScreen>();
    boot->setStartupScreen(true);
    boot->setLine(0, u"VPN username=");
    boot->setTextEntry(0, 30, false);
    boot->setLineText(0, u"ann");
    show(boot, ScreenPriority::start);
    for (const int key : {KEY_NUM_2, KEY_NUM_3}) {
        press({key});
        giveFocus(false);
        giveFocus();
    }
    EXPECT_EQ(boot->getLineText(0), u"ad");
}

TEST_P(StatusScreens, SoftKeysKeepTheirIndexOnTheSecondPage) {
    auto credentials = std::make_shared<CStatusAppScreen>();
    credentials->setTitle(u"Authentication");
    credentials->setLine(0, u"Realm: intranet");
    credentials->setLine(1, labelled(LINE_EDIT_USER, u"User ID:"));
    credentials->setSelectedAppLine(1);
    credentials->setTextEntry(true);
    std::vector<D_SOFTKEY> softKeys;
    for (const int type :
         {SOFTKEY_BACKSPACE, SOFTKEY_ENTER, SOFTKEY_CANCEL, SOFTKEY_CLEAR, SOFTKEY_SYMBOL, SOFTKEY_EDIT_TYPE})
        softKeys.push_back({.nType = type});
    credentials->setSKs(softKeys);
    std::vector<int> pressed;
    credentials->setKeyHandler([&](int keyClass, int id) {
        if (keyClass == KEY_CLASS_SOFT)
            pressed.push_back(id);
        displayStatusAppScreenMsg(credentials, ScreenPriority::webPassword);  // as callers do after every key
    });
    show(credentials, ScreenPriority::webPassword);

    press({KEY_NUM_2, KEY_NUM_2, KEY_NUM_3});
    EXPECT_EQ(credentials->getLineText(1), u"bd");
    look("credentials-typing");
    // There are more soft keys than places, so the fourth place turns to the second page. Clear
    // comes first there, and the owner is told 3, its index in the list, and not 0, its place on
    // the page.
    press({KEY_NavRight, KEY_Sk4, KEY_Sk1});
    EXPECT_EQ(credentials->getLineText(1), u"");
    press({KEY_Sk2});
    look("credentials-symbols");
    press({KEY_Sk4, KEY_Sk3, KEY_NUM_9, KEY_Sk2});
    EXPECT_THAT(pressed, testing::ElementsAre(3, 2, 1));
    // The service still has the screen when this function returns, but the handler refers to local
    // variables. It is taken off before they go.
    credentials->setKeyHandler(nullptr);
}

TEST_P(StatusScreens, StartupScreenTakesAPassword) {
    auto boot = std::make_shared<CStatusAppScreen>();
    boot->setStartupScreen(true);
    boot->setLine(0, TEXT_VPN_PASSWORD);
    boot->setLine(1, u"Use dialpad for text entry.");
    show(boot, ScreenPriority::start);
    look("startup");
    boot->setLine(0, u"VPN password=");
    boot->setTextEntry(0, 30, true);
    show(boot, ScreenPriority::start);
    // One tap on 2 gives a, two taps on 7 give q.
    press({KEY_NUM_2, KEY_NUM_7, KEY_NUM_7});
    EXPECT_EQ(boot->getLineText(0), u"aq");
    look("startup-password");

    boot->setKeyHandler([&](int, int) {  // the hint changes between two taps
        boot->setLine(1, boot->getLineText(0).ends_with(u"d") ? u"Keep tapping" : u"Wrong password");
        displayStatusAppScreenMsg(boot, ScreenPriority::start);
    });
    // Without this the digits would only be typed. The handler has to hear of each tap to change
    // the hint.
    boot->setSendDialKeys(true);
    show(boot, ScreenPriority::start);
    // Four taps go through d, e and f to D. The handler shows the screen again after each one, and
    // that must not end the series of taps, or the same key would add further characters.
    for (int tap = 0; tap < 4; ++tap)
        press({KEY_NUM_3});
    settle();
    EXPECT_EQ(boot->getLineText(0), u"aqD");
    EXPECT_THAT(screenText(), HasSubstr("Wrong password"));
    look("startup-password-hint");
}

TEST_P(StatusScreens, StartupScreenHasItsSoftKeysOnALine) {
    auto boot = std::make_shared<CStatusAppScreen>();
    boot->setStartupScreen(true);
    boot->setLine(0, TEXT_VPN_TUNNEL_FAILURE);
    boot->setLine(1, ComposeVPNSoftKeyLine(SK_RETRY, SK_DETAILS, SK_SLEEP));
    std::vector<int> pressed;
    boot->setKeyHandler([&](int, int id) { pressed.push_back(id); });
    show(boot, ScreenPriority::start);
    look("startup-keys");
    // The labels are only text on a line here, yet the soft keys still reach the owner, with the
    // indexes 0 and 3.
    press({KEY_Sk1, KEY_Sk4});
    EXPECT_THAT(pressed, testing::ElementsAre(0, 3));
}

// The handler runs in the task that empties the queue, so nothing is taken out while it floods the
// queue with twice its length of 50. A send that waited for room would block the task for good,
// and a removal that was dropped would leave the notice in front.
TEST_P(StatusScreens, AreRemovedAlsoWhenTheQueueIsFull) {
    const auto notice = makeScreen(TEXT_ETHERNET, TEXT_NO_ETHERNET), next = makeScreen(TEXT_PHONE, TEXT_WAITING);
    const int done = semBCreate(0, 0);
    notice->setKeyHandler([&](int, int) {
        for (int i = 0; i < 100; ++i)
            displayStatusAppScreenMsg(notice, ScreenPriority::noLink);
        removeStatusAppScreenMsg(notice);
        displayStatusAppScreenMsg(next, ScreenPriority::power);
        semGive(done);
    });
    show(notice, ScreenPriority::noLink);
    EXPECT_EQ(nextRequest().priority, ScreenPriority::noLink);
    send({KEY_PRESSED, {KEY_Sk4}});
    // The time limit turns a handler that is stuck into a failure. The test stops here then, as
    // the later checks depend on it.
    ASSERT_EQ(semTake(done, 5s), 0);
    // The focus is given back and then claimed for the power screen. A claim for the notice in
    // between, from one of the many messages, would fail the next check.
    EXPECT_TRUE(givesFocusBack());
    EXPECT_EQ(nextRequest().priority, ScreenPriority::power);
    semDelete(done);
}

TEST_P(StatusScreens, OnlyTheUsbNoticeIsDismissed) {
    auto notice = std::make_shared<CStatusAppScreen>();
    notice->setLongLine(PROMPT_AUTOMATICALLY_LOGGING_IN_WITH_USB);
    show(makeScreen(TEXT_ETHERNET, TEXT_NO_ETHERNET));
    show(notice, ScreenPriority::start);
    CStatusApp::keyToScreen();
    // The second call finds the Ethernet screen in front and must leave it there.
    CStatusApp::keyToScreen();
    settle();
    EXPECT_EQ(notice.use_count(), 1);
    EXPECT_THAT(screenText(), HasSubstr("No Ethernet"));
}

TEST_P(StatusScreens, LongTextScrolls) {
    auto help = std::make_shared<CStatusAppScreen>();
    help->setTitle(u"Power Management");
    help->setSubTitle(u"Help");
    // Long enough not to fit on the display, so that the down key has something to scroll.
    std::u16string text;
    for (int i = 0; i < 5; ++i)
        text += u"Total power load exceeds capacity. You need to remove one or more devices to reduce required power. ";
    help->setLongLine(text);
    help->setSKs(2, SK_BACK);
    show(help, ScreenPriority::power);
    const QImage top = look("long-text");
    press({KEY_NavDown});
    const QImage scrolled = look("long-text-scrolled");
    EXPECT_NE(scrolled, top);
    show(help, ScreenPriority::power);  // unchanged, so it keeps its scroll position
    EXPECT_EQ(look("long-text-again"), scrolled);
}

TEST_P(StatusScreens, LongTextFollowsTheLanguage) {
    auto notice = std::make_shared<CStatusAppScreen>();
    // Set by its id and not as a string, so the service can look the text up again in another
    // language.
    notice->setLongLine(TEXT_THIS_TELEPHONE_IS_LOCKED);
    show(notice);
    const QImage english = look("notice");
    auto german = std::make_shared<LanguageTexts>();
    // The table is indexed by text id, so it needs its full size even though one text is filled
    // in.
    german->texts.resize(TEXT_ID_COUNT);
    german->texts[TEXT_THIS_TELEPHONE_IS_LOCKED] = u"Dieses Telefon ist gesperrt";
    setLanguageTexts(german);
    // Exchanging the table does not tell the task anything. The message makes it draw the notice
    // again.
    send(LANGUAGE_CHANGED);
    settle();
    EXPECT_NE(look("notice-german"), english);
    // The texts are global, so the following tests need the default ones back.
    setLanguageTexts(nullptr);
}

TEST_P(StatusScreens, GuestClosesTheWarning) {
    showGuestWarningScreen();
    giveFocus();
    settle();
    look("guest");
    EXPECT_TRUE(isGuestWarningShown());
    press({KEY_Sk2});  // has no label
    EXPECT_TRUE(isGuestWarningShown());
    press({KEY_Sk1});
    EXPECT_FALSE(isGuestWarningShown());
}

}  // namespace
