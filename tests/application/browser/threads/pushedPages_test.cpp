/*
 * Queues pushed page addresses and follows each one until its sender hears how it ended.
 * fetchNext() starts a load, and handle() takes the outcome: a failed page ends there, a loaded
 * one makes it ask the UI manager for admission. The answer goes to handle() again, which then
 * gives out the page or nothing. The fixture plays both the UI manager and the sender, with a
 * message queue for each.
 */
#include "application/browser/view/pushedPages.h"

#include "tests/application/browser/pageLoading.h"

namespace {

class Pushing : public PageLoading {
protected:
    Pushing() { setTaskMsgQId(TASK_UIMGR, m_uiManager); }
    ~Pushing() override {
        // Withdraws the queue before it is deleted, so that no message goes to a queue that is
        // gone.
        setTaskMsgQId(TASK_UIMGR, 0);
        msgQDelete(m_uiManager);
        msgQDelete(m_sender);
    }

    void push(const std::string& url) { pushes.add({.url = url, .alertTones = 2, .resultQueue = m_sender, .seed = 7}); }
    // Returns the seed of the question with the answer, as the UI manager would. The result is
    // empty if no question came or the page is not granted.
    std::optional<PushedPages::GrantedPage> answer(PushAdmission admission) {
        const auto message = TaskMessage::receive(m_uiManager, 30s);
        const auto question = message ? message->get(PUSHED_CONTENT_ADMISSION_REQUEST) : std::nullopt;
        return question ? pushes.handle(PushAnswerMsg{question->seed, admission}) : std::nullopt;
    }
    PushedPageResult end() {
        const auto message = TaskMessage::receive(m_sender, 30s);
        return message ? message->get(PUSHED_PAGE_ENDED).value_or(PushedPageResult()) : PushedPageResult();
    }

    PushedPages pushes;

private:
    const int m_uiManager = msgQCreate(5);
    const int m_sender = msgQCreate(5);
};

TEST_F(Pushing, ShowsOnePageAfterTheOtherAndWaitsForTheUsersOwn) {
    WebServer server([](const WebRequest& request) {
        return request.path() == "/secret" ? webAnswer(401, "", "WWW-Authenticate: Basic realm=\"r\"") : page();
    });
    for (const char* path : {"/one", "/secret", "/two"})
        push(server.url(path));
    pushes.fetchNext(*loader);
    // The user's own load takes over the loader. handle() disowns its outcome, and the next fetch
    // has to start again with /one.
    pushes.onLoadInterrupted();
    EXPECT_FALSE(pushes.handle(load(server.url("/users"))));

    pushes.fetchNext(*loader);
    EXPECT_TRUE(pushes.handle(outcome()));
    const auto shown = answer(PushAdmission::granted);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->page->url, server.url("/one"));
    EXPECT_EQ(shown->alertTones, 2);
    EXPECT_EQ(end().status, PushedPageStatus::shown);

    pushes.fetchNext(*loader);
    EXPECT_TRUE(pushes.handle(outcome()));
    EXPECT_EQ(end().httpStatus, 401);  // no login prompt appears

    pushes.fetchNext(*loader);
    EXPECT_TRUE(pushes.handle(outcome()));
    EXPECT_FALSE(answer(PushAdmission::rejected));
    EXPECT_EQ(end().status, PushedPageStatus::refused);
}

TEST_F(Pushing, GoesOnWithTheNextPageIfTheUiManagerCannotBeAsked) {
    WebServer server([](const WebRequest&) { return page(); });
    push(server.url("/one"));
    push(server.url("/two"));
    // Only the registration is removed. The queue itself lives on and is registered again below.
    const int uiManager = getTaskMsgQId(TASK_UIMGR);
    setTaskMsgQId(TASK_UIMGR, 0);
    pushes.fetchNext(*loader);
    EXPECT_TRUE(pushes.handle(outcome()));
    // With nobody to ask, the page counts as refused, and the sender hears of it at once.
    EXPECT_EQ(end().status, PushedPageStatus::refused);

    setTaskMsgQId(TASK_UIMGR, uiManager);
    pushes.fetchNext(*loader);
    EXPECT_TRUE(pushes.handle(outcome()));
    EXPECT_TRUE(answer(PushAdmission::granted));
}

}  // namespace
