#include "application/53xx/phone/screen/rows/buttonRows.h"

#include "application/53xx/phone/screen/rows/callerText.h"
#include "application/53xx/phone/screen/screenTexts.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/widget/widgetIcons.h"

namespace {

struct CallLook {
    int icon;
    WidgetIcon background;  // the picture of the row, on displays that support it
};

CallLook lookOf(int callState) {
    switch (callState) {
        case CS_IDLE:
            return {ICON_NONE, WIDGET_ICON_ROW_IDLE};
        case CS_ALERTING:
            return {ICON_CALL_ALERTING, WIDGET_ICON_ROW_ALERTING};
        case CS_CONFERENCE:
            return {ICON_CONFERENCE_ACTIVE, WIDGET_ICON_ROW_CONFERENCE};
        case CS_HELD:
            return {ICON_CALL_HELD, WIDGET_ICON_ROW_HELD};
        case CS_CONF_HELD:
            return {ICON_CONFERENCE_HELD, WIDGET_ICON_ROW_CONFERENCE_HELD};
        case CS_BRIDGED:
            return {ICON_IN_USE_ELSEWHERE, WIDGET_ICON_PLAIN};
        default:
            return {ICON_CALL_ACTIVE, WIDGET_ICON_ROW_ACTIVE};
    }
}

// A steady select lamp means that the team member is busy, a steady status lamp that the member's calls are forwarded.
int teamIcon(const ButtonSnapshot& button) {
    const bool forwarded = button.statusRate == LampRate::steady && setting<eDATA_TEAMBTNDISPLAY>() == 1;
    if (button.selectRate == LampRate::steady)
        return forwarded ? ICON_TEAM_BUSY_FORWARDED : ICON_TEAM_BUSY;
    if (button.selectRate == LampRate::off)
        return forwarded ? ICON_TEAM_IDLE_FORWARDED : ICON_TEAM_IDLE;
    return ICON_NONE;
}

StatusLineRecord labelRow(int lineMode, int icon, const std::u16string& label) {
    StatusLineRecord row{.lineMode = lineMode};
    row.fields[0].value = icon;
    row.fields[1].setText(label.c_str());
    return row;
}

}  // namespace

int iconOf(const ButtonSnapshot& button) {
    if (button.isCallAppearance())
        return lookOf(button.state).icon;
    return button.feature == FEATURE_TEAM_BUTTON ? teamIcon(button) : ICON_NONE;
}

// An appearance that has become idle still shows the duration of its call for some seconds. A ringing call has a time
// on hold only if it is a held call that rings to remind the user.
std::u16string timerOf(const ButtonSnapshot& button) {
    if (setting<eDATA_PHNTIMERS>() != 1 || button.state == CS_DIALING || button.lamps == LampState::inUseElsewhere)
        return u"";
    const bool isOnHold = button.lamps == LampState::held || button.lamps == LampState::alerting;
    return collapseSpaces(isOnHold ? button.holdTimer : button.callTimer);
}

void ButtonRows::updateIncomingCalls() {
    for (int index = 0; index < TOTAL_BUTTONS; ++index) {
        const ButtonSnapshot& call = m_snapshot.button(index);
        if (call.state == CS_IDLE || call.state == CS_DIALING || call.isRinging())
            m_incoming[index] = call.isRinging();
    }
}

std::u16string ButtonRows::callTextOf(int button) const {
    constexpr int SECONDS_PER_TEXT = 3;
    const ButtonSnapshot& call = m_snapshot.button(button);
    const std::u16string display = collapseSpaces(call.display);
    if (display.empty() && (call.state == CS_CONFERENCE || call.state == CS_CONF_HELD))
        return textOf(TEXT_CONFERENCE_CALL);
    if (setting<eDATA_DBMERGESTAT>() != 1 || button == NATIVE_BUTTON || call.state == CS_IDLE)
        return display;
    if (call.isCollectingDigits() && call.partyName.empty())
        return call.digits.empty() ? display : call.digits;
    const CallerText caller = callerTextOf(call, m_incoming[button]);
    return m_snapshot.seconds / SECONDS_PER_TEXT % 2 == 0 || caller.number.empty() ? caller.name : caller.number;
}

StatusLineRecord ButtonRows::rowOf(int button, bool halfWidth) const {
    const ButtonSnapshot& snapshot = m_snapshot.button(button);
    if (!snapshot.isCallAppearance())
        return labelRow(LINE_TEAM_BUTTON, iconOf(snapshot), snapshot.label);
    if (snapshot.state != CS_IDLE)
        return callRow(button, halfWidth);
    // On the medium display, the icon is part of the row's picture.
    const bool hasIcon = !halfWidth && ordinaryLayout().kind != DisplayLayout::medium;
    const std::u16string duration = halfWidth ? u"" : timerOf(snapshot);
    StatusLineRecord row =
        labelRow(LINE_APPEARANCE, hasIcon ? ICON_CALL_IDLE : ICON_NONE, duration.empty() ? snapshot.label : duration);
    row.stateIcon = WIDGET_ICON_ROW_IDLE;
    return row;
}

StatusLineRecord ButtonRows::callRow(int button, bool halfWidth) const {
    enum { TIMER_FIELD = 3 };
    const ButtonSnapshot& call = m_snapshot.button(button);
    const bool keepsLabel = m_snapshot.callersOnTopLine && setting<eDATA_DBMERGESTAT>() != 1;
    const std::u16string caller = keepsLabel ? u"" : callTextOf(button);
    StatusLineRecord row = labelRow(LINE_CALL, iconOf(call), caller.empty() ? call.label : caller);
    row.stateIcon = lookOf(call.state).background;
    if (!halfWidth)
        row.fields[TIMER_FIELD].setText(timerOf(call).c_str());
    return row;
}
