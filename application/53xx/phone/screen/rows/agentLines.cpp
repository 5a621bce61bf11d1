#include "application/53xx/phone/screen/rows/agentLines.h"

#include <algorithm>

#include "application/53xx/phone/screen/screenTexts.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/textMeasure.h"

namespace {

struct WorkState {
    int icon;
    int textId;
};
constexpr WorkState AVAILABLE = {ICON_AGENT_AVAILABLE, TEXT_AVAILABLE};
constexpr WorkState AFTER_CALL = {ICON_AGENT_AFTER_CALL, TEXT_AFTER_CALL};
constexpr WorkState AUX_WORK = {ICON_AGENT_AUX_WORK, TEXT_AUX_WORK};
constexpr WorkState PENDING = {ICON_AGENT_PENDING, TEXT_PENDING};
constexpr WorkState LOGGED_OUT = {ICON_AGENT_LOGGED_OUT, TEXT_LOGGED_OUT};

WorkState workStateOf(const Agent& agent) {
    const bool flashes = agent.shownRate != LampRate::off && agent.shownRate != LampRate::steady;
    if (!agent.loggedIn)
        return LOGGED_OUT;
    if (flashes && (agent.shownMode == FEATURE_AFTER_CALL || agent.shownMode == FEATURE_AUX_WORK))
        return PENDING;
    if (agent.workMode == FEATURE_AUX_WORK)
        return AUX_WORK;
    return agent.workMode == FEATURE_AFTER_CALL ? AFTER_CALL : AVAILABLE;
}

bool anyLamp(const PhoneSnapshot& snapshot, int feature, bool (*matches)(LampRate)) {
    return std::ranges::any_of(snapshot.buttons, [&](const ButtonSnapshot& button) {
        return button.feature == feature && matches(button.statusRate);
    });
}

int greetingIcon(const PhoneSnapshot& snapshot) {
    if (!snapshot.agent.loggedIn || setting<eDATA_AGTGREETINGSTAT>() == 0)
        return ICON_NONE;
    return snapshot.greetingPlays             ? ICON_GREETING_PLAYS
           : snapshot.agent.greetings.empty() ? ICON_NONE
                                              : ICON_GREETING_STORED;
}

std::u16string alternatingHalf(const std::u16string& text, int seconds) {
    constexpr int SECONDS_PER_HALF = 2;
    const size_t fitting = DrawTextClipped(text.c_str());
    if (fitting >= text.size())
        return text;
    const size_t split = std::min(text.rfind(u' ', fitting), fitting);
    return collapseSpaces(seconds / SECONDS_PER_HALF % 2 == 0 ? text.substr(0, split) : text.substr(split));
}

}  // namespace

StatusLineRecord agentTitleLine(const PhoneSnapshot& snapshot, bool withArrows, const std::u16string& title) {
    enum { STATE_ICON, STATE_TEXT, FORCED_LOGOUT = 3, GREETING, QUEUE, STATISTICS, ARROWS = 8 };
    const auto lit = [](LampRate rate) { return rate != LampRate::off; };
    const auto ringing = [](LampRate rate) { return rate == LampRate::ringing; };
    const auto steady = [](LampRate rate) { return rate == LampRate::steady; };
    const bool callsWait =
        anyLamp(snapshot, FEATURE_QUEUE_CALLS, ringing) || anyLamp(snapshot, FEATURE_QUEUE_TIME, ringing);
    const bool medium = ordinaryLayout().kind == DisplayLayout::medium;
    const int arrows = medium ? ICON_ARROWS_BOTH_WAYS_MEDIUM : ICON_ARROWS_BOTH_WAYS;
    const WorkState state = workStateOf(snapshot.agent);

    StatusLineRecord line{.lineMode = medium ? LINE_TITLE_AGENT_MEDIUM : LINE_TITLE_AGENT};
    line.fields[STATE_ICON].value = state.icon;
    line.fields[STATE_TEXT].setText((title.empty() ? textOf(state.textId) : title).c_str());
    line.fields[FORCED_LOGOUT].value = anyLamp(snapshot, FEATURE_LOGOUT_OVERRIDE, lit) ? ICON_FORCED_LOGOUT : ICON_NONE;
    line.fields[GREETING].value = greetingIcon(snapshot);
    line.fields[QUEUE].value = callsWait ? ICON_CALLS_WAITING : ICON_NONE;
    line.fields[STATISTICS].value = anyLamp(snapshot, FEATURE_AGENT_ID, steady) ? ICON_STATISTICS : ICON_NONE;
    line.fields[ARROWS].value = withArrows ? arrows : ICON_NONE;
    return line;
}

StatusLineRecord agentInfoLine(const PhoneSnapshot& snapshot) {
    const bool isAboutCall = snapshot.addressed != NO_BUTTON && setting<eDATA_AGTCAINFOLINE>() != 0;
    const std::u16string& text = isAboutCall ? snapshot.button(snapshot.addressed).display : snapshot.generalText;
    StatusLineRecord line{.lineMode = LINE_INFO};
    line.fields[0].setText(alternatingHalf(collapseSpaces(text), snapshot.seconds).c_str());
    return line;
}
