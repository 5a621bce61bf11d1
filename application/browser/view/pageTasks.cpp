// What links, soft keys and events do.
#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/browser/view/browserView.h"
#include "application/uimgr/services/alertTones.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/applicationIds.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/phone.h"
#include "core/text/characterClass.h"
#include "core/text/utf8Text.h"

namespace {

constexpr std::string_view CALL_NUMBER = "wtai://wp/mc;", ADD_CONTACT_LINK = "wtai://wp/ap;", PRESS_BUTTON = "BUTTON:";

std::string encoded(const NamedValues& fields, const PageState& page) {
    std::string text;
    for (const NamedValue& field : fields)
        text += (text.empty() ? "" : "&") + url_escape(field.name) + '=' + url_escape(page.expand(field.value));
    return text;
}

// "600;The%20canteen" as number and name.
std::pair<std::u16string, std::u16string> partsOf(std::string_view target) {
    const std::string_view first = target.substr(0, target.find(';'));
    target.remove_prefix(std::min(first.size() + 1, target.size()));
    const std::string_view second = target.substr(0, target.find(';'));
    return {fromUtf8(url_unescape(first)), fromUtf8(url_unescape(second))};
}

std::string inCapitals(std::string_view text) {
    std::string capitals;
    for (const unsigned char character : text)
        capitals += static_cast<char>(toAsciiUpper(character));
    return capitals;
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
    if (const size_t call = href.find(CALL_NUMBER); call != href.npos)
        return callNumber(std::string_view(href).substr(call + CALL_NUMBER.size()));
    if (const size_t contact = href.find(ADD_CONTACT_LINK); contact != href.npos)
        return addContact(std::string_view(href).substr(contact + ADD_CONTACT_LINK.size()));
    if (const std::string capitals = inCapitals(href); capitals.starts_with(PRESS_BUTTON))
        return pressButton(std::string_view(capitals).substr(PRESS_BUTTON.size()));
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
    return withoutCardId(url) == withoutCardId(m_page.url());
}

void WBView::callNumber(std::string_view target) {
    const auto [number, name] = partsOf(target);
    if (!number.empty())
        sendToTask(TASK_PHONE, AUTO_DIAL, {.origin = AutoDialMsg::Origin::list, .digits = number, .name = name});
}

void WBView::addContact(std::string_view target) {
    const auto [number, name] = partsOf(target);
    if (!number.empty() && !name.empty())
        sendToTask(TASK_ADDRBK, ADD_CONTACT, {.name = name, .number = number});
}

// Keys of the phone that a page may press.
void WBView::pressButton(std::string_view name) {
    if (name == "PHONE") {
        requestFocus(UIAPP_WEB, UIAPP_PHONE);
    } else if (name == "A") {
        requestFocus(UIAPP_WEB, UIAPP_OPTIONS);
    } else if (name == "TRANSFER") {
        const CallLock lock;
        SendDCPbtn(TRANSFER_KEY);
    }
}
