/*
 * Drives the login dialogue with keys, typed text and expired times, and checks what it shows and
 * which user changes it asks for. Screens arrive in one task's message queue and user changes in
 * another's; screen() and logins() empty these when a test calls them. logins() also carries out
 * the changes, so the phone's user and current credentials follow a sent form only after that
 * call. No timer runs here: the tests report each timeout themselves. The dialogue and the
 * settings outlast a test, so the fixture resets what the tests have changed.
 */
#include "manager/ras/login/loginScreen.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/alert.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/dependencies/phoneDependencies.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Stands in for "tStatusApp" and "tPTunnel".
class LoginScreen : public testing::Test {
protected:
    // The root is set first, because the directory and the stored data have to end up below it.
    // The current and the previous user are both 201 with password 1234, which is what the tests
    // mean by the owner or the last user.
    LoginScreen() {
        setPhoneRoot(m_root.path());
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata"));
        eModelType = MODELTYPE5341;
        setTaskMsgQId(TASK_STATUSAPP, msgQCreate(100));
        setTaskMsgQId(TASK_PTUNNEL, msgQCreate(100));
        CMultiLingual::getInstance()->setLanguage(CMultiLingual::BUILT_IN);
        storeCurrentCredentials({"201", "1234"});
        setSetting<eDATA_NVPREVPHONEXT>("201");
        setSetting<eDATA_NVPREVPHONEPSWD>("1234");
    }
    ~LoginScreen() override {
        CLoginScreen1::removeLoginScr();
        CLoginScreen1::removeStatusScr();
        setPhoneUser(PhoneUser::nobody);
        setting<eDATA_VUMCIPADD>().clear();
        setSetting<eDATA_QKLOGINSTAT>(1);
        setSetting<eDATA_CLEAR_EXTPSWD_ON_LOGOUT>(0);
    }

    // Returns the last posted screen, or nullptr if it was removed.
    StatusScreenPointer screen() {
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), NO_WAIT)) {
            // A removal names its screen and counts only if that is the latest one. If A is shown,
            // then B, and then A is removed, B stays.
            if (const auto shown = message->get(SHOW_STATUS_SCREEN))
                m_screen = shown->screen;
            else if (message->get(REMOVE_STATUS_SCREEN) == m_screen)
                m_screen = nullptr;
        }
        return m_screen;
    }

    // Joins each line's label with what is typed in it, such as "Extension:" and "201", and leaves
    // out empty lines. A screen must be shown, since the pointer is used unchecked.
    std::vector<std::string> lines() {
        std::vector<std::string> texts;
        for (const StatusLineRecord& line : screen()->content().lines)
            if (const std::u16string text = labelOf(line).text + typedTextOf(line); !text.empty())
                texts.push_back(narrowed(text));
        return texts;
    }

    // Dial keys are handed over as they are, other keys as their index within their class.
    void press(int key) { screen()->handleKey(keyClass(key), isDialKey(key) ? key : keyIndex(key)); }
    // Replaces the whole text of the selected line before the key is pressed, so an empty text
    // clears what was offered there.
    void enter(const std::string& text, int key = KEY_NavOk) {
        screen()->setLineText(screen()->getSelectedAppLine(), widened(text));
        press(key);
    }

    // Returns the users who have logged in.
    static std::vector<std::string> logins() {
        // Does what the receiving task would do with each change. A user who has to be asked for
        // appears as "?", and one with neither extension nor password as "/". Changes for which
        // prepareNextUser returns nothing are skipped.
        std::vector<std::string> users;
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PTUNNEL), NO_WAIT)) {
            const auto change = message->get(CHANGE_USER);
            const auto next = change ? prepareNextUser(*change) : std::nullopt;
            if (!next)
                continue;
            setPhoneUser(next->user);
            storeCurrentCredentials(next->credentials);
            users.push_back(next->promptForLogin ? "?"
                                                 : next->credentials.extension + "/" + next->credentials.password);
        }
        return users;
    }

    // A guest fills in three lines: the extension, the password and the duration, whose default is
    // accepted by the third key. Checking logins() here also makes the guest the current user and
    // leaves the queue empty for the caller.
    void logInAsGuest() {
        CLoginScreen1::startGuestLogin();
        enter("202");
        enter("55");
        press(KEY_NavOk);
        EXPECT_THAT(logins(), ElementsAre("202/55"));
        CLoginScreen1::onAwaitingLogin();
    }

private:
    const TemporaryRoot m_root;
    StatusScreenPointer m_screen;
};

TEST_F(LoginScreen, SendsOnceAndLeavesASecondLater) {
    setSetting<eDATA_QKLOGINSTAT>(0);
    CLoginScreen1::displayLoginScr();
    EXPECT_THAT(lines(), ElementsAre("Extension:201"));
    enter("202");
    EXPECT_THAT(lines(), ElementsAre("Extension:202", "Password:"));
    EXPECT_EQ(currentCredentials(), (Credentials{"201", "1234"})) << "the phone may still be trying it";
    EXPECT_TRUE(CLoginScreen1::isBeingFilledIn());
    enter("55");
    // Once sent, the form no longer counts as being filled in, although it is still shown. The
    // further OK below must not send it again, hence the single login.
    EXPECT_FALSE(CLoginScreen1::isBeingFilledIn());
    press(KEY_NavOk);
    EXPECT_THAT(logins(), ElementsAre("202/55"));
    EXPECT_EQ(currentCredentials(), (Credentials{"202", "55"}));
    CLoginScreen1::onTimeout(LoginTime::sentForm);
    EXPECT_FALSE(screen());
}

TEST_F(LoginScreen, KeepsTheNextFormWhenThatSecondEndsAsTheUserAsksForIt) {
    CLoginScreen1::displayLoginScr();
    enter("299");
    enter("55");
    EXPECT_THAT(logins(), ElementsAre("299/55"));
    // The failure arrives while the time for the sent form is still running. The soft key opens a
    // new form, and the late timeout must not take that one away. It offers 299 because logins()
    // has stored the refused user as the current one.
    CLoginScreen1::displayStatusScr(RAS_TERMINAL_EXCLUDED);
    press(KEY_Sk1);
    CLoginScreen1::onTimeout(LoginTime::sentForm);
    EXPECT_THAT(lines(), ElementsAre("Extension:299"));
}

TEST_F(LoginScreen, StaysForItsUserWhileThePhoneRegistersWithoutOne) {
    // A form opened with true outlasts removeLoginScr and goes away at hookStatus.
    CLoginScreen1::displayLoginScr(true);
    CLoginScreen1::removeLoginScr();
    ASSERT_TRUE(screen());
    CLoginScreen1::hookStatus();
    EXPECT_FALSE(screen());
}

TEST_F(LoginScreen, StaysForAGuestWhileTheOwnerRegistersAgain) {
    CLoginScreen1::startGuestLogin();
    // The guest form has not been sent yet, so this confirmation is for the owner and must leave
    // the form alone.
    phoneLoginDialogue().onConfirmed();
    EXPECT_TRUE(screen());
    EXPECT_EQ(phoneUser(), PhoneUser::owner);
}

TEST_F(LoginScreen, GivesThePhoneBackToItsOwnerWhenTheGuestsTimeIsOver) {
    logInAsGuest();
    phoneLoginDialogue().onConfirmed();
    EXPECT_EQ(phoneUser(), PhoneUser::guest);
    // The stay times out twice and yet leads to one change, back to the credentials stored before
    // the guest came.
    CLoginScreen1::onTimeout(LoginTime::stay);
    CLoginScreen1::onTimeout(LoginTime::stay);
    EXPECT_THAT(logins(), ElementsAre("201/1234"));
    EXPECT_EQ(phoneUser(), PhoneUser::owner);
}

TEST_F(LoginScreen, BringsTheLastUserBackOnlyByPoundAndOnlyIfAllowed) {
    // An empty password is replaced by the stored one if quick login is allowed, the extension is
    // that of the last user and the pound key ends the input. The first row meets all three
    // conditions, and each other row breaks one of them.
    const struct {
        int allowed;
        const char* extension;
        int key;
        const char* sent;
    } CASES[] = {{1, "201", KEY_Pound, "201/1234"},
                 {1, "201", KEY_NavOk, "201/"},
                 {1, "202", KEY_Pound, "202/"},
                 {0, "201", KEY_Pound, "201/"}};
    for (const auto& each : CASES) {
        setSetting<eDATA_QKLOGINSTAT>(each.allowed);
        // logins() has overwritten the current credentials in the round before, so they are stored
        // anew.
        storeCurrentCredentials({"201", "1234"});
        CLoginScreen1::displayLoginScr();
        enter(each.extension);
        enter("", each.key);
        EXPECT_THAT(logins(), ElementsAre(each.sent));
        // What was sent must also be what is stored: "201/1234" without its first three characters
        // is "/1234", and "201/" leaves "/".
        EXPECT_EQ("/" + currentCredentials().password, std::string(each.sent).substr(3));
    }
}

TEST_F(LoginScreen, OffersTheLastExtensionAfterALogOffUnlessNothingIsToBeKept) {
    // With no current user, the 201 offered below can come only from the previous credentials. The
    // second log-off clears those too, because of the setting.
    storeCurrentCredentials({});
    CLoginScreen1::onLoggedOff();
    CLoginScreen1::displayLoginScr();
    EXPECT_THAT(lines(), ElementsAre("Extension:201"));

    setSetting<eDATA_CLEAR_EXTPSWD_ON_LOGOUT>(1);
    CLoginScreen1::onLoggedOff();
    CLoginScreen1::displayLoginScr();
    EXPECT_THAT(lines(), ElementsAre("Extension:"));
    EXPECT_EQ(previousCredentials(), Credentials{});
}

TEST_F(LoginScreen, RegistersWithoutAUserWhenNobodyLogsInToTheEnd) {
    // The form is left untouched in the first round and has its extension confirmed in the second.
    // Both end the same way: two timeouts, one registration without a user and no form left.
    for (const bool begun : {false, true}) {
        CLoginScreen1::onLoggedOff();
        CLoginScreen1::displayLoginScr();
        CLoginScreen1::onAwaitingLogin();
        if (begun)
            press(KEY_NavOk);
        CLoginScreen1::onLoginTimeout();
        CLoginScreen1::onLoginTimeout();
        EXPECT_THAT(logins(), ElementsAre("/"));
        EXPECT_FALSE(screen());
    }
}

TEST_F(LoginScreen, RegistersWithoutAUserWhenWhoeverIsRefusedLeaves) {
    CLoginScreen1::displayLoginScr();
    enter("299");
    enter("55");
    CLoginScreen1::onAwaitingLogin();
    CLoginScreen1::displayStatusScr(RAS_TERMINAL_EXCLUDED);
    // Takes the refused attempt out of the queue. Without this, the check below would find
    // "299/55" before the "/".
    logins();
    CLoginScreen1::onLoginTimeout();
    EXPECT_THAT(logins(), ElementsAre("/"));
}

TEST_F(LoginScreen, RegistersWithoutAUserWhenOnlyAPasswordIsTyped) {
    CLoginScreen1::displayLoginScr();
    enter("");
    // A password without an extension identifies nobody, so it is dropped and not stored either.
    enter("1234");
    EXPECT_THAT(logins(), ElementsAre("/"));
    EXPECT_EQ(currentCredentials(), Credentials{});
}

TEST_F(LoginScreen, TakesAGuestWithAnExtensionForSomeHours) {
    // The duration starts at one hour, so that the left key has to wrap round to 12. The chosen
    // value is kept in the setting.
    setSetting<eDATA_GUESTDURATION>(1);
    CLoginScreen1::startGuestLogin();
    enter("");
    EXPECT_EQ(lines().size(), 1u) << "it needs an extension";
    enter("202");
    enter("55");
    press(KEY_NavLeft);
    EXPECT_EQ(lines().back(), "Duration: 12 hours");
    press(KEY_NavOk);
    EXPECT_THAT(logins(), ElementsAre("202/55"));
    EXPECT_EQ(setting<eDATA_GUESTDURATION>(), 12);
}

TEST_F(LoginScreen, GivesThePhoneBackToItsOwnerWhenAGuestIsRefused) {
    for (const bool triesAgain : {false, true}) {
        logInAsGuest();
        CLoginScreen1::displayStatusScr(RAS_SECURITY_DENIAL);
        if (triesAgain) {
            // Trying again must open the guest form, not that of the owner. If the guest then does
            // nothing, the timeout gives the phone back as it does without a second try.
            press(KEY_Sk1);
            EXPECT_EQ(screen()->content().title, ScreenText(TEXT_GUEST_LOGIN));
        }
        CLoginScreen1::onLoginTimeout();
        EXPECT_THAT(logins(), ElementsAre("201/1234"));
        EXPECT_EQ(phoneUser(), PhoneUser::owner);
    }
}

TEST_F(LoginScreen, LeavesAPhoneAsItWasBeforeItsGuest) {
    for (const bool hasWorked : {true, false}) {
        storeOwnerCredentials({"203", "1234"});  // left over from an earlier guest login
        // The phone had no user before the guest, so the owner stored above must not be brought
        // back. If the phone was in service it registers without a user again ("/"), otherwise it
        // asks for one ("?").
        storeCurrentCredentials({});
        setSetting<eDATA_SERVICESTAT>(hasWorked ? 4 : 0);
        logInAsGuest();
        changeUser({UserChangeReason::timeOver});
        EXPECT_THAT(logins(), ElementsAre(hasWorked ? "/" : "?"));
    }
    setSetting<eDATA_SERVICESTAT>(0);
}

TEST_F(LoginScreen, LetsAGuestWhoCancelsChangeNothing) {
    CLoginScreen1::startGuestLogin();
    enter("202");
    // Cancelling drops the extension already typed and sends nothing, so the phone keeps its
    // registration as 201.
    press(KEY_Sk4);
    EXPECT_FALSE(screen());
    EXPECT_THAT(logins(), IsEmpty());
    EXPECT_EQ(currentCredentials().extension, "201");
}

TEST_F(LoginScreen, AsksWhereThereAreServersForVisitorsWhetherTheUserIsOne) {
    // A server in this list adds a third line to the form, so the password no longer sends it. The
    // choice changes the kind of user and leaves the credentials as typed.
    setting<eDATA_VUMCIPADD>().setFromString("10.0.0.1");
    CLoginScreen1::displayLoginScr();
    enter("202");
    enter("55");
    EXPECT_EQ(lines().back(), "Login Mode: Default");
    press(KEY_NavRight);
    EXPECT_EQ(lines().back(), "Login Mode: Visiting User");
    press(KEY_NavOk);
    EXPECT_THAT(logins(), ElementsAre("202/55"));
    EXPECT_EQ(phoneUser(), PhoneUser::visitor);
}

TEST_F(LoginScreen, RestartsThePhoneForNobodyWhoIsStillDiallingAsTheServerGoes) {
    const int alerts = msgQCreate(10);
    setTaskMsgQId(TASK_ALERT, alerts);
    // The keys come while the progress screen that allows a reset is shown. A digit followed by
    // pound is answered with an error tone.
    CLoginScreen1::displayProgress(u"Discover 10.0.0.1", true);
    for (const int key : {KEY_NUM_5, KEY_Pound})
        press(key);
    const auto answer = TaskMessage::receive(alerts, NO_WAIT);
    EXPECT_TRUE(answer && answer->is(ALERT_ERROR_TONE));
    // The queue is taken out of the table before it is deleted, so that no later alert goes to a
    // queue that is gone.
    setTaskMsgQId(TASK_ALERT, 0);
    msgQDelete(alerts);
}

TEST_F(LoginScreen, SaysWhyRegistrationHasFailed) {
    // All cases run on one dialogue, so each text has to replace the one before. RAS_PORT_MISMATCH
    // gives a screen without text. The password error must stay last, since the steps after the
    // loop continue from its screen.
    const std::pair<int, std::vector<std::string>> CASES[] = {
        {RAS_UNDEFINED_REASON, {"System Error.", "Please wait.."}},
        {RAS_DISCOVERY_REQUIRED, {"Request Error", "Please wait."}},
        {RAS_TTL_EXPIRED, {"Undefined Error."}},
        {RAS_PORT_MISMATCH, {}},
        {RAS_PASSWORD_ERROR, {"Login Error.", "Press Log In to continue."}},
    };
    for (const auto& [reason, expected] : CASES) {
        CLoginScreen1::displayStatusScr(static_cast<RasFailure>(reason));
        EXPECT_EQ(lines(), expected);
    }
    // The reason disappears after its time, while the prompt stays until the user acts.
    CLoginScreen1::onTimeout(LoginTime::problem);
    EXPECT_THAT(lines(), ElementsAre("Press Log In to continue."));
    press(KEY_Sk2);
    EXPECT_THAT(logins(), IsEmpty()) << "only an extension in use can be taken over";
}

}  // namespace
