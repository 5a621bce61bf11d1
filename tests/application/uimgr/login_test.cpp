#include <gtest/gtest.h>

#include "application/uimgr/loginNotice.h"
#include "application/uimgr/pushAdmission.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/locks/bootSemaphores.h"
#include "manager/data/dataMgr.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

std::string loginMessage(MessageSubType kind) {
    return std::to_string(mtRASLOGIN) + "/" + std::to_string(kind);
}

class Login : public testing::Test {
protected:
    Login() { bootSemaphores.semButtonLabels = semBCreate(0, 0); }
    ~Login() override { semDelete(bootSemaphores.semButtonLabels); }

    void logIn(const char* extension, const char* password) {
        settings.setValue_str(eDATA_NVPHONEXT, extension, SET_BY_APP);
        settings.setValue_str(eDATA_NVPHONEPSWD, password, SET_BY_APP);
        sendToTask(TASK_UIMGR, mtRASLOGIN, 0);
    }
    static bool isHandled(int ticks) { return semTake(bootSemaphores.semButtonLabels, ticks) == 0; }

    PhoneTasks phone;
    CDataMgr& settings = *CDataMgr::getInstance();
};

TEST_F(Login, TellsWhetherTheUserIsNew) {
    const int patience = 5 * sysClkRateGet();
    logIn("", "");
    EXPECT_TRUE(isHandled(patience));
    EXPECT_EQ(phone.next(TASK_PHONE), loginMessage(stUNNAMED));
    EXPECT_TRUE(CUIMgr::getInstance()->unnamedUser);

    logIn("4711", "secret");
    EXPECT_EQ(phone.next(TASK_PHONE), loginMessage(stNEWUSER));
    phone.tap(KEY_Msg);  // the phone stays in use meanwhile
    EXPECT_EQ(phone.next(TASK_PHONE), "press message");
    EXPECT_FALSE(isHandled(sysClkRateGet() / 10));
    EXPECT_EQ(settings.getValue_str(eDATA_NVPREVPHONEXT), "");  // the backup still goes to the one before
    reportUserLoginHandled();
    EXPECT_TRUE(isHandled(patience));
    EXPECT_EQ(settings.getValue_str(eDATA_NVPREVPHONEXT), "4711");
    EXPECT_EQ(phone.next(TASK_PHONE), "release message");

    logIn("4711", "secret");
    EXPECT_TRUE(isHandled(patience));
    EXPECT_EQ(phone.next(TASK_PHONE), loginMessage(stOLDUSER));
    EXPECT_FALSE(CUIMgr::getInstance()->unnamedUser);
}

TEST_F(Login, EndsAlsoWhenThePhoneNeverAnswers) {
    settings.setValue_str(eDATA_NVPHONEXT, "4712", SET_BY_APP);
    LoginNotice notice;
    notice.begin(false, false);
    const auto begun = LoginNotice::Clock::now();
    EXPECT_FALSE(isHandled(NO_WAIT));
    notice.checkTime(begun + std::chrono::seconds(10));
    EXPECT_TRUE(isHandled(NO_WAIT));
    EXPECT_EQ(settings.getValue_str(eDATA_NVPREVPHONEXT), "4712");
}

TEST_F(Login, KeepsNothingOfAUserWhoLeavesMeanwhile) {
    logIn("4713", "secret");
    EXPECT_EQ(phone.next(TASK_PHONE), loginMessage(stNEWUSER));
    sendToTask(TASK_UIMGR, mtLOCALKEYS, stUSERLOGOFF);
    EXPECT_TRUE(isHandled(5 * sysClkRateGet()));
    reportUserLoginHandled();
    phone.soFar(TASK_PHONE);
    EXPECT_NE(settings.getValue_str(eDATA_NVPREVPHONEXT), "4713");
    EXPECT_TRUE(CUIMgr::getInstance()->TmpUserLoggedOn);
}

TEST_F(Login, OpensThePortForPushesOrSwitchesThemOff) {
    static std::atomic<bool> portInUse;
    portInUse = false;
    const Neighbour trusted(websCheckTPSList, [] { return true; });
    const Neighbour opens(websOpenListen, [](int) { return !portInUse.exchange(true); });
    const auto registerAgain = [&] {
        logIn("4714", "secret");
        reportUserLoginHandled();
        phone.soFar(TASK_PHONE);
    };
    {
        const Neighbour closes(websCloseListen, [] { portInUse = false; });
        registerAgain();
        registerAgain();
        EXPECT_TRUE(portInUse);
        EXPECT_EQ(settings.getValue_str(eDATA_PUSHCAP), "2222");
    }
    registerAgain();  // somebody else has the port
    EXPECT_EQ(settings.getValue_str(eDATA_PUSHCAP), "0000");
    settings.setValue_str(eDATA_PUSHCAP, "2222", SET_BY_APP);
}

TEST(PushAdmission, IsAnsweredOnTheQueueOfTheQuestion) {
    PhoneTasks phone;
    const int answers = msgQCreate(1, sizeof(PushStateRequest), 0);
    sendToTask(TASK_UIMGR, PushStateRequest{.seed = 4711}, mtPUSHADMISSION, stPUSHASK, answers);
    PushStateRequest answer;
    ASSERT_GT(msgQReceive(answers, &answer, sizeof answer, 5 * sysClkRateGet()), 0);
    EXPECT_EQ(answer.header.nSubType, stGRANT);
    EXPECT_EQ(answer.seed, 4711);
    msgQDelete(answers);
}

TEST(PushAdmission, FollowsTheCapabilitiesAndTheCalls) {
    const PushSituation idle{.capabilities = "2222"};
    const PushSituation inCall{.capabilities = "2222", .offHook = true, .callActive = true};
    const PushSituation editing{.capabilities = "2222", .editing = true};
    const PushSituation administered{.capabilities = "2222", .mustNotBeDisturbed = true};
    const PushSituation bargeOnly{.capabilities = "0012"};
    const PushSituation threeDigits{.capabilities = "222"};
    const struct {
        int pushType;
        bool barge;
        const PushSituation& situation;
        MessageSubType answer;
    } cases[] = {
        {0, false, idle, stGRANT},
        {0, false, inCall, stDEFER},
        {0, true, inCall, stGRANT},
        {1, false, editing, stDEFER},
        {6, false, inCall, stREJECT},
        {6, false, editing, stGRANT},
        {0, true, administered, stREJECT},
        {0, false, bargeOnly, stPUSHDISABLED},
        {0, true, bargeOnly, stGRANT},
        {1, false, bargeOnly, stGRANT},
        {2, true, bargeOnly, stPUSHDISABLED},
        {7, true, bargeOnly, stPUSHDISABLED},
        {1, true, threeDigits, stPUSHDISABLED},
        {3, true, idle, stREJECT},
        {10, true, idle, stREJECT},
        {-1, true, idle, stREJECT},
    };
    for (const auto& [pushType, barge, situation, answer] : cases)
        EXPECT_EQ(admitPush(pushType, barge, situation), answer)
            << "type " << pushType << (barge ? ", barge, " : ", normal, ") << situation.capabilities;
}

}  // namespace
