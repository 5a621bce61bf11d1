// A fixture for tests of the page loader. The test stands in for the web servers, the user and the browser.
#pragma once

#include <gtest/gtest.h>

#include "application/browser/load/pageLoader.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "manager/data/setting.h"
#include "tests/support/temporaryRoot.h"
#include "tests/support/webServer.h"

inline constexpr const char* WML = "Content-Type: text/vnd.wap.wml";

inline std::string page(const std::string& content = "") {
    return webAnswer(200, "<wml><card><p>" + content + "</p></card></wml>", WML);
}

class PageLoading : public testing::Test {
protected:
    PageLoading() {
        setPhoneRoot(m_root.path());
        for (const int task : {TASK_WBEVENTLOOP, TASK_WBMONITOR, TASK_STATUSAPP})
            setTaskMsgQId(task, msgQCreate(50));
        for (const auto clear : {setSetting<eDATA_WMLHOME>, setSetting<eDATA_WMLPROXY>})
            clear("", SET_BY_APP);
        BROWSER_LOGIN.set("", {});
        loader.emplace();
        loader->init();
    }
    ~PageLoading() override {
        loader.reset();
        for (const int task : {TASK_WBEVENTLOOP, TASK_WBMONITOR, TASK_STATUSAPP}) {
            msgQDelete(getTaskMsgQId(task));
            setTaskMsgQId(task, 0);
        }
    }

    PageOutcome outcome(Deadline deadline = 30s) {
        const auto message = TaskMessage::receive(getTaskMsgQId(TASK_WBMONITOR), deadline);
        return message ? message->get(PAGE_FETCHED).value_or(PageOutcome()) : PageOutcome();
    }
    PageOutcome load(const std::string& url) {
        loader->start({.url = url});
        return outcome();
    }

    // Waits for the login prompt, fills it in, and returns its text. An empty user name cancels.
    ScreenText answerQuestion(const std::u16string& user, const std::u16string& password) {
        constexpr int ENTER = 1, CANCEL = 2;
        for (;;) {
            const auto message = TaskMessage::receive(getTaskMsgQId(TASK_STATUSAPP), 30s);
            if (!message)
                return {};
            if (const auto shown = message->get(SHOW_STATUS_SCREEN)) {
                shown->screen->setLineText(1, user);
                shown->screen->setLineText(2, password);
                shown->screen->setSelectedAppLine(2);
                const ScreenText prompt = shown->screen->content().prompt;
                shown->screen->handleKey(KEY_CLASS_SOFT, user.empty() ? CANCEL : ENTER);
                return prompt;
            }
        }
    }

    TemporaryRoot m_root;
    std::optional<PageLoader> loader;
};
