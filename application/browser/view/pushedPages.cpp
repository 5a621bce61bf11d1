#include "application/browser/view/pushedPages.h"

#include "application/browser/browserQueries.h"
#include "application/browser/pageUrl.h"
#include "application/browser/view/browserView.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/text/utf8Text.h"

namespace {

void sendResult(const ShowPage& push, PushedPageEnd end, int httpStatus = 0) {
    if (push.resultQueue != 0)
        sendToQueue(push.resultQueue, PUSHED_PAGE_ENDED, {push.seed, end, httpStatus});
}

}  // namespace

void PushedPages::add(const ShowPage& push) {
    constexpr size_t MAX_WAITING = 8;
    if (m_pushes.size() < MAX_WAITING)
        m_pushes.push_back(push);
    else
        sendResult(push, PushedPageEnd::dropped);
}

void PushedPages::fetchNext(PageLoader& loader) {
    if (m_pushes.empty() || m_number != 0)
        return;
    const ShowPage& push = m_pushes.front();
    PageRequest request = {
        .url = push.url, .isPost = push.isPosted, .actsForUser = false, .isRedirectAllowed = push.isRedirectAllowed};
    if (push.isPosted)
        request.postFields = push.postFields;
    else
        request.url = url_withQuery(push.url, push.postFields);
    m_number = loader.start(std::move(request));
}

void PushedPages::onLoadInterrupted() {
    if (!m_page)
        m_number = 0;
}

void PushedPages::dropAll() {
    while (!m_pushes.empty())
        finish(PushedPageEnd::dropped);
}

bool PushedPages::handle(const PageOutcome& outcome) {
    if (m_number == 0 || outcome.number != m_number)
        return false;
    if (outcome.end != PageOutcome::End::page) {
        finish(PushedPageEnd::failed, outcome.httpStatus);
        return true;
    }
    m_page = outcome.page;
    const PushStateRequest request{.answerQueue = getTaskMsgQId(TASK_WBMONITOR),
                                   .seed = m_number,
                                   .pushType = PushType::display,
                                   .barge = m_pushes.front().isBarge};
    if (!sendToTask(TASK_UIMGR, PUSHED_CONTENT_ADMISSION_REQUEST, request))
        finish(PushedPageEnd::refused, HTTP_OK);  // otherwise the next pushes would wait indefinitely
    return true;
}

std::optional<PushedPages::Granted> PushedPages::handle(const PushAnswerMsg& answer) {
    if (!m_page || answer.seed != m_number)
        return std::nullopt;
    const bool atOnce = answer.admission == PushAdmission::granted;
    if (!atOnce && answer.admission != PushAdmission::deferred) {
        finish(PushedPageEnd::refused, HTTP_OK);
        return std::nullopt;
    }
    const Granted granted = {m_page, m_pushes.front().alertTones, atOnce};
    finish(atOnce ? PushedPageEnd::shown : PushedPageEnd::deferred, HTTP_OK);
    return granted;
}

void PushedPages::finish(PushedPageEnd end, int httpStatus) {
    const ShowPage push = m_pushes.front();
    m_pushes.pop_front();
    m_page.reset();
    m_number = 0;
    sendResult(push, end, httpStatus);
}

// --- WBView ---

bool WBView::handlePushMessage(const TaskMessage& message) {
    if (const auto push = message.get(SHOW_PAGE)) {
        m_pushes.add(*push);
    } else if (const auto answer = message.get(PUSH_ANSWER)) {
        if (auto granted = m_pushes.handle(*answer))
            (granted->atOnce ? m_granted : m_deferred) = std::move(granted);
    } else {
        return false;
    }
    continuePushes();
    return true;
}

void WBView::continuePushes() {
    if (m_load) {
        if (m_granted || m_pushes.areWaiting())
            m_loader.skipPictures();
        return;
    }
    if (!m_granted && !m_display.isOpen() && !hasUnsavedText())
        m_granted = std::exchange(m_deferred, std::nullopt);
    if (const auto granted = std::exchange(m_granted, std::nullopt)) {
        pushedPageIsShown = granted->atOnce;
        if (granted->atOnce) {
            tUiDirector::sendPushTone(granted->alertTones);
            requestFocus(UIAPP_WEB, UIAPP_WEB);
        }
        showUnrequested(granted->page);
    }
    if (!m_load)
        m_pushes.fetchNext(m_loader);
}

void WBView::showUnrequested(const std::shared_ptr<const FetchedPage>& page) {
    endGame();
    m_editor.close();
    m_consecutiveEvents = 0;
    m_queuedKeys.clear();
    m_pendingUrl.clear();
    m_isErrorPage = m_isRetrying = false;
    m_history.add(page->url, false);
    m_page = PageState(page, {});
    openCard(cardIdOf(page->url), Move::add);
}

bool WBView::hasUnsavedText() const {
    return m_editor.isOpen() && m_editor.text() != fromUtf8(m_page.variables.get(m_editor.input().name));
}
