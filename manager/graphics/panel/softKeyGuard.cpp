#include "manager/graphics/panel/softKeyGuard.h"

#include <algorithm>

#include "core/messages/keyPress.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

// Returns when the user can have read a new label. After a key press of the user, which has caused the change, the key
// works immediately.
Deadline timeToRead() {
    return causingKeyPress.isRecent() ? NO_WAIT : Deadline(600ms);
}

// Returns whether the key may be used before the user can have read its label: a press by mistake does no harm.
bool isHarmless(const std::u16string& label) {
    constexpr int HARMLESS[] = {SK_ANSWER, SK_MORE};
    return std::ranges::any_of(HARMLESS, [&](int textId) { return label == languageTextOrEmpty(textId); });
}

}  // namespace

SoftKeyGuard& SoftKeyGuard::instance() {
    static NeverDestroyed<SoftKeyGuard> guard;
    return *guard;
}

// An empty position changes nothing: it may be empty only briefly, while the screen is being built.
void SoftKeyGuard::recordLabel(int position, const std::u16string& label) {
    DisplayLock lock;
    Key& key = m_keys.at(position);
    if (label.empty() || label == key.label)
        return;
    key = {label, isHarmless(label) ? NO_WAIT : timeToRead()};
}

void SoftKeyGuard::clearLabels() {
    DisplayLock lock;
    m_keys.fill({u"", timeToRead()});
}

bool SoftKeyGuard::acceptsPress(int position) const {
    DisplayLock lock;
    return m_keys.at(position).ignoredUntil.passed();
}
