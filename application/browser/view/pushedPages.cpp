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

void sendResult(const ShowPage& push, PushedPageStatus status, int httpStatus = 0) {
    if (push.resultQueue != 0)
        sendToQueue(push.resultQueue, PUSHED_PAGE_ENDED, {push.seed, status, httpStatus});
}

}  // namespace

void PushedPages::add(const ShowPage& push) {
    constexpr size_t MAX_WAITING = 8;
    if (m_pushes.size() < MAX_WAITING)
        m_pushes.push_back(push);
    else
        sendResult(push, PushedPageStatus::dropped);
}

void PushedPages::fetchNext(PageLoader& loader) {
    if (m_pushes.empty() || m_loadNumber != 0)
        return;
    const ShowPage& push = m_pushes.front();
    PageRequest request = {
        .url = push.url, .isPost = push.isPosted, .actsForUser = false, .isRedirectAllowed = push.isRedirectAllowed};
    if (push.isPosted)
        request.postFields = push.postFields;
    else
        request.url = url_withQuery(push.url, push.postFields);
    m_loadNumber = loader.start(std::move(request));
}

void PushedPages::onLoadInterrupted() {
    if (!m_page)
        m_loadNumber = 0;
}

void PushedPages::dropAll() {
    while (!m_pushes.empty())
        finish(PushedPageStatus::dropped);
}

bool PushedPages::handle(const PageOutcome& outcome) {
    if (m_loadNumber == 0 || outcome.number != m_loadNumber)
        return false;
    if (outcome.result != PageOutcome::Result::page) {
        finish(PushedPageStatus::failed, outcome.httpStatus);
        return true;
    }
    m_page = outcome.page;
    const PushStateRequest request{.answerQueue = getTaskMsgQId(TASK_WBMONITOR),
                                   .seed = m_loadNumber,
                                   .pushType = PushType::display,
                                   .barge = m_pushes.front().isBarge};
    if (!sendToTask(TASK_UIMGR, PUSHED_CONTENT_ADMISSION_REQUEST, request))
        finish(PushedPageStatus::refused, HTTP_OK);  // otherwise the next pushes would wait indefinitely
    return true;
}

std::optional<PushedPages::GrantedPage> PushedPages::handle(const PushAnswerMsg& answer) {
    if (!m_page || answer.seed != m_loadNumber)
        return std::nullopt;
    const bool mayInterrupt = answer.admission == PushAdmission::granted;
    if (!mayInterrupt && answer.admission != PushAdmission::deferred) {
        finish(PushedPageStatus::refused, HTTP_OK);
        return std::nullopt;
    }
    const GrantedPage granted = {m_page, m_pushes.front().alertTones, mayInterrupt};
    finish(mayInterrupt ? PushedPageStatus::shown : PushedPageStatus::deferred, HTTP_OK);
    return granted;
}

void PushedPages::finish(PushedPageStatus status, int httpStatus) {
    const ShowPage push = m_pushes.front();
    m_pushes.pop_front();
    m_page.reset();
    m_loadNumber = 0;
    sendResult(push, status, httpStatus);
}

// --- WBView ---

bool WBView::handlePushMessage(const TaskMessage& message) {
    if (const auto push = message.get(SHOW_PAGE)) {
        m_pushes.add(*push);
    } else if (const auto answer = message.get(PUSH_ANSWER)) {
        if (auto granted = m_pushes.handle(*answer))
            (granted->mayInterrupt ? m_grantedPage : m_deferredPage) = std::move(granted);
    } else {
        return false;
    }
    continuePushes();
    return true;
}

void WBView::continuePushes() {
    if (m_load) {
        if (m_grantedPage || m_pushes.areWaiting())
            m_loader.skipPictures();
        return;
    }
    if (!m_grantedPage && !m_display.isOpen() && !hasUnsavedText())
        m_grantedPage = std::exchange(m_deferredPage, std::nullopt);
    if (const auto granted = std::exchange(m_grantedPage, std::nullopt)) {
        pushedPageIsShown = granted->mayInterrupt;
        if (granted->mayInterrupt) {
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
