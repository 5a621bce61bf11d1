#include "application/browser/view/ownPages.h"

#include <algorithm>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "core/text/widenedText.h"

namespace {

using Result = PageOutcome::Result;

constexpr struct {
    int status;
    const char16_t* text;
} FURTHER_STATUSES[] = {
    {100, u"Continue"},          {101, u"Switching Protocols"},
    {201, u"Created"},           {203, u"Non-Authoritative Information"},
    {205, u"Reset Content"},     {206, u"Partial Content"},
    {300, u"Multiple Choices"},  {301, u"Moved Permanently"},
    {302, u"Moved Temporarily"}, {303, u"See Other"},
    {304, u"Not Modified"},      {305, u"Use Proxy"},
};

std::u16string textOfStatus(int status) {
    constexpr int FIRST_CLIENT_ERROR = 400, LAST_CLIENT_ERROR = 417, FIRST_SERVER_ERROR = 500, LAST_SERVER_ERROR = 505;
    if (status >= FIRST_CLIENT_ERROR && status <= LAST_CLIENT_ERROR)
        return ScreenText(TEXT_HTTP_400 + status - FIRST_CLIENT_ERROR).inCurrentLanguage();
    if (status >= FIRST_SERVER_ERROR && status <= LAST_SERVER_ERROR)
        return ScreenText(TEXT_HTTP_500 + status - FIRST_SERVER_ERROR).inCurrentLanguage();
    const auto* row =
        std::ranges::find(FURTHER_STATUSES, status, &std::remove_cvref_t<decltype(*FURTHER_STATUSES)>::status);
    return row == std::end(FURTHER_STATUSES) ? u"" : row->text;
}

std::u16string textOf(const PageOutcome& outcome) {
    const auto text = [](int id) { return ScreenText(id).inCurrentLanguage(); };
    switch (outcome.result) {
        case Result::badStatus:
            return widened(std::to_string(outcome.httpStatus)) + u": " + textOfStatus(outcome.httpStatus);
        case Result::loginCancelled:
            return text(TEXT_CANCELED_AUTHENTICATION);
        case Result::noWml:
            return text(outcome.fault == WmlFault::syntax   ? TEXT_WML_HAS_AN_INVALID_SYNTAX
                        : outcome.fault == WmlFault::noCard ? TEXT_NO_CARD_WAS_FOUND
                                                            : TEXT_NOT_A_WML_DOCUMENT);
        default:
            return text(TEXT_SERVER_CANNOT_BE_REACHED);
    }
}

std::shared_ptr<const FetchedPage> pageWith(const std::string& url, Card card) {
    const auto deck = std::make_shared<Wml>();
    deck->cards.push_back(std::move(card));
    return std::make_shared<const FetchedPage>(FetchedPage{.url = url, .deck = deck, .pictures = {}});
}

}  // namespace

std::shared_ptr<const FetchedPage> blankPage() {
    Card card;
    card.title = u" ";
    return pageWith("", std::move(card));
}

std::shared_ptr<const FetchedPage> errorPage(const std::string& url, const PageOutcome& outcome) {
    Card card;
    card.title = ScreenText(TEXT_BROWSER_ERROR).inCurrentLanguage();
    card.lines.push_back({.content = WBText{textOf(outcome)}});
    return pageWith(url, std::move(card));
}
