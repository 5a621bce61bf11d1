// What links, soft keys and events do.
#include "application/browser/view/browserView.h"
#include "application/browser/view/phoneLinks.h"
#include "application/uimgr/services/alertTones.h"

namespace {

std::string encoded(const NamedValues& fields, const PageState& page) {
    std::string text;
    for (const NamedValue& field : fields)
        text += (text.empty() ? "" : "&") + url_escape(field.name) + '=' + url_escape(page.expand(field.value));
    return text;
}

}  // namespace

void WBView::run(const WBTask& task) {
    if (const auto* go = std::get_if<WBGo>(&task)) {
        const std::string href = m_page.expand(go->href);
        follow(href, *go, setVariables(go->variables));
    } else if (const auto* prev = std::get_if<WBPrev>(&task)) {
        goBackWith(setVariables(prev->variables));
    } else if (const auto* refresh = std::get_if<WBRefresh>(&task)) {
        reload(setVariables(refresh->variables));
    }
}

// In this page, and for the next one.
NamedValues WBView::setVariables(const NamedValues& variables) {
    NamedValues expanded;
    for (const NamedValue& variable : variables)
        expanded.push_back({variable.name, m_page.expand(variable.value)});
    for (const NamedValue& variable : expanded)
        m_page.variables.set(variable.name, variable.value);
    return expanded;
}

void WBView::follow(const std::string& href, const WBGo& how, NamedValues variables) {
    if (href.empty())
        return tAlert_send(ALERT_ERROR_TONE);
    if (followPhoneLink(href))
        return;
    const std::string url = resolved(href);
    if (!is_supported_absolute_url(url))
        return tAlert_send(ALERT_ERROR_TONE);
    // A page that names itself without a card wants to be read again.
    const bool staysHere =
        href.starts_with('#') || (url_isAbsolute(href) && isOnThisPage(url) && how.postFields.empty());
    if (staysHere && !how.loadsAnew) {
        const std::string_view card = cardIdOf(url);
        if (!card.empty() && !m_page.has(card))
            return;
        m_cardTimer.cancel();
        m_history.add(url);
        return openCard(card, Move::add);
    }
    const std::string fields = encoded(how.postFields, m_page);
    if (how.isPost)
        return load({.url = url, .postFields = fields, .isPost = true}, Move::add, std::move(variables));
    load({.url = url_withQuery(url, fields)}, Move::add, std::move(variables));
}

bool WBView::isOnThisPage(const std::string& url) const {
    return url_simplify(withoutCardId(url)) == url_simplify(withoutCardId(m_page.url()));
}
