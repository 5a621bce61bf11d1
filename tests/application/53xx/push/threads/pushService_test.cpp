#include <gtest/gtest.h>

#include <list>

#include "application/53xx/push/subscribeTask.h"
#include "application/browser/pushedPage.h"
#include "core/messages/to/topLine.h"
#include "core/text/utf8Text.h"
#include "manager/audio/audio/push/audioPush.h"
#include "tests/application/53xx/push/runningPushService.h"

namespace {

class PushService : public testing::Test, protected RunningPushService {};

const char* const ACCEPTED = "x-Push-Status: 200 Push Message Accepted\n";

TEST_F(PushService, BringsEveryPushToItsEnd) {
    EXPECT_NE(push("topline", "/text").find(ACCEPTED), std::string::npos);
    const auto text = next(TASK_TOPLINE, TOP_LINE_PUSH);
    ASSERT_TRUE(text);
    EXPECT_EQ(toUtf8(text->text), "Fire drill");
    EXPECT_EQ(text->alerts, 2);

    EXPECT_NE(push("receive", "/sound?zone=7").find(ACCEPTED), std::string::npos);
    const auto sound = next(TASK_AUDIO, START_AUDIO_PUSH);
    ASSERT_TRUE(sound);
    EXPECT_EQ(sound->mode + sound->codec + sound->codecSize + sound->timerValue, "RECEIVEPCMU4020");
    EXPECT_EQ(server.requests().back().path(), "/sound?zone=7&rtpLPort=" + sound->localPort);

    EXPECT_NE(push("display", "/page").find(ACCEPTED), std::string::npos);
    const auto page = next(TASK_WBMONITOR, SHOW_PAGE);
    ASSERT_TRUE(page);
    EXPECT_EQ(page->url, server.url("/page"));
    EXPECT_TRUE(page->isRedirectAllowed(server.url("/moved")));
    EXPECT_FALSE(page->isRedirectAllowed("http://192.0.2.1/"));

    EXPECT_NE(push("subscribe", "/subscribe").find(ACCEPTED), std::string::npos);
    EXPECT_EQ(next(TASK_SUBSCRIBE, SUBSCRIBE_AGAIN), "");
    EXPECT_NE(push("subscribe", "/subscribe").find("x-Push-Status: 503"), std::string::npos);
}

TEST_F(PushService, FollowsNoServerElsewhere) {
    push("topline", "/elsewhere");
    push("receive", "/text");
    push("receive", "/sound");
    EXPECT_TRUE(next(TASK_AUDIO, START_AUDIO_PUSH));  // by now the earlier pushes have ended
    EXPECT_FALSE(next(TASK_TOPLINE, TOP_LINE_PUSH, NO_WAIT));
}

TEST_F(PushService, AnswersBesideStrangersWhoHoldAllConnections) {
    std::list<TcpStream> strangers;
    while (strangers.size() < 100)
        strangers.emplace_back(connect()).sendAll(octetsOf("POST /forms/push HTTP/1.0\r\nContent-Le"), 5s);
    EXPECT_NE(push("topline", "/text").find(ACCEPTED), std::string::npos);
    EXPECT_TRUE(next(TASK_TOPLINE, TOP_LINE_PUSH));
}

TEST_F(PushService, DropsWhatIsUnderWayWhenTheUserLeaves) {
    push("topline", "/silence");
    const Deadline deadline = 5s;
    while (server.requests().empty() && !deadline.passed())
        taskDelay(10ms);
    const auto before = Deadline::Clock::now();
    closePushPort();
    EXPECT_TRUE(websOpenListen(0));
    push("topline", "/text");
    const auto text = next(TASK_TOPLINE, TOP_LINE_PUSH);
    ASSERT_TRUE(text);
    EXPECT_EQ(toUtf8(text->text), "Fire drill");
    EXPECT_LT(Deadline::Clock::now() - before, 5s);  // the timeout for the silent server is 15 s
}

}  // namespace
