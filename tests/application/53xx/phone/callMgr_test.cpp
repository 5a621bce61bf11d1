// Tests what the call manager makes of the server's stimuli, and which tasks it notifies.
#include <gtest/gtest.h>

#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/keys/dialRequest.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/uimgr/services/buttonModules.h"
#include "core/keys/keyCodes.h"
#include "core/messages/keyPress.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/tunnel.h"
#include "core/messages/to/uiManager.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "tests/application/53xx/phone/runningPhone.h"
#include "tests/support/soon.h"

using namespace std::string_literals;

namespace {

// The octet before '=' counts the appearances from 1, so FIRST writes to button 0 and "\2=" to
// button 1. The parameters of a sequence are raw octets: the erase command carries the octet 2,
// not the digit '2'.
const std::string ERASE = "\33[\2K", FIRST = ERASE + "\1=";
// State codes for NativeCS(), which lead to LampState::alerting and LampState::held.
constexpr int RINGING = 3, HELD = 8;

// Messages to other tasks wait in queues until received() takes them out, so a check sees what has
// arrived since the previous one: once a call has been read by logged(), the next result is empty
// until another call is logged. googletest makes a new fixture, and with it a new RunningPhone,
// for every test.
class CallManager : public testing::Test, public RunningPhone {
protected:
    // Brings button 0 into a state as the server would, with a state code and then a lamp, and
    // waits until the model shows it. A failed ASSERT_TRUE leaves this helper but not the test,
    // which then goes on from the wrong state.
    static void enter(int code, LampState state) {
        CCallMgr::NativeCS(addressOf(0), code);
        // The lamp is steady for idle and ringing calls too, so it is the code that tells the
        // states apart.
        CCallMgr::SwLampMsg(addressOf(0), LampRate::steady, LampKind::select);
        ASSERT_TRUE(soon([=] { return button(0).state() == state; }));
    }
    static void press(std::initializer_list<int> keys) {
        for (const int key : keys) {
            // A soft key may be refused for a while after its label has changed, so this waits for
            // the guard; other keys pass at once. The result of the wait is ignored, and the key
            // is sent in either case.
            soon([=] {
                return keyClass(key) != KEY_CLASS_SOFT || SoftKeyGuard::instance().acceptsPress(keyIndex(key));
            });
            sendToTask(TASK_PHONE, KEY_STROKE, {.keyCode = key});
        }
        // The phone task handles the keys. Without this wait, a test could look at the digits
        // before they are there.
        waitForQueuedMessages(TASK_PHONE);
    }
    static std::string dialled() {
        std::string digits;
        // Messages for the release of a key add nothing, or else a digit would count twice. The
        // index is the digit's position in DIAL_PAD.
        for (const DialPadMsg& key : received(TASK_PPARSE, DIAL_PAD_REQUEST))
            digits += key.pressed ? DIAL_PAD.substr(key.index, 1) : "";
        return digits;
    }
    static std::string logged() {
        std::string text;
        // The kind is an index into the array, so its values must stay 0 for missed, 1 for
        // answered and 2 for outgoing calls. An entry comes out as "missed Ben|202;".
        for (const CallLogEntryMsg& entry : received(TASK_CALLLOG, CALL_LOG_ENTRY))
            text += std::array{"missed ", "answered ", "outgoing "}[static_cast<int>(entry.kind)] +
                    toUtf8(entry.name + u'|' + entry.number) + ';';
        return text;
    }
};

TEST_F(CallManager, LogsEachCallOnceWhenItEnds) {
    display(FIRST + "Ben  202");
    enter(RINGING, LampState::alerting);
    enter(NATIVE_IDLE, LampState::idle);
    EXPECT_EQ(logged(), "missed Ben|202;");

    display(FIRST + "Clara  203");
    enter(RINGING, LampState::alerting);
    enter(NATIVE_TALKING, LampState::active);
    enter(HELD, LampState::held);
    enter(RINGING, LampState::alerting);  // the server reminds the user of the held call
    // Neither the hold nor the reminder may end the call or turn it into a missed one, so there is
    // no entry before the call is idle.
    EXPECT_EQ(logged(), "");
    enter(NATIVE_IDLE, LampState::idle);
    EXPECT_EQ(logged(), "answered Clara|203;");

    display(FIRST);
    enter(NATIVE_DIALLING, LampState::active);
    press({KEY_NUM_9, KEY_NUM_5, KEY_NUM_5});
    // The digits 9, 5 and 5 came before this command and become the logged number. The name is
    // taken from the display that follows, but its 77 does not replace 955, and the later 1 and 2
    // are not appended.
    CCallMgr::DcpDisplayControl('B');
    display(FIRST + "Outside  77");
    press({KEY_NUM_1, KEY_NUM_2});  // digits for the far end, such as a voice menu
    enter(NATIVE_IDLE, LampState::idle);
    EXPECT_EQ(logged(), "outgoing Outside|955;");
}

// Some servers write the text first, others light the lamp first.
TEST_F(CallManager, AnswersByItselfOnceTheTextAsksForIt) {
    setSetting<eDATA_AUTOANSSTAT>(1);
    setSetting<eDATA_AUTOANSSTRING>("Door");
    enter(RINGING, LampState::alerting);
    display(FIRST + "Ben");
    EXPECT_EQ(received(TASK_PPARSE, BUTTON_REQUEST).size(), 0u);
    // The temporary CallLock lives until the end of the whole expression, so the model is read
    // under the lock. The comma discards the lock's value and returns the comparison.
    ASSERT_TRUE(soon([] { return CallLock(), callModel().currentCA == 0; }));
    // Both texts contain the string that is set, but the call must be answered once, not again
    // when the number is added to the text.
    for (const char* text : {"Door", "Door  42"})
        display(FIRST + text);
    EXPECT_EQ(received(TASK_PPARSE, BUTTON_REQUEST).size(), 1u);
    setSetting<eDATA_AUTOANSSTAT>(0);
}

TEST_F(CallManager, AnswersAfterADropOnlyWhoStillRings) {
    for (const auto& [code, state, presses] :
         {std::tuple(RINGING, LampState::alerting, 1u), {NATIVE_IDLE, LampState::idle, 0u}}) {
        enter(code, state);
        // Discards what entering the state may have sent, so that the count below contains the
        // timer's requests alone.
        received(TASK_PPARSE, BUTTON_REQUEST);
        // The timer's message is sent directly, so the test need not wait for a drop and the delay
        // after it.
        sendToTask(TASK_PHONE, PHONE_TIMER, {PhoneTimer::answerAfterDrop, 0});
        waitForQueuedMessages(TASK_PHONE);
        EXPECT_EQ(received(TASK_PPARSE, BUTTON_REQUEST).size(), presses);
    }
}

TEST_F(CallManager, DropsNoCallToAnswerAnotherWhileTheServerIsAway) {
    // Held during the whole test, so that a handler which needs the same lock cannot change the
    // calls between two steps.
    const CallUpdateLock beforeAnyTimer;
    for (const size_t presses : {0, 1}) {
        // The expected count also sets the server's state: 0 requests while it is away, 1 when it
        // is back. The order matters, as the last pass leaves serverIsAway false.
        serverIsAway = presses == 0;
        dropToAnswer(0);
        EXPECT_EQ(received(TASK_PPARSE, BUTTON_REQUEST).size(), presses);
    }
}

TEST_F(CallManager, ShowsDigitsThatWereFasterThanTheServer) {
    enter(NATIVE_IDLE, LampState::idle);
    ASSERT_TRUE(soon([] { return CallLock(), callModel().currentCA == 0; }));
    // These digits come before the server reports a dialling state. They must be kept and stand
    // before the 3 that follows, which gives "203".
    press({KEY_NUM_2, KEY_NUM_0});
    display(FIRST);
    enter(NATIVE_DIALLING, LampState::active);
    press({KEY_NUM_3});
    EXPECT_EQ(toUtf8(button(0).display), "203");

    press({KEY_CLASS_SOFT + 1});  // "Clear": the same appearance then has a new dial tone
    display(FIRST);
    press({KEY_NUM_6});
    // The first 6 is the display and the second the call's own digits. Both must have lost "203",
    // since a number left in either would be shown or logged with the new call.
    EXPECT_EQ(toUtf8(button(0).display + u' ' + button(0).call.digits()), "6 6");

    // This text names no appearance. It leaves the display of button 0 alone, and the 4 typed for
    // the prompt is not added there.
    display(ERASE + "Enter code");
    press({KEY_NUM_4});
    EXPECT_EQ(toUtf8(button(0).display), "6");
}

TEST_F(CallManager, KeepsEveryDigitThatIsDialledWhileOtherCallsRing) {
    enter(RINGING, LampState::alerting);
    ASSERT_TRUE(soon([] { return CallLock(), callModel().currentCA == 0; }));
    // Typed while button 0 rings and is current, before the server has chosen an appearance for
    // the new call. The 9 must move to button 1 and leave nothing with button 0.
    press({KEY_NUM_9});
    display(ERASE + "\2=");
    CCallMgr::NativeCS(addressOf(1), NATIVE_DIALLING);
    // The selection moves from button 0 to button 1 with these two lamps.
    CCallMgr::SwLampMsg(addressOf(0), LampRate::off, LampKind::select);
    CCallMgr::SwLampMsg(addressOf(1), LampRate::steady, LampKind::select);
    press({KEY_NUM_5});
    // Another call's text arrives between two digits. It must not divert the second 5, so button 1
    // ends with "955".
    display(ERASE + "\3=Clara");
    press({KEY_NUM_5});
    EXPECT_EQ(toUtf8(button(1).display + u' ' + button(1).call.digits()), "955 955");
    EXPECT_EQ(toUtf8(button(0).call.digits()), "");
}

TEST_F(CallManager, ObeysTheEscapeSequencesOfTheDisplay) {
    // Columns count from 0 and include the two octets "\1=", so column 4 is the second n of "Anna"
    // and X makes "AnXa". Column 70 (octal 106) is past the end, and X is lost. Text after the
    // unknown command z is still shown, but not after erase parameter 3 or an octet that is
    // invalid in UTF-8. Of 70 letters, 64 stay, and what follows overwrites the 65th place. The
    // suffix s keeps literals whole that contain a \0.
    const struct {
        std::string message;
        bool utf8;
        std::string shown;
    } cases[] = {
        {"Anna\33[\1;\4HX", true, "AnXa"},
        {"Anna\33[\1;\4H\33[\0K"s, true, "An"},
        {"Anna\33[\1;\106HX", true, "Anna"},
        {"Anna\33[\3KX", true, "Anna"},
        {"Anna\33[zX", true, "AnnaX"},
        {"Anna\33[", true, "Anna"},
        {"B\303\251n\377X", true, "Bén"},
        {"\251a\343\251 \251", false, "Ćać Ć"},
        {std::string(70, 'a') + "z", true, std::string(64, 'a') + "z"},
    };
    for (const auto& [message, utf8, shown] : cases) {
        // FIRST erases the line, so no case sees the text of the one before.
        display(FIRST + message, utf8);
        EXPECT_EQ(toUtf8(button(0).display), shown);
    }
}

TEST_F(CallManager, TakesTheCallerFromWhereTheServerSaysAndAsksTheContacts) {
    setSetting<eDATA_ABKNAME>(1);
    // These positions and lengths reach beyond the text, so the call gets neither a name nor a
    // number.
    display(FIRST + "Ben 4711\33T\377\377\100\377");
    EXPECT_EQ(toUtf8(button(0).call.name() + button(0).call.number()), "");
    // The four octets are the start and length of the name and of the number. Counted from 0 with
    // "\1=" included, "Ben" starts at 2 with 3 characters and "4711" at 6 with 4. A single blank
    // parts them here, so the positions are needed.
    display(FIRST + "Ben 4711\33T\2\3\6\4");
    ASSERT_TRUE(soon([] { return !received(TASK_ADDRBK, PAIR_CALLER).empty(); }));
    // The same answer twice must have the same effect as once.
    for (int answer = 0; answer < 2; ++answer)
        CCallMgr::SetCAContactName(0, u"Benjamin", 7);
    enter(RINGING, LampState::alerting);
    EXPECT_EQ(toUtf8(button(0).display), "Benjamin  4711");
    enter(NATIVE_IDLE, LampState::idle);
    EXPECT_EQ(logged(), "missed Benjamin|4711;");
}

TEST_F(CallManager, DoesNotNameARedirectedCallAfterTheContactThatWasDialled) {
    setSetting<eDATA_ABKNAME>(1);
    const CallUpdateLock beforeAnyTimer;
    display(FIRST + "Ben  202");
    display(FIRST + "Clara  203");
    // Two texts in quick succession lead to one request. Its answer comes when the display already
    // shows Clara, so the name of the contact must not replace hers.
    ASSERT_EQ(received(TASK_ADDRBK, PAIR_CALLER).size(), 1);
    CCallMgr::SetCAContactName(0, u"Benjamin", 7);
    EXPECT_EQ(toUtf8(button(0).display), "Clara  203");
}

TEST_F(CallManager, KeepsTheUsersLabelForAsLongAsItsButtonIsTheSame) {
    LabelEdit edit = *CCallMgr::labelEditOf(3);
    edit.label = u"Send All now";
    ASSERT_TRUE(CCallMgr::SaveLabel(edit));
    label(3, FEATURE, "Send All");
    EXPECT_EQ(toUtf8(button(3).label), "Send All now");
    // After the button was cleared, the same name brings the user's label back, while a different
    // name means another button and shows as it is.
    for (const auto& [name, shown] : {std::pair("Send All", "Send All now"), {"Fax", "Fax"}}) {
        label(3, 0, "");  // a server that has just started may not know the label yet
        label(3, FEATURE, name);
        EXPECT_EQ(toUtf8(button(3).label), shown);
    }
    // The edit that was accepted above is refused now that the button is "Fax"; otherwise the
    // user's text would land on a button it was not written for.
    EXPECT_FALSE(CCallMgr::SaveLabel(edit));

    label(1, APPEARANCE, "201");
    // The list ends after button 1, so button 2 must not keep an assignment.
    label(CCallMgr::END_OF_LIST, 0, "");
    EXPECT_FALSE(button(2).isAssigned());
}

TEST_F(CallManager, PutsTheLetterOfAnAppearanceOnTheSideOfItsKey) {
    setSetting<eDATA_CADISPMODE>(1);
    setSetting<eDATA_PHNSCRWIDTH>(1);
    for (int index = 0; index < 5; ++index)
        label(index, APPEARANCE, "201");
    // The letter follows from the index, 4 being e. In one column it stands before the label.
    EXPECT_EQ(toUtf8(button(4).label), "e:201");
    eModelType = MODELTYPE5311;  // has a second column
    // The labels were composed for the earlier model and must be built again. Buttons 3 and 4 now
    // lie in different columns, so d stands on the left of its label and e on the right.
    CCallMgr::ApplyLabels();
    EXPECT_EQ(toUtf8(button(3).label + u' ' + button(4).label), "d:201 201:e");
}

TEST_F(CallManager, KeepsTheButtonsAfterALogOffOnlyForTheSameUser) {
    // Logs off and on again with the given kind of login, and returns when the phone task has
    // handled both.
    const auto logInAgain = [](MessageKind<> user) {
        sendToTask(TASK_PHONE, USER_LOGGED_OFF);
        sendToTask(TASK_PHONE, user);
        waitForQueuedMessages(TASK_PHONE);
    };
    CCallMgr::ProgAltBtnLabel(0, 0x82, octetsOf("Bob"));
    ButtonConfigs stored;
    // The label reaches the file some time after the call, so the test waits before it logs off.
    ASSERT_TRUE(soon([&] { return PHONE_USER_LABELS.load(stored); }));
    logInAgain(OLD_USER_LOGGED_IN);
    EXPECT_EQ(toUtf8(button(0).label), "Bob");
    logInAgain(NEW_USER_LOGGED_IN);
    // The file must go too, or the next login of an old user would bring back Bob's label.
    EXPECT_FALSE(PHONE_USER_LABELS.load(stored));
    label(0, APPEARANCE, "201");
    EXPECT_EQ(toUtf8(button(0).label), "201");

    CCallMgr::ProgAltBtnLabel(0, 0x82, octetsOf("Ben"));
    sendToTask(TASK_PHONE, NEW_USER_LOGGED_IN);  // the server has logged in another user
    waitForQueuedMessages(TASK_PHONE);
    label(0, APPEARANCE, "201");
    EXPECT_EQ(toUtf8(button(0).label), "201");
}

TEST_F(CallManager, AppliesRestoredLabelsOnceTheChannelStands) {
    ButtonConfigs backup;
    // Button 5 is there to show that a backup may hold a label which is not taken over.
    backup[0].userLabel = backup[5].userLabel = u"Mine";
    ASSERT_TRUE(RESTORED_PHONE_LABELS.save(RESTORED_PHONE_LABELS.encode(backup)));
    CCallMgr::RestoreUserLabels();
    EXPECT_EQ(toUtf8(button(0).label), "201");
    sendToTask(TASK_PHONE, CHANNEL_ACTIVE);
    waitForQueuedMessages(TASK_PHONE);
    // The sum is "Mine" and not "MineMine", because button 5 got no label.
    EXPECT_EQ(toUtf8(button(0).label + button(5).config.userLabel), "Mine");
    // The file is gone once its labels are applied, so a later CHANNEL_ACTIVE cannot apply them
    // again.
    EXPECT_FALSE(RESTORED_PHONE_LABELS.load(backup));
}

TEST(LabelFiles, HaveTheirFixedSizesAndSurviveRecordsWithoutAnEnd) {
    ButtonConfigs buttons;
    for (const auto& [file, size] : {std::pair{PHONE_LABELS, 696},
                                     {MODULE_LABELS, 2376},
                                     {PHONE_USER_LABELS, 672},
                                     {MODULE_USER_LABELS, 2304},
                                     {BUTTON_TYPES, 384}}) {
        // Half a file and one octet more, without any terminator: 349 octets for a size of 696.
        // Decoding must stop at the end of the text, and encoding must still give the full size.
        file.decode(std::string(size / 2 + 1, 'x'), buttons);
        EXPECT_EQ(file.encode(buttons).size(), size) << file.name;
    }
    // The first module button lies within the decoded half and its label has no end, so it is cut
    // to the maximum. The last button lies beyond that half and stays empty.
    EXPECT_EQ(buttons[PHONE_BUTTONS].userLabel.size(), MAX_LABEL_LENGTH);
    EXPECT_TRUE(buttons[MAX_CAFB - 1].userLabel.empty());
}

TEST_F(CallManager, HasNinetySixButtonsWithThreeModules) {
    struct LastKey : ButtonModules {
        // Keeps the look of one key, the last of the modules, and ignores the others.
        void show(int key, const ModuleKey& look) override { last = key == MODULE_BUTTONS ? look : last; }
        ModuleKey last;
    } shown;
    buttonModules.bind(&shown);
    for (int position = 0; position <= MODULE_BUTTONS; ++position)
        CCallMgr::SetFkeuLabel(position, FEATURE, octetsOf(std::to_string(position)), CCallMgr::LabelSource::stimulus);
    // Connects a number of modules and counts the features on the screen. From 1 to 3 modules the
    // count grows by 48, from 25 to 73, which is 24 for each module and 1 that does not depend on
    // them.
    const auto featuresWith = [](int modules) {
        sendToTask(TASK_PHONE, MODULES_CHANGED, {.count = modules});
        waitForQueuedMessages(TASK_PHONE);
        return CallLock(), CPhoneScreen::GetInstance().buttonsOf(PhoneView::features).size();
    };
    EXPECT_EQ(featuresWith(1), 25);
    EXPECT_EQ(featuresWith(3), 73);
    // Group 2, button 63 is the last module button. Its label "71" is its position, as the loop
    // above named the buttons from 0.
    CCallMgr::SwLampMsg({2, 63}, LampRate::ringing, LampKind::status);
    EXPECT_EQ(toUtf8(shown.last.label), "71");
    EXPECT_EQ(shown.last.lamp, LampRate::ringing);
    // `shown` is a local object, so it must be unbound before it goes out of scope.
    buttonModules.bind(nullptr);

    // Right opens the features, Up wraps from the first to the last, and Ok presses it. The
    // request must carry the address of the button that was labelled "71".
    press({KEY_NavRight, KEY_NavUp, KEY_NavOk});
    const auto pressed = received(TASK_PPARSE, BUTTON_REQUEST);
    ASSERT_EQ(pressed.size(), 1);
    EXPECT_EQ((ButtonAddress{pressed[0].group, pressed[0].button}), (ButtonAddress{2, 63}));
}

TEST_F(CallManager, TellsASmallOfficeWhichModulesComeAndGo) {
    constexpr int LRV24 = 10;
    isZpxMode = true;
    // Gives the tunnel task a queue, from which received() can take the frames.
    setTaskMsgQId(TASK_PTUNNEL, msgQCreate(10));
    sendToTask(TASK_PHONE, MODULES_CHANGED, {.count = 2, .firstKind = LRV24});
    sendToTask(TASK_PHONE, MODULES_CHANGED, {});
    sendToTask(TASK_PHONE, CHANNEL_ACTIVE);  // a login reports only modules that are connected
    waitForQueuedMessages(TASK_PHONE);
    isZpxMode = false;
    std::vector<int> told;
    for (const std::vector<uint8_t>& frame : received(TASK_PTUNNEL, FRAME_FOR_SERVER))
        told.push_back(frame.back());
    // The last octet of a frame is 82 for the modules that came and 0 when they went. There is no
    // third frame, since no module is connected at CHANNEL_ACTIVE.
    EXPECT_EQ(told, (std::vector{82, 0}));
}

TEST_F(CallManager, DialsOnceThoughTheKeyWasPressedTwice) {
    // The lock keeps the phone task from running steps of its own, so the loop below decides when
    // a digit is dialled.
    const CallUpdateLock beforeAnyTimer;
    handleDialRequest({.digits = u"202"});
    handleDialRequest({.digits = u"202"});
    // Steps beyond the end of the number must do nothing.
    for (int step = 0; step < 9; ++step)
        dialStrings().runNextStep();
    EXPECT_EQ(dialled(), "202");
}

TEST_F(CallManager, SendsTheRestOfANumberToNoOtherCall) {
    const CallUpdateLock beforeAnyTimer;
    CallModel& model = callModel();
    handleDialRequest({.digits = u"60,4711"});
    model.currentCA = 0;
    model.buttons[0].lamps.callState = LampState::active;
    for (int step = 0; step < 9; ++step) {
        // The first three steps dial "604", across the comma. Then another appearance becomes
        // current, and the remaining 711 must not reach its call.
        if (step == 3)
            model.currentCA = 1;
        dialStrings().runNextStep();
    }
    EXPECT_EQ(dialled(), "604");
}

TEST_F(CallManager, DialsTheNextNumberWithoutTheRestOfTheLast) {
    const CallUpdateLock beforeAnyTimer;
    CallModel& model = callModel();
    model.currentCA = 1;
    // The state of the previous call when the next number is dialled.
    for (const LampState lastCall : {LampState::active, LampState::idle}) {
        handleDialRequest({.digits = u"61,4711"});
        model.buttons[1].lamps.callState = LampState::active;
        // Two steps dial "61" and leave ",4711" pending. The next request must discard it, whether
        // the previous call is still active or already idle, which gives "61202".
        for (int step = 0; step < 2; ++step)
            dialStrings().runNextStep();
        model.buttons[1].lamps.callState = lastCall;
        handleDialRequest({.digits = u"202"});
        for (int step = 0; step < 9; ++step)
            dialStrings().runNextStep();
        EXPECT_EQ(dialled(), "61202");
        model.buttons[1].lamps.callState = LampState::idle;
    }
}

// Blanks, brackets and the hyphen are skipped, but the commas count: 28 digits and 2 commas make
// 30 characters, so the final 89 is cut off.
TEST_F(CallManager, DialsThirtyCharactersOfANumberNotCountingBlanks) {
    std::string digits;
    for (const DialStep& step : dialStepsOf({.digits = u"(0800) 555 12 34,, 123 456 78 90 - 12345 67 89"}))
        digits += step.digits;
    EXPECT_EQ(digits, "0800555123412345678901234567");
}

TEST_F(CallManager, LogsTheNumberOfACallByAKeyThatDials) {
    enter(NATIVE_DIALLING, LampState::active);
    CCallMgr::DcpDisplayControl('B');
    display(FIRST + "Ben  202");  // the phone does not know the digits that were dialled
    enter(NATIVE_IDLE, LampState::idle);
    EXPECT_EQ(logged(), "outgoing Ben|202;");
}

TEST_F(CallManager, DialsTheEmergencyNumberOnceAndForNobodyWhoMeantAnotherKey) {
    constexpr int EMERGENCY_KEY = 2;
    setSetting<eDATA_PHNEMERGNUM>("601");
    enter(RINGING, LampState::alerting);
    recordKeyPress();  // the user answers, which does not end the call
    enter(NATIVE_TALKING, LampState::active);
    enter(NATIVE_IDLE, LampState::idle);
    // The label of this key was "Transfer" until the far end hung up.
    sendToTask(TASK_PHONE, KEY_STROKE, {KEY_Sk1 + EMERGENCY_KEY});
    waitForQueuedMessages(TASK_PHONE);
    EXPECT_TRUE(received(TASK_PPARSE, BUTTON_REQUEST).empty());

    press({KEY_Sk1 + EMERGENCY_KEY, KEY_Sk1 + EMERGENCY_KEY});
    const auto pressed = received(TASK_PPARSE, BUTTON_REQUEST);
    // The drop request shows that the emergency call has begun. The second press must not begin
    // another.
    EXPECT_EQ(std::ranges::count(pressed, DROP_KEY.number, &ButtonMsg::button), 1);
}

// With AGTGREETLOGOUTDEL 0, the greetings of the previous agent are still stored.
TEST_F(CallManager, PlaysNoGreetingsForAnAgentWhoseIdNobodyKnows) {
    {
        // The braces end the lock before receiveAgentIdResponse() is called.
        CallUpdateLock lock;
        callModel().agent = {.greetings = {{.name = u"Hello"}}};
    }
    CCallMgr::receiveAgentIdResponse({});
    // The second pair of parentheses keeps the comma from splitting the macro's argument in two.
    EXPECT_TRUE((CallLock(), callModel().agent.greetings.empty()));
}

TEST_F(CallManager, WithoutAUserKnowsOneAppearanceAndDialsOnlyInAnEmergency) {
    CCallMgr::EnterNativeMode();
    sendToTask(TASK_PHONE, AUTO_DIAL, {.digits = u"202"});
    waitForQueuedMessages(TASK_PHONE);
    EXPECT_TRUE(received(TASK_PPARSE, BUTTON_REQUEST).empty());
    // Without a user, the second appearance does not exist: its ringing changes nothing, while the
    // first one is shown as NATIVE_BUTTON.
    CCallMgr::NativeCS(addressOf(1), RINGING);
    EXPECT_TRUE(CCallMgr::calls().AllCallsIdle());
    CCallMgr::NativeCS(addressOf(0), RINGING);
    EXPECT_EQ(button(NATIVE_BUTTON).state(), LampState::alerting);
    CCallMgr::NativeCS(addressOf(0), NATIVE_IDLE);
    EXPECT_EQ(logged(), "");

    const CallUpdateLock beforeAnyTimer;
    callModel().emergencyDialPending = 1;
    // The first request after the mark is dialled, the second is not.
    for (const std::u16string number : {u"112", u"202"}) {
        handleDialRequest({.digits = number});
        for (int step = 0; step < 9; ++step)
            dialStrings().runNextStep();
    }
    EXPECT_EQ(dialled(), "112");
}

TEST_F(CallManager, KeepsTheScreenOfTheSmallOfficeServer) {
    const auto command = [](const std::string& text) { CCallMgr::DcpSoftKeyMsg(octetsOf("\33" + text), true); };
    // The third text breaks off after "Th". awaitsTemplateText() stays true until the next message
    // brings "ree" and the closing \0.
    command("F\264\12\117\1One\0Two\0Th"s);
    EXPECT_TRUE(CCallMgr::awaitsTemplateText());
    CCallMgr::DcpTemplateTextMsg(octetsOf("ree\0"s), true);
    EXPECT_FALSE(CCallMgr::awaitsTemplateText());
    command("-");
    // Soft keys count from 1 to 4, so 0 and 5 are refused and "No" appears nowhere. "S\4" fills
    // softKeyLabels[3].
    for (const std::string& outOfRange : {"S\0No\0"s, "S\5No\0"s, "F\37\0No\0"s, "F\144\0"s})
        command(outOfRange);
    command("S\4Exit\0"s);
    command("F\122\12\12\12\12\0\33Hx\0\33Hx\0\33N\0\0\0"s);
    // The octet \37 parts the label "Name" from the value "Ben".
    CCallMgr::DcpRemoteAppMsg(octetsOf("\7\27\41Name\37Ben"));

    const LockedRemoteAppData data;
    const auto& fields = data->lines[4].fields;
    ASSERT_EQ(fields.size(), 3);
    EXPECT_EQ(std::tuple(fields[0].width, fields[1].width, fields[2].width), std::tuple(20, 30, 50));
    // The empty softKeyLabels[0] is part of the sum, to show that the refused "S\0" did not write
    // there.
    EXPECT_EQ(toUtf8(fields[2].data + data->softKeyLabels[0] + data->softKeyLabels[3]), "ThreeExit");
    EXPECT_EQ(data->lines[1].fields.size(), RemoteAppData::MAX_FIELDS);
    EXPECT_EQ(toUtf8(data->editLines[0].label + data->editLines[0].value), "NameBen");
    EXPECT_TRUE(data->formComplete);
}

}  // namespace
