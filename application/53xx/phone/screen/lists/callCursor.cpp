#include "application/53xx/phone/screen/lists/callCursor.h"

#include <utility>

#include "manager/data/setting.h"

namespace {

// Returns how important it is that a call is visible. One call outweighs four of the next lower weight.
int weightOf(const ButtonSnapshot& call) {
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

int buttonOr(int button, int otherwise) {
    return button != NO_BUTTON ? button : otherwise;
}

}  // namespace

void CallCursor::SelectCALine(int button) {
    const int position = m_calls.positionOf(button);
    if (position < 0)
        return;
    std::vector<int> weights;
    for (const int listed : m_calls.buttons())
        weights.push_back(weightOf(m_snapshot.button(listed)));
    m_calls.cursor.selectAmong(position, weights);
}

void CallCursor::ScrollToCA(int button) {
    if (!isSelected(button))
        SelectCALine(button);
}

int CallCursor::longestWaiting(bool (ButtonSnapshot::*isInState)() const) const {
    int found = NO_BUTTON;
    for (const int listed : m_calls.buttons()) {
        const ButtonSnapshot& call = m_snapshot.button(listed);
        const bool isEarlier = found == NO_BUTTON || call.waitingSince < m_snapshot.button(found).waitingSince;
        if ((call.*isInState)() && call.isWaiting() && isEarlier)
            found = listed;
    }
    return found;
}

void CallCursor::SelectCA(int button) {
    if (!m_snapshot.nativeMode && !m_snapshot.model.isSingleLine())
        ScrollToCA(button);
}

// When the user puts a call on hold, the server lights the select lamp of an idle appearance. The cursor stays on the
// held call, which the user will want to resume.
void CallCursor::SelectChangedCA(int button) {
    if (m_snapshot.button(button).lamps != LampState::idle)
        SelectCA(button);
    else if (!m_snapshot.button(m_calls.selectedButton()).isHeld())
        SelectCA(buttonOr(longestWaiting(&ButtonSnapshot::isHeld), button));
}

void CallCursor::SelectAfterSelectedChange(int button) {
    if (!isSelected(button) || !m_snapshot.offHook)
        return;
    const std::optional<int> droppedAt = std::exchange(m_droppedAt, std::nullopt);
    if ((droppedAt && m_snapshot.seconds - *droppedAt <= 1) || setting<eDATA_CALLAPPRSELMODE>() == 1)
        return;
    const LampState lamps = m_snapshot.button(button).lamps;
    const bool wasPutOnHold = lamps == LampState::held || lamps == LampState::softHeld;
    SelectCA(buttonOr(longestWaiting(&ButtonSnapshot::isRinging),
                      wasPutOnHold ? NO_BUTTON : longestWaiting(&ButtonSnapshot::isHeld)));
}

void CallCursor::SelectNewCall(int button) {
    const ButtonSnapshot& selected = m_snapshot.button(m_calls.selectedButton());
    const bool isBusy = selected.isDialling() || (selected.isRinging() && selected.isWaiting());
    const bool goesElsewhere =
        m_snapshot.button(button).kind == ButtonSnapshot::ownAppearance && m_snapshot.isOn(FEATURE_SEND_ALL_CALLS);
    if (m_snapshot.offHook ? !isBusy && !goesElsewhere : button == m_snapshot.current)
        SelectCA(button);
}

void CallCursor::SelectAfterRelease(int button) {
    if (!isSelected(button))
        return;
    if (!m_snapshot.offHook || m_snapshot.button(m_snapshot.current).isDialling())
        return SelectCA(m_snapshot.current);
    SelectCA(buttonOr(longestWaiting(&ButtonSnapshot::isRinging),
                      buttonOr(m_snapshot.current, longestWaiting(&ButtonSnapshot::isHeld))));
}

void CallCursor::SelectCurrentCA(int button) {
    if (isSelected(button))
        SelectCA(m_snapshot.current);
}

void CallCursor::SelectHeldOnIdle(int button) {
    const bool nothingRings = longestWaiting(&ButtonSnapshot::isRinging) == NO_BUTTON;
    if (button == m_snapshot.current && isSelected(button) && !m_snapshot.offHook && nothingRings)
        SelectCA(longestWaiting(&ButtonSnapshot::isHeld));
}

void CallCursor::SelectHeldCA(int held) {
    if (m_snapshot.button(held).isHeld())
        SelectCALine(held);
}

int CallCursor::SelectRememberedCA() {
    if (m_snapshot.button(m_snapshot.current).isInUseHere())
        m_remembered = m_snapshot.current;
    SelectCALine(m_remembered);
    return m_remembered;
}
