#include "manager/graphics/panel/softKeyReader.h"

#include <algorithm>

#include "core/messages/keyPress.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

Deadline timeToRead() {
    return causingKeyPress.isRecent() ? NO_WAIT : Deadline(600ms);
}

// Returns whether the key may be used before the user can have read its label: a press by mistake does no harm.
bool isHarmless(const std::u16string& meaning) {
    constexpr int HARMLESS[] = {SK_ANSWER, SK_MORE};
    return std::ranges::any_of(HARMLESS, [&](int textId) { return meaning == languageTextOrEmpty(textId); });
}

}  // namespace

SoftKeyReader& SoftKeyReader::instance() {
    static NeverDestroyed<SoftKeyReader> reader;
    return *reader;
}

// An empty position changes nothing: it may be empty only briefly, while the screen is being built.
void SoftKeyReader::recordLabel(int position, const std::u16string& meaning) {
    DisplayLock lock;
    Key& key = m_keys.at(position);
    if (meaning.empty() || meaning == key.meaning)
        return;
    key = {meaning, isHarmless(meaning) ? NO_WAIT : timeToRead()};
}

void SoftKeyReader::clearLabels() {
    DisplayLock lock;
    m_keys.fill({u"", timeToRead()});
}

bool SoftKeyReader::hasRead(int position) const {
    DisplayLock lock;
    return m_keys.at(position).read.passed();
}
