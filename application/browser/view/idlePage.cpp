// The idle page, which the browser shows when the phone has not been used for some time. The display changes only when
// the page has arrived.
#include "application/browser/browserQueries.h"
#include "application/browser/view/browserView.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

bool isPhoneUnused() {
    return CIdleTimer::getInstance()->isInactive(eDATA_WMLIDLETIME);
}

}  // namespace

void WBView::fetchIdlePage() {
    constexpr auto RETRY_INTERVAL = 40s;
    const std::string url = setting<eDATA_WMLIDLEURI>();
    const bool hasBrowser = !setting<eDATA_WMLHOME>().empty() || !setting<eDATA_AMADMIN>().empty();
    if (url.empty() || !hasBrowser || !isPhoneUnused())
        return;
    m_idlePageTimer.start(RETRY_INTERVAL, TASK_WBMONITOR, IDLE_PAGE_IS_DUE);
    if (!m_load && !m_pushes.areWaiting() && !authScrnIsActive())
        m_idlePageLoad = m_loader.start({.url = url});
}

void WBView::showIdlePage(const PageOutcome& outcome) {
    static RateLimitedLog log;
    if (outcome.result != PageOutcome::Result::page)
        return log.warn("The idle page cannot be had (%d)", outcome.httpStatus);
    m_idlePageTimer.cancel();
    if (!isPhoneUnused())
        return;
    CViewManager::getInstance()->showScreenSaver(0);
    requestFocus(UIAPP_WEB, UIAPP_WEB);
    showUnrequested(outcome.page);
}
