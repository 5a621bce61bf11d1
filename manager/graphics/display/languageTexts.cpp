/*
 * Keeps one table of texts that is replaced as a whole, and answers each lookup from it under the
 * display lock.
 */
#include "manager/graphics/display/languageTexts.h"

#include "manager/graphics/display/displayLock.h"

namespace {
// English until a language is set.
std::shared_ptr<const LanguageTexts> current = std::make_shared<LanguageTexts>();
}  // namespace

void setLanguageTexts(std::shared_ptr<const LanguageTexts> texts) {
    DisplayLock lock;
    // Dropping the old table may free the strings that earlier lookups returned, so this must not
    // happen while a caller still uses one.
    current = texts ? std::move(texts) : std::make_shared<LanguageTexts>();
}

const UNICODE_CHAR* languageText(int textId) {
    if (textId < FIRST_TEXT_ID || textId > LAST_TEXT_ID)
        return nullptr;
    DisplayLock lock;
    if (current->texts.empty())
        return englishText(textId);
    // A table may be shorter than the range of ids; a missing entry then counts as an empty text.
    if (static_cast<size_t>(textId) >= current->texts.size() || current->texts[textId].empty())
        return nullptr;
    return current->texts[textId].c_str();
}

const UNICODE_CHAR* languageTextOrEmpty(int textId) {
    const UNICODE_CHAR* text = languageText(textId);
    return text ? text : u"";
}

bool languageIsRightToLeft() {
    DisplayLock lock;
    return current->rightToLeft;
}

const std::u16string& leftToRightSample() {
    DisplayLock lock;
    return current->leftToRightSample;
}
