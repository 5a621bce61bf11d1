#include "application/53xx/phone/screen/lists/callCursor.h"

#include <utility>

#include "manager/data/setting.h"

namespace {

// How important it is that a call stays in sight. One call outweighs four of the next lower weight.
int weightOf(const ButtonFacts& call) {
    enum {
        DIALLING = 15000,
        TALKING = 7031,
        RINGING = 1406,
        SOFT_HELD = 781,
        HELD = 156,
        HELD_ELSEWHERE = 31,
        IGNORED = 6
    };
    if (call.isDialling())
        return DIALLING;
    if (call.isTalking())
        return TALKING;
    if (call.isRinging())
        return call.isWaiting() ? RINGING : IGNORED;
    if (call.isHeld())
        return call.lamps != LampState::held ? SOFT_HELD : call.isWaiting() ? HELD : HELD_ELSEWHERE;
    return call.state == CS_BRIDGED ? 1 : 0;
}

int firstOf(int button, int otherwise) {
    return button != NO_BUTTON ? button : otherwise;
}

}  // namespace

void CallCursor::SelectCALine(int button) {
    const int position = m_calls.positionOf(button);
    if (position < 0)
        return;
    std::vector<int> weights;
    for (const int listed : m_calls.buttons())
        weights.push_back(weightOf(m_facts.button(listed)));
    m_calls.cursor.selectAmong(position, weights);
}

void CallCursor::ScrollToCA(int button) {
    if (!isSelected(button))
        SelectCALine(button);
}

int CallCursor::longestWaiting(bool (ButtonFacts::*isInState)() const) const {
    int found = NO_BUTTON;
    for (const int listed : m_calls.buttons()) {
        const ButtonFacts& call = m_facts.button(listed);
        const bool isEarlier = found == NO_BUTTON || call.waitingSince < m_facts.button(found).waitingSince;
        if ((call.*isInState)() && call.isWaiting() && isEarlier)
            found = listed;
    }
    return found;
}

void CallCursor::SelectCA(int button) {
    if (!m_facts.native && !m_facts.model.isSingleLine())
        ScrollToCA(button);
}

// When the user holds a call, the server lights the select lamp of a free appearance. The cursor stays with the held
// call, since the user will want it back.
void CallCursor::SelectChangedCA(int button) {
    if (m_facts.button(button).lamps != LampState::idle)
        SelectCA(button);
    else if (!m_facts.button(m_calls.selectedButton()).isHeld())
        SelectCA(firstOf(longestWaiting(&ButtonFacts::isHeld), button));
}

void CallCursor::SelectAfterSelectedChange(int button) {
    if (!isSelected(button) || !m_facts.offHook)
        return;
    const std::optional<int> droppedAt = std::exchange(m_droppedAt, std::nullopt);
    if ((droppedAt && m_facts.seconds - *droppedAt <= 1) || setting<eDATA_CALLAPPRSELMODE>() == 1)
        return;
    const LampState lamps = m_facts.button(button).lamps;
    const bool wasPutOnHold = lamps == LampState::held || lamps == LampState::softHeld;
    SelectCA(firstOf(longestWaiting(&ButtonFacts::isRinging),
                     wasPutOnHold ? NO_BUTTON : longestWaiting(&ButtonFacts::isHeld)));
}

void CallCursor::SelectNewCall(int button) {
    const ButtonFacts& selected = m_facts.button(m_calls.selectedButton());
    const bool isBusy = selected.isDialling() || (selected.isRinging() && selected.isWaiting());
    const bool goesElsewhere =
        m_facts.button(button).kind == ButtonFacts::ownAppearance && m_facts.isOn(FEATURE_SEND_ALL_CALLS);
    if (m_facts.offHook ? !isBusy && !goesElsewhere : button == m_facts.current)
        SelectCA(button);
}

void CallCursor::SelectAfterRelease(int button) {
    if (!isSelected(button))
        return;
    if (!m_facts.offHook || m_facts.button(m_facts.current).isDialling())
        return SelectCA(m_facts.current);
    SelectCA(firstOf(longestWaiting(&ButtonFacts::isRinging),
                     firstOf(m_facts.current, longestWaiting(&ButtonFacts::isHeld))));
}

void CallCursor::SelectCurrentCA(int button) {
    if (isSelected(button))
        SelectCA(m_facts.current);
}

void CallCursor::SelectHeldOnIdle(int button) {
    const bool nothingRings = longestWaiting(&ButtonFacts::isRinging) == NO_BUTTON;
    if (button == m_facts.current && isSelected(button) && !m_facts.offHook && nothingRings)
        SelectCA(longestWaiting(&ButtonFacts::isHeld));
}

void CallCursor::SelectHeldCA(int held) {
    if (m_facts.button(held).isHeld())
        SelectCALine(held);
}

int CallCursor::SelectRememberedCA() {
    if (m_facts.button(m_facts.current).isInUseHere())
        m_remembered = m_facts.current;
    SelectCALine(m_remembered);
    return m_remembered;
}
