// What links, soft keys and events do.
#include "application/browser/view/browserView.h"
#include "application/browser/view/phoneLinks.h"
#include "application/uimgr/services/alertTones.h"

void WBView::run(const WBTask& task) {
    if (const auto* go = std::get_if<WBGo>(&task)) {
        const std::string href = m_page.expand(go->href);
        follow(href, *go, workOff(go->steps));
    } else if (const auto* prev = std::get_if<WBPrev>(&task)) {
        goBackWith(workOff(prev->steps).variables);
    } else if (const auto* refresh = std::get_if<WBRefresh>(&task)) {
        reload(workOff(refresh->steps).variables);
    }
}

// A variable may be cleared once it is in the form, or hold what the one before it was set to.
WBView::Baggage WBView::workOff(const WBSteps& steps) {
    Baggage baggage;
    std::string& fields = baggage.fields;
    for (const auto& [what, isSent] : steps) {
        const std::string value = m_page.expand(what.value);
        if (isSent) {
            fields += (fields.empty() ? "" : "&") + url_escape(what.name) + '=' + url_escape(value);
        } else {
            m_page.variables.set(what.name, value);
            baggage.variables.push_back({what.name, value});
        }
    }
    return baggage;
}

void WBView::follow(const std::string& href, const WBGo& how, Baggage baggage) {
    if (href.empty())
        return tAlert_send(ALERT_ERROR_TONE);
    if (followPhoneLink(href, isWanted()))
        return;
    const std::string url = resolved(href);
    if (!is_supported_absolute_url(url))
        return tAlert_send(ALERT_ERROR_TONE);
    // A page that names itself without a card wants to be read again.
    const bool staysHere =
        href.starts_with('#') || (url_isAbsolute(href) && isOnThisPage(url) && baggage.fields.empty());
    if (staysHere && !how.loadsAnew) {
        const std::string_view card = cardIdOf(url);
        if (!card.empty() && !m_page.has(card))
            return;
        m_cardTimer.cancel();
        m_history.add(url, m_history.isCurrentWanted());
        return openCard(card, Move::add);
    }
    PageRequest request = {.url = how.isPost ? url : url_withQuery(url, baggage.fields), .isPost = how.isPost};
    if (how.isPost)
        request.postFields = std::move(baggage.fields);
    load(std::move(request), Move::add, std::move(baggage.variables));
}

bool WBView::isOnThisPage(const std::string& url) const {
    return url_simplify(withoutCardId(url)) == url_simplify(withoutCardId(m_page.url()));
}
