// Executes the tasks of links, soft keys and events.
#include "application/browser/view/browserView.h"
#include "application/browser/view/phoneLinks.h"
#include "application/uimgr/services/alertTones.h"

void WBView::run(const WBTask& task) {
    if (const auto* go = std::get_if<WBGo>(&task)) {
        const std::string href = m_page.expand(go->href);
        follow(href, *go, runSteps(go->steps));
    } else if (const auto* prev = std::get_if<WBPrev>(&task)) {
        goBackWith(runSteps(prev->steps).variables);
    } else if (const auto* refresh = std::get_if<WBRefresh>(&task)) {
        reload(runSteps(refresh->steps).variables);
    }
}

// The order of the steps matters: a variable can be cleared after it was added to the form, or get the value of one
// that was set before.
WBView::Payload WBView::runSteps(const WBSteps& steps) {
    Payload payload;
    std::string& fields = payload.fields;
    for (const auto& [assignment, isPostField] : steps) {
        const std::string value = m_page.expand(assignment.value);
        if (isPostField) {
            fields += (fields.empty() ? "" : "&") + url_escape(assignment.name) + '=' + url_escape(value);
        } else {
            m_page.variables.set(assignment.name, value);
            payload.variables.push_back({assignment.name, value});
        }
    }
    return payload;
}

void WBView::follow(const std::string& href, const WBGo& how, Payload payload) {
    if (href.empty())
        return tAlert_send(ALERT_ERROR_TONE);
    if (followPhoneLink(href, isUserInitiated()))
        return;
    const std::string url = resolved(href);
    if (!is_supported_absolute_url(url))
        return tAlert_send(ALERT_ERROR_TONE);
    // A relative link to the current page, such as "menu.wml", reloads the page.
    const bool staysOnPage =
        href.starts_with('#') || (url_isAbsolute(href) && isOnThisPage(url) && payload.fields.empty());
    if (staysOnPage && !how.alwaysReloads) {
        const std::string_view card = cardIdOf(url);
        if (!card.empty() && !m_page.has(card))
            return;
        m_cardTimer.cancel();
        m_history.add(url, m_history.isCurrentUserInitiated());
        return openCard(card, Move::add);
    }
    PageRequest request = {.url = how.isPost ? url : url_withQuery(url, payload.fields), .isPost = how.isPost};
    if (how.isPost)
        request.postFields = std::move(payload.fields);
    load(std::move(request), Move::add, std::move(payload.variables));
}

bool WBView::isOnThisPage(const std::string& url) const {
    return url_simplify(withoutCardId(url)) == url_simplify(withoutCardId(m_page.url()));
}
