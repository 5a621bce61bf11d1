// Runs the push service. The test stands in for a UI manager that accepts every push, and for a server with content for
// each kind of push.
#pragma once

#include <map>

#include "application/53xx/push/pushPort.h"
#include "application/53xx/push/pushTask.h"
#include "application/browser/pageUrl.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/uiManager.h"
#include "tests/application/53xx/push/trustServers.h"
#include "tests/support/webServer.h"

inline int grantEverything() {
    return Inbox(TASK_UIMGR).serve({.handle = [](const TaskMessage& message) {
        const auto question =
            message.get(message.is(PUSH_ADMISSION_REQUEST) ? PUSH_ADMISSION_REQUEST : PUSHED_CONTENT_ADMISSION_REQUEST);
        return question && sendToQueue(question->answerQueue, PUSH_ANSWER, {.admission = PushAdmission::granted});
    }});
}

inline std::string contentAt(const WebRequest& request) {
    const std::string path = request.path();
    if (path.starts_with("/text"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Topline>Fire drill</Topline></Response>");
    if (path.starts_with("/sound"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Audio><Url href='RTPRx://START'/></Audio></Response>");
    if (path.starts_with("/subscribe"))
        return webAnswer(200, "<?xml version='1.0'?><Response><Subscribe type='all'/></Response>");
    // If the response is empty, the server does not respond.
    return path.starts_with("/elsewhere") ? webAnswer(302, "", "Location: /text") : "";
}

class RunningPushService {
public:
    RunningPushService() {
        for (const int task : {TASK_UIMGR, TASK_WBPUSH, TASK_TOPLINE, TASK_AUDIO, TASK_SUBSCRIBE, TASK_WBMONITOR})
            setTaskMsgQId(task, m_queues[task] = msgQCreate(20));
        m_tasks = {taskSpawn("tUIMgr", 149, 0, 0, grantEverything), taskSpawn("tWBPush", 150, 0, 0, tWBPush)};
        trustServers("127.0.0.1:" + std::to_string(server.port()));
        websOpenListen(0);  // any free port
    }
    ~RunningPushService() {
        closePushPort();
        for (const int task : m_tasks) {
            taskDelete(task);
            taskJoin(task, WAIT_FOREVER);
        }
        for (const auto& [task, queue] : m_queues) {
            setTaskMsgQId(task, 0);
            msgQDelete(queue);
        }
        trustServers("");
    }

    static Descriptor connect() {
        const uint16_t port = localAddressOf(currentPushPort()->descriptor())->port();
        return connectTcp(SocketAddress::of("127.0.0.1", port).value(), 5s);
    }

    // Pushes the content at this path, and returns the phone's response to the push server.
    std::string push(const std::string& type, const std::string& path) const {
        const std::string document = "<Push alert='2' type='" + type + "'><go href='" + server.url(path) + "'/></Push>";
        const std::string form = "XMLData=" + url_escape(document);
        TcpStream stream(connect());
        stream.sendAll(
            octetsOf("POST /forms/push HTTP/1.0\r\nContent-Length: " + std::to_string(form.size()) + "\r\n\r\n" + form),
            5s);
        std::vector<uint8_t> answer(2000);
        return std::string(textOf(std::span(answer).first(stream.receiveExactly(answer, 5s).count)));
    }

    // Returns the next message to the task, or std::nullopt if it is of another kind or does not arrive in time.
    template <typename Content>
    std::optional<Content> next(int task, MessageKind<Content> kind, Deadline deadline = 5s) {
        const auto message = TaskMessage::receive(m_queues[task], deadline);
        return message ? message->get(kind) : std::nullopt;
    }

    const WebServer server{contentAt};

private:
    std::map<int, int> m_queues;
    std::vector<int> m_tasks;
};
