// Sends the server's frames to the real call manager and its screen while "tPhone" handles keys.
#include <gmock/gmock.h>

#include "application/53xx/phone/buttons/featureCodes.h"
#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/phoneDelegates.h"
#include "application/53xx/phone/phoneTask.h"
#include "application/53xx/phone/remoteApp/remoteAppTask.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keypadKeys.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/ras/ccms/serverStimuli.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/manager/ras/hexOctets.h"
#include "tests/support/caughtUp.h"
#include "tests/support/fuzz.h"

namespace {

constexpr const char* APPEARANCES = "BF 08 E1 45 01 8C 00 32 30 31 BF 08 E1 45 02 8C 00 32 30 31";
constexpr const char* SEEDS[] = {
    APPEARANCES,
    "A9 E0 07 01 0E 05 00 03 03 1B A2 A0 0B A2 80 05 A3 83 04 41 6F 00 0F 88",
    "BF 07 E7 1B 5B 02 4B 01 3D A3 83 04 41 A4 80 13 0E 02 6F 00 0F 6F 00 0E",
    "A3 83 04 42 BF 0F E7 1B 5B 02 4B 01 3D 42 65 6E 20 20 32 30 32 A4 80 13 0E 04",
    "BF 10 E7 1B 5B 02 4B 62 3D 41 6E 6E 61 20 20 32 30 31 A4 80 13 10 03 68 00 10 4B",
    "BF 07 E7 1B 5B 02 4B 61 3D 6F 00 0E 6F 00 0F A3 83 04 42",
    "6A 00 0E 60 00 0F 6F 00 10 6F 00 11 BF 07 E7 1B 5B 02 4B 62 3D",
    "62 00 10 60 00 11 6D 00 0E 60 00 10",
    "6F 00 14 60 00 14 6F 00 16 6D 00 16 BF 08 E7 1B 5B 02 4B 42 65 6E",
    "40 A4 80 13 0E 05 A4 80 13 10 09 6A 00 10 89 A3 83 04 30",
    "A4 80 13 0E 00 60 00 0E BF 05 E7 1B 5B 02 4B A3 83 04 41 84",
    "AC E3 1B 54 02 05 09 03 41 C4 9E 7F 20 A6 E3 1B 5B 05 48 41",
    "6F 00 0C 6F 00 14 62 01 02 6D 02 20 A3 93 2F 01 A4 81 13 02 05",
    "A7 E1 45 04 00 53 65 6E A6 E1 45 04 60 64 21 A6 E1 45 48 21 58 59 BF 07 E1 46 03 82 00 C3 A4",
    "A4 EA 01 76 08 A2 EA 00 A3 80 11 02 A3 80 1A 49 A3 80 1A 4A A3 80 1F 00",
    "A4 E1 A3 C5 00 A5 E1 27 20 60 BF A3 E1 53 AC",
    "BF 0B E7 1B 46 11 00 48 65 6C 6C 6F 00 BF 07 E7 1B 53 01 4F 4B 00 A4 E3 1B 41 44 A3 E3 1B 2B",
    "BF 0E E7 1B 46 A4 19 59 41 00 1B 4E 42 00 43 BF 04 E7 44 45 00",
    "BF 0A E8 01 01 13 05 41 1F 42 43 00",
    "01 01 32 30 32 1F 42 65 6E 00",
    "02 03 32 30 32 1F 42 65 6E 1F 0E 05 00 03 03 1B 1F 3C 00 00 00 FF",
};

// Supports either all features or none.
struct Server : CallServerDelegate {
    std::atomic<bool> isModern{false};
    bool supportsEnbloc() override { return isModern; }
    bool sendsCallStates() override { return isModern; }
    bool allowsEditDialling() override { return isModern; }
};

class Stimuli : public testing::Test {
protected:
    Stimuli() {
        callServerDelegate.bind(&m_capabilities);
        CMultiLingual::getInstance()->setLanguage(CMultiLingual::BUILT_IN);
        setTaskMsgQId(TASK_PHONE, msgQCreate(200));
        m_phone = taskSpawn("tPhone", 150, 0, 0, tPhone);
        displayState.focusApplication = UIAPP_PHONE;
        sendToTask(TASK_PHONE, SYSTEM_INIT, {});
        sendToTask(TASK_PHONE, FOCUS_SET, {.application = UIAPP_PHONE, .gained = true});
        logIn();
    }
    ~Stimuli() override {
        sendToTask(TASK_PHONE, SHUTDOWN);
        taskJoin(m_phone, WAIT_FOREVER);
        endScreens();
        callServerDelegate.bind(nullptr);
    }

    void logIn() {
        CCallMgr::updateServerFeatures();
        sendToTask(TASK_PHONE, NEW_USER_LOGGED_IN);
        ASSERT_TRUE(waitForQueuedMessages(TASK_PHONE));
        execute(fromHex(APPEARANCES));
    }

    // Adds a valid header, since the call manager would not see the content of a frame with an invalid one.
    void execute(OctetView messages) {
        std::vector<uint8_t> frame{static_cast<uint8_t>(std::min<size_t>(messages.size() + 4, 255)), 0, 0x11, 0};
        frame.insert(frame.end(), messages.begin(), messages.end());
        frame.shrink_to_fit();
        m_server.executeFrame(frame);
    }

    Server m_capabilities;
    TemporarySettings m_settings;
    DisplayPicture m_display{MODELTYPE5341};
    UserStimuli m_user;
    ServerStimuli m_server{m_user};
    int m_phone;
};

// The server switches the speaker off and on and reports the number as complete before the audio task has reacted.
TEST_F(Stimuli, WaitForTheHookThatAnEarlierOneHasMoved) {
    setTaskMsgQId(TASK_AUDIO, msgQCreate(50));
    const int slowAudio = taskSpawn("tAudio", 150, 0, 0, [] {
        return Inbox(TASK_AUDIO).serve({.handle = [](const TaskMessage& message) {
            if ((message.is(SPEAKER_ON) || message.is(DISCONNECT)) && taskDelay(100ms) == 0)
                audioStatus.transducer = message.is(SPEAKER_ON) ? Transducer::speaker : Transducer::none;
            return true;
        }});
    });
    CUIMgr::getInstance()->hookBelongsToCalls = true;
    audioStatus.transducer = Transducer::speaker;
    execute(fromHex("6F 00 0E 6F 00 0F"));
    for (const int key : {KEY_NUM_2, KEY_NUM_0, KEY_NUM_2})
        sendToTask(TASK_PHONE, KEY_STROKE, {key});
    EXPECT_TRUE(waitForQueuedMessages(TASK_PHONE));

    execute(fromHex("84 89 A3 83 04 42"));
    EXPECT_TRUE(CCallMgr::isOffHookInCall());
    EXPECT_THAT(shownTexts(), testing::HasSubstr("Active Call"));
    sendToTask(TASK_AUDIO, SHUTDOWN);
    taskJoin(slowAudio, WAIT_FOREVER);
    setTaskMsgQId(TASK_AUDIO, 0);  // otherwise other tests would wait for this task
    EXPECT_EQ(audioStatus.transducer, Transducer::speaker);
}

class Fuzz : public Stimuli {
protected:
    Fuzz() {
        setSetting<eDATA_CALLCTRSTAT>(1);
        setSetting<eDATA_LOGUNSEEN>(1);
        setSetting<eDATA_CALL_LOG_JOURNAL>(1);
        setSetting<eDATA_PHNEDITDIAL>(1);
        setSetting<eDATA_PHNEMERGNUM>("112");
        setTaskMsgQId(TASK_REMOTEAPP, msgQCreate(200));
        sendToTask(TASK_REMOTEAPP, SYSTEM_INIT, {});
        m_remoteApp = taskSpawn("tRemoteApp", 150, 0, 0, tRemoteApp);
    }
    ~Fuzz() override {
        sendToTask(TASK_REMOTEAPP, SHUTDOWN);
        taskJoin(m_remoteApp, WAIT_FOREVER);
    }

    // Gives the focus to the server's own screens or to those of the phone.
    void giveScreenTo(UiAppId application) {
        displayState.focusApplication = application;
        for (const UiAppId each : {UIAPP_PHONE, UIAPP_REMOTEAPP})
            sendToTask(taskOfApplication(each), FOCUS_SET, {.application = each, .gained = each == application});
    }

    // Changes what can change besides keys and stimuli: buttons, modes, modules, the focus and the hook.
    void changeTheSurroundings() {
        constexpr int FEATURES[] = {FEATURE_SEND_ALL_CALLS, FEATURE_AUX_WORK, FEATURE_CONFERENCE_DISPLAY,
                                    FEATURE_TEAM_BUTTON,    FEATURE_SWAP,     FEATURE_ENHANCED_FORWARD};
        const int button = 3 + m_random() % 2;
        CCallMgr::SetBtnLabel(button, 0, octetsOf("Feature"), CCallMgr::LabelSource::stimulus);
        CCallMgr::SetButtonFeature(button, FEATURES[m_random() % std::size(FEATURES)]);
        CCallMgr::setSmallOfficeMode(oneIn(2));
        setSetting<eDATA_DBMERGESTAT>(oneIn(4));
        sendToTask(TASK_PHONE, MODULES_CHANGED, {.count = static_cast<int>(m_random() % 4)});
        giveScreenTo(oneIn(2) ? UIAPP_REMOTEAPP : UIAPP_PHONE);
        const bool offHook = oneIn(2);
        audioStatus.transducer = offHook ? Transducer::handset : Transducer::none;
        sendToTask(TASK_PHONE, offHook ? WENT_OFF_HOOK : WENT_ON_HOOK);
        if (!oneIn(8))
            return;
        m_capabilities.isModern = oneIn(2);
        if (oneIn(4))
            CCallMgr::EnterNativeMode();
        else
            CCallMgr::LeaveNativeMode();
    }
    bool oneIn(unsigned cases) { return m_random() % cases == 0; }

    std::mt19937 m_random;
    int m_remoteApp;
};

TEST_F(Fuzz, Frames) {
    std::vector<std::string> seeds;
    for (const char* seed : SEEDS)
        seeds.emplace_back(textOf(fromHex(seed)));
    fuzz(seeds, 3000, [&](std::string_view messages) {
        const KeyMsg key{keypadKeys()[m_random() % keypadKeys().size()].code};
        if (oneIn(4)) {
            if (displayState.focusApplication == UIAPP_PHONE)
                sendToTask(TASK_PHONE, KEY_STROKE, key);
            else
                sendToTask(TASK_REMOTEAPP, KEY_PRESSED, key);
        }
        execute(octetsOf(messages));
        if (!oneIn(32))
            return;
        ASSERT_TRUE(waitForQueuedMessages(TASK_PHONE) && waitForQueuedMessages(TASK_REMOTEAPP));
        m_display.paint();
        changeTheSurroundings();
    });

    ASSERT_TRUE(waitForQueuedMessages(TASK_PHONE));  // the queue has space again
    giveScreenTo(UIAPP_PHONE);
    CCallMgr::setSmallOfficeMode(false);
    sendToTask(TASK_PHONE, USER_LOGGED_OFF);
    logIn();
    ASSERT_TRUE(waitForQueuedMessages(TASK_PHONE));
    EXPECT_TRUE(CCallMgr::calls().AllCallsIdle());
    EXPECT_FALSE((CallLock(), callModel().anyCall(LampState::inUseElsewhere)));
    EXPECT_THAT(shownTexts(), testing::HasSubstr("Logged Out\n201\n201\n"));
}

}  // namespace
