/*
 * Fills a modal screen with the expiry date, subject, issuer and serial number of a certificate,
 * and hands it to showUntilAnswered() with the rules for closing it.
 */
#include "manager/certmgmt/watch/expiryScreen.h"

#include <array>
#include <ctime>

#include "core/keys/keyCodes.h"
#include "core/product/modelType.h"
#include "core/text/utf8Text.h"
#include "manager/certmgmt/modalScreen.h"
#include "manager/digcert/certificateFacts.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr int CANCEL_KEY = 3;
constexpr size_t MAX_LINE_LENGTH = 50;

std::u16string lineOf(int label, const std::string& value) {
    // The limit covers the label and the space too, so a long name loses its end.
    return (ScreenText(label).inCurrentLanguage() + u" " + fromUtf8(value)).substr(0, MAX_LINE_LENGTH);
}

}  // namespace

void showExpiryScreen(const X509* certificate, const std::function<bool()>& stillExpires) {
    // Without a model type there is no screen, and the caller goes on at once.
    if (modelTypeRow() == MODELTYPE_NOTSET)
        return;
    const auto screen = std::make_shared<CStatusAppScreen>();
    screen->setPrompt(TEXT_CERTIFICATE_WARNING);
    screen->setLine(0, lineOf(TEXT_EXPIRES, expiryText(certificate)));
    screen->setLine(1, lineOf(TEXT_SUBJECT, subjectName(certificate)));
    screen->setLine(2, lineOf(TEXT_ISSUER, issuerName(certificate)));
    screen->setLine(3, lineOf(TEXT_SERIAL_NUMBER, serialNumber(certificate)));
    screen->setBlockMode(true);
    screen->setSKs(CANCEL_KEY, SK_CANCEL);
    screen->setDialOut(true);
    // Only Back and the Cancel softkey count as an answer; other keys leave the screen open.
    const auto answerFor = [](int keyClass, int id) {
        return keyClass == TOUCH_Back || (keyClass == KEY_CLASS_SOFT && id == CANCEL_KEY) ? Answer::no : Answer::none;
    };
    showUntilAnswered(
        screen, ScreenPriority::certificateExpiry, answerFor, [] { return false; }, [&] { return !stillExpires(); });
}

std::string expiryText(const X509* certificate) {
    const std::time_t expiry = validUntil(certificate);
    std::tm fields{};
    std::array<char, 32> text;
    // strftime() returns the number of characters written, here 20 for a four-digit year, which
    // becomes the string's length. If the text did not fit, it would return 0 and the string would
    // be empty.
    return {text.data(), std::strftime(text.data(), text.size(), "%F:T%T", localtime_r(&expiry, &fields))};
}
