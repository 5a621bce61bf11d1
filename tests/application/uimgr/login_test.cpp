#include <gtest/gtest.h>

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/push/pushPort.h"
#include "application/uimgr/loginNotifier.h"
#include "application/uimgr/pushAdmission.h"
#include "core/locks/bootSemaphores.h"
#include "manager/data/backupFlags.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "platform/network/tcpStream.h"
#include "tests/application/53xx/push/trustServers.h"
#include "tests/application/uimgr/phoneTasks.h"

namespace {

using enum PushAdmission;

class Login : public testing::Test {
protected:
    Login() { bootSemaphores.semButtonLabels = semBCreate(0, 0); }
    ~Login() override { semDelete(bootSemaphores.semButtonLabels); }

    void logIn(const char* extension, const char* password) {
        setSetting<eDATA_NVPHONEXT>(extension);
        setSetting<eDATA_NVPHONEPSWD>(password);
        sendToTask(TASK_UIMGR, LOGIN_COMPLETE);
    }
    static bool isHandled(Deadline deadline) { return semTake(bootSemaphores.semButtonLabels, deadline) == 0; }

    PhoneTasks phone;
};

TEST_F(Login, TellsWhetherTheUserIsNew) {
    const std::chrono::seconds timeout = 5s;
    phone.bringToFront(UIAPP_PHONE);
    logIn("", "");
    EXPECT_TRUE(isHandled(timeout));
    EXPECT_EQ(phone.next(TASK_PHONE), phone.named(REGISTERED_WITHOUT_USER));
    EXPECT_TRUE(CCallMgr::IsNativeMode());
    phone.soFar(TASK_WBMONITOR);

    logIn("4711", "secret");
    EXPECT_EQ(phone.next(TASK_PHONE), phone.named(NEW_USER_LOGGED_IN));
    phone.tap(KEY_Msg);  // the user can keep using the phone
    EXPECT_EQ(phone.next(TASK_PHONE), "press message");
    EXPECT_FALSE(isHandled(100ms));
    EXPECT_EQ(setting<eDATA_NVPREVPHONEXT>(), "");  // so the data still belongs to the previous user
    reportUserLoginHandled();
    EXPECT_TRUE(isHandled(timeout));
    EXPECT_EQ(setting<eDATA_NVPREVPHONEXT>(), "4711");
    EXPECT_EQ(phone.next(TASK_PHONE), "release message");

    logIn("4711", "secret");
    EXPECT_TRUE(isHandled(timeout));
    EXPECT_EQ(phone.next(TASK_PHONE), phone.named(OLD_USER_LOGGED_IN));
    EXPECT_FALSE(CCallMgr::IsNativeMode());
    EXPECT_EQ(phone.soFar(TASK_WBMONITOR), phone.named(USER_LOGGED_OFF)) << "it may show pages of the one before";

    static std::string setAside;
    userIsLeaving.bind([] { setAside = setting<eDATA_NVPREVPHONEXT>(); });
    logIn("", "");
    EXPECT_EQ(phone.next(TASK_WBMONITOR), phone.named(USER_LOGGED_OFF));
    EXPECT_EQ(setAside, "4711") << "his server may have refused him only for a moment";
    EXPECT_TRUE(isHandled(timeout));
    EXPECT_FALSE(userIsLoggedIn);
}

TEST_F(Login, FindsThePhoneScreenWhateverTheLastUserHasLeftOpen) {
    for (const UiAppId application : {UIAPP_CALLLOG, UIAPP_CONTACTS}) {
        phone.bringToFront(application);
        phone.soFar(TASK_PHONE);
        sendToTask(TASK_UIMGR, USER_LOGGED_OFF);
        EXPECT_EQ(phone.next(taskOfApplication(application)), "out");
        phone.acknowledge();
        EXPECT_EQ(phone.next(TASK_PHONE), "in");
    }
}

TEST_F(Login, EndsAlsoWhenThePhoneNeverAnswers) {
    setSetting<eDATA_NVPHONEXT>("4712");
    LoginNotifier notifier;
    notifier.onRegistered(false, false);
    const auto begun = LoginNotifier::Clock::now();
    EXPECT_FALSE(isHandled(NO_WAIT));
    notifier.checkDeadline(begun + std::chrono::seconds(10));
    EXPECT_TRUE(isHandled(NO_WAIT));
    EXPECT_EQ(setting<eDATA_NVPREVPHONEXT>(), "4712");
}

TEST_F(Login, KeepsNothingOfAUserWhoLeavesMeanwhile) {
    logIn("4713", "secret");
    EXPECT_EQ(phone.next(TASK_PHONE), phone.named(NEW_USER_LOGGED_IN));
    sendToTask(TASK_UIMGR, USER_LOGGED_OFF);
    EXPECT_TRUE(isHandled(5s));
    reportUserLoginHandled();
    phone.soFar(TASK_PHONE);
    EXPECT_NE(setting<eDATA_NVPREVPHONEXT>(), "4713");
    EXPECT_FALSE(userIsLoggedIn);
}

TEST_F(Login, OpensThePortForPushesOrSwitchesThemOff) {
    const SocketAddress anyPort = SocketAddress::any(AF_INET, 0);
    Descriptor other = listenTcp(anyPort);
    const uint16_t port = localAddressOf(other.get())->port();
    other = {};
    trustServers("10.1.1.1");
    setSetting<eDATA_PUSHPORT>(port);
    const auto registerAgain = [&] {
        logIn("4714", "secret");
        reportUserLoginHandled();
        phone.soFar(TASK_PHONE);
    };
    registerAgain();
    registerAgain();
    EXPECT_TRUE(currentPushPort());
    EXPECT_EQ(setting<eDATA_PUSHCAP>(), "2222");
    sendToTask(TASK_UIMGR, USER_LOGGED_OFF);
    phone.soFar(TASK_PHONE);
    other = listenTcp(anyPort.withPort(port));
    EXPECT_TRUE(other) << "the phone still has it";
    registerAgain();
    EXPECT_EQ(setting<eDATA_PUSHCAP>(), "0000");
    setSetting<eDATA_PUSHCAP>("2222");
    trustServers("");
}

TEST(PushAdmission, IsAnsweredOnTheQueueOfTheQuestion) {
    PhoneTasks phone;
    const int answers = msgQCreate(1);
    sendToTask(TASK_UIMGR, PUSH_ADMISSION_REQUEST, {.answerQueue = answers, .seed = 4711});
    const PushAnswerMsg answer = TaskMessage::receive(answers, 5s).value().get(PUSH_ANSWER).value();
    EXPECT_EQ(answer.admission, granted);
    EXPECT_EQ(answer.seed, 4711);
    msgQDelete(answers);
}

TEST(PushAdmission, FollowsTheCapabilitiesAndTheCalls) {
    const PushContext idle{.capabilities = "2222"};
    const PushContext inCall{.capabilities = "2222", .offHook = true, .callActive = true};
    const PushContext editing{.capabilities = "2222", .editing = true};
    const PushContext administered{.capabilities = "2222", .mustNotBeDisturbed = true};
    const PushContext bargeOnly{.capabilities = "0012"};
    const PushContext threeDigits{.capabilities = "222"};
    const struct {
        PushType pushType;
        bool barge;
        const PushContext& situation;
        PushAdmission answer;
    } cases[] = {
        {PushType::display, false, idle, granted},        {PushType::display, false, inCall, deferred},
        {PushType::display, true, inCall, granted},       {PushType::display, true, administered, rejected},
        {PushType::display, false, bargeOnly, disabled},  {PushType::display, true, bargeOnly, granted},
        {PushType::topLine, false, editing, deferred},    {PushType::topLine, false, bargeOnly, granted},
        {PushType::topLine, true, threeDigits, disabled}, {PushType::receive, false, inCall, rejected},
        {PushType::receive, false, editing, granted},     {PushType::transmit, true, bargeOnly, disabled},
        {PushType::audio, true, bargeOnly, disabled},     {PushType::subscribe, true, idle, rejected},
    };
    for (const auto& [pushType, barge, situation, answer] : cases)
        EXPECT_EQ(admitPush(pushType, barge, situation), answer)
            << "type " << static_cast<int>(pushType) << (barge ? ", barge, " : ", normal, ") << situation.capabilities;
}

}  // namespace
