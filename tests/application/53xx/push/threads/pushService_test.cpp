#include <gtest/gtest.h>

#include <list>
#include <map>

#include "application/53xx/push/pushPort.h"
#include "application/53xx/push/pushTask.h"
#include "application/53xx/push/subscribeTask.h"
#include "application/browser/pushedPage.h"
#include "application/browser/url.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "core/messages/to/uiManager.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/data/setting.h"
#include "tests/support/webServer.h"

namespace {

int grantEverything() {
    return Inbox(TASK_UIMGR).serve({.take = [](const TaskMessage& message) {
        const auto question = message.get(message.is(PUSH_ASKS) ? PUSH_ASKS : PUSHED_CONTENT_ASKS);
        return question && sendToQueue(question->answerQueue, PUSH_ANSWER, {.admission = PushAdmission::granted});
    }});
}

std::string contentAt(const WebRequest& request) {
    const std::string path = request.path();
    if (path.starts_with("/text"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Topline>Fire drill</Topline></Response>");
    if (path.starts_with("/sound"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Audio><Url href='RTPRx://START'/></Audio></Response>");
    if (path.starts_with("/subscribe"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Subscribe type='all'/></Response>");
    return path.starts_with("/elsewhere") ? webAnswer(302, "", "Location: /text") : "";  // or silence
}

// The service between its neighbours, whom the test plays.
class RunningPushService : public testing::Test {
protected:
    RunningPushService() {
        for (const int task : {TASK_UIMGR, TASK_WBPUSH, TASK_TOPLINE, TASK_AUDIO, TASK_SUBSCRIBE, TASK_WBMONITOR})
            setTaskMsgQId(task, m_queues[task] = msgQCreate(20));
        m_tasks = {taskSpawn("tUIMgr", 149, 0, 0, grantEverything), taskSpawn("tWBPush", 150, 0, 0, tWBPush)};
        setSettingFromText(eDATA_TPSLIST, "127.0.0.1:" + std::to_string(m_server.port()));
        EXPECT_TRUE(websOpenListen(0));  // any that is free
    }
    ~RunningPushService() override {
        closePushPort();
        for (const int task : m_tasks) {
            taskDelete(task);
            taskJoin(task, WAIT_FOREVER);
        }
        for (const auto& [task, queue] : m_queues) {
            setTaskMsgQId(task, 0);
            msgQDelete(queue);
        }
        setSettingFromText(eDATA_TPSLIST, "");
    }

    static Descriptor connect() {
        const uint16_t port = localAddressOf(currentPushPort()->descriptor())->port();
        return connectTcp(SocketAddress::of("127.0.0.1", port).value(), 5s);
    }

    // What the sender of the push is answered.
    std::string push(const std::string& type, const std::string& path) const {
        const std::string document =
            "<Push alert='2' type='" + type + "'><go href='" + m_server.url(path) + "'/></Push>";
        const std::string form = "XMLData=" + url_escape(document);
        TcpStream stream(connect());
        stream.sendAll(
            octetsOf("POST /forms/push HTTP/1.0\r\nContent-Length: " + std::to_string(form.size()) + "\r\n\r\n" + form),
            5s);
        std::vector<uint8_t> answer(2000);
        return std::string(textOf(std::span(answer).first(stream.receiveExactly(answer, 5s).count)));
    }

    template <typename Content>
    std::optional<Content> next(int task, MessageKind<Content> kind, Deadline deadline = 5s) {
        const auto message = TaskMessage::receive(m_queues[task], deadline);
        return message ? message->get(kind) : std::nullopt;
    }

    const WebServer m_server{contentAt};

private:
    std::map<int, int> m_queues;
    std::vector<int> m_tasks;
};

const char* const ACCEPTED = "x-Push-Status: 200 Push Message Accepted\n";

TEST_F(RunningPushService, BringsEveryPushToItsEnd) {
    EXPECT_NE(push("topline", "/text").find(ACCEPTED), std::string::npos);
    const auto text = next(TASK_TOPLINE, TOP_LINE_PUSH);
    ASSERT_TRUE(text);
    EXPECT_EQ(text->text, u"Fire drill");
    EXPECT_EQ(text->alerts, 2);

    EXPECT_NE(push("receive", "/sound?zone=7").find(ACCEPTED), std::string::npos);
    const auto sound = next(TASK_AUDIO, START_AUDIO_PUSH);
    ASSERT_TRUE(sound);
    EXPECT_EQ(sound->mode + sound->codec + sound->codecSize + sound->timerValue, "RECEIVEPCMU4020");
    EXPECT_EQ(m_server.requests().back().path(), "/sound?zone=7&rtpLPort=" + sound->localPort);

    EXPECT_NE(push("display", "/page").find(ACCEPTED), std::string::npos);
    const auto page = next(TASK_WBMONITOR, SHOW_PAGE);
    ASSERT_TRUE(page);
    EXPECT_EQ(page->url, m_server.url("/page"));

    EXPECT_NE(push("subscribe", "/subscribe").find(ACCEPTED), std::string::npos);
    EXPECT_EQ(next(TASK_SUBSCRIBE, SUBSCRIBE_AGAIN), "");
    EXPECT_NE(push("subscribe", "/subscribe").find("x-Push-Status: 503"), std::string::npos);
}

TEST_F(RunningPushService, FollowsNoServerElsewhere) {
    push("topline", "/elsewhere");
    push("receive", "/text");
    push("receive", "/sound");
    EXPECT_TRUE(next(TASK_AUDIO, START_AUDIO_PUSH));  // by now the others have ended
    EXPECT_FALSE(next(TASK_TOPLINE, TOP_LINE_PUSH, NO_WAIT));
}

TEST_F(RunningPushService, AnswersBesideStrangersWhoHoldAllConnections) {
    std::list<TcpStream> strangers;
    while (strangers.size() < 100)
        strangers.emplace_back(connect()).sendAll(octetsOf("POST /forms/push HTTP/1.0\r\nContent-Le"), 5s);
    EXPECT_NE(push("topline", "/text").find(ACCEPTED), std::string::npos);
    EXPECT_TRUE(next(TASK_TOPLINE, TOP_LINE_PUSH));
}

TEST_F(RunningPushService, DropsWhatIsUnderWayWhenTheUserLeaves) {
    push("topline", "/silence");
    const Deadline patience = 5s;
    while (m_server.requests().empty() && !patience.passed())
        taskDelay(10ms);
    const auto before = Deadline::Clock::now();
    closePushPort();
    EXPECT_TRUE(websOpenListen(0));
    push("topline", "/text");
    EXPECT_EQ(next(TASK_TOPLINE, TOP_LINE_PUSH)->text, u"Fire drill");
    EXPECT_LT(Deadline::Clock::now() - before, 5s);  // the silent server would have had 15
}

}  // namespace
