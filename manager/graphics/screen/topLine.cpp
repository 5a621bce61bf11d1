#include "manager/graphics/screen/topLine.h"

#include <algorithm>
#include <string>
#include <utility>

namespace {

constexpr int SMALL_TEXT = -3;
constexpr int MARGIN = 3;
constexpr int GAP = 6;  // between texts
constexpr int GROUND = 24;

struct IconIds {
    int medium;
    int others;
};
constexpr std::array<IconIds, CTopLine::SIGNS> SIGN_ICONS = {
    {{224, 3}, {215, 18}, {216, 23}, {285, 285}, {288, 288}, {287, 287}}};
constexpr IconIds POOR_QUALITY = {286, 286};
constexpr IconIds MUTED = {217, 65};
constexpr IconIds RINGER_OFF = {223, 8};
constexpr std::array<IconIds, 3> AUDIO_PATHS = {{{220, 5}, {219, 6}, {221, 4}}};

enum CallState { ALERTING = 9, ACTIVE = 10, HELD = 11, CONFERENCE = 13, CONFERENCE_HELD = 14 };

const char* callPicture(int callState) {
    switch (callState) {
        case ALERTING:
            return "res://5311/common/topline/BW/topline_incoming.jpg";
        case ACTIVE:
            return "res://5311/common/topline/BW/topline_active.jpg";
        case HELD:
            return "res://5311/common/topline/BW/topline_hold.jpg";
        case CONFERENCE:
            return "res://5311/common/topline/BW/topline_conf.jpg";
        case CONFERENCE_HELD:
            return "res://5311/common/topline/BW/topline_holdconf.jpg";
        default:
            return nullptr;
    }
}

int callStateOfIcon(int iconId) {
    constexpr int FIRST = 27;
    constexpr std::array STATES = {ACTIVE, ALERTING, HELD, CONFERENCE, CONFERENCE_HELD};
    const int index = iconId - FIRST;
    return index >= 0 && index < static_cast<int>(STATES.size()) ? STATES[index] : 0;
}

}  // namespace

CTopLine::CTopLine(const DisplayLayout& layout) : CLine(layout.topLine, {MARGIN, MARGIN}, layout) {
    m_name = "CTopLine";
    m_fontSizeCode = SMALL_TEXT;
}

void CTopLine::setIcon(int iconId, bool repaintNow) {
    setCallIndicator(callStateOfIcon(iconId), repaintNow);
}

void CTopLine::setCallIndicator(int indicator, bool repaintNow) {
    DisplayLock lock;
    m_callState = indicator;
    if (repaintNow)
        repaint();
}

void CTopLine::setInfoText(const UNICODE_CHAR* text) {
    setText(CALL_INFO, text);
}

void CTopLine::setTimerText(const UNICODE_CHAR* text) {
    setText(CALL_TIMER, text);
}

void CTopLine::setDisplayMode(bool on, bool redraw) {
    DisplayLock lock;
    m_reversed = on;
    if (on || redraw)
        repaint();
}

void CTopLine::setTestState(bool on) {
    DisplayLock lock;
    m_testState = on;
    repaint();
}

void CTopLine::setText(Text text, const UNICODE_CHAR* shown) {
    DisplayLock lock;
    const std::u16string before = getFieldString(text);
    setFieldText(shown, text);
    if (before != getFieldString(text))
        repaint();
}

void CTopLine::setSign(Sign sign, int value) {
    DisplayLock lock;
    if (std::exchange(m_signs[sign], value) != value)
        repaint();
}

void CTopLine::showVolume(AudioPath path, int level) {
    DisplayLock lock;
    m_volumeShown = true;
    m_volumePath = path;
    m_volume = std::clamp(level, 0, m_layout.volumeLevels);
    repaint();
}

void CTopLine::hideVolume() {
    DisplayLock lock;
    m_volumeShown = false;
    repaint();
}

int CTopLine::getFillColor() const {
    if (m_reversed)
        return m_layout.colour ? COLOUR_HIGHLIGHT : COLOUR_BLACK;
    return m_layout.colour ? GROUND : COLOUR_WHITE;
}

int CTopLine::getTextColor() const {
    return getFillColor() == COLOUR_BLACK ? COLOUR_WHITE : COLOUR_BLACK;
}

void CTopLine::layoutFields() {
    CRect room = {MARGIN, 0, width() - 1 - MARGIN, height() - 1};
    if (m_testState)
        return;
    if (m_volumeShown)
        return drawVolume(room);
    drawCallState(room);
    drawSigns(room);
    drawTexts(room);
}

void CTopLine::drawCallState(CRect& room) {
    const char* picture = callPicture(m_callState);
    if (!picture)
        return;
    if (m_layout.colour)
        room.left += m_surface->DrawImageAligned(picture, ALIGN_LEFT, room) + GAP;
    else
        room.left += drawFieldIcon(m_callState, ALIGN_LEFT, room, m_reversed) + GAP;
}

void CTopLine::drawSigns(CRect& room) {
    const auto draw = [&](const IconIds& icon) {
        const int iconId = m_layout.kind == DisplayLayout::medium ? icon.medium : icon.others;
        room.right -= drawFieldIcon(iconId, ALIGN_RIGHT, room, m_reversed);
    };
    const int before = room.right;
    if (muteIndicator != 0)
        draw(MUTED);
    if (ringerOffIndicator == -1)
        draw(RINGER_OFF);
    for (int sign = 0; sign < SIGNS; ++sign) {
        if (m_signs[sign] == 0)
            continue;
        if (sign == SIGN_MISSED_CALLS)
            room.right -= drawNumber(m_signs[sign], room);
        draw(sign == SIGN_QUALITY && m_signs[sign] == POOR ? POOR_QUALITY : SIGN_ICONS[sign]);
    }
    if (room.right != before)
        room.right -= GAP;
}

int CTopLine::drawNumber(int number, const CRect& room) {
    const std::string digits = std::to_string(number);
    return drawTextRun({.text = std::u16string(digits.begin(), digits.end()),
                        .alignment = ALIGN_RIGHT,
                        .box = room,
                        .colour = getTextColor()});
}

CTopLine::Text CTopLine::shownText(Text first, Text last) const {
    int text = first;
    while (text < last && *getFieldString(text) == 0)
        ++text;
    return static_cast<Text>(text);
}

// By their importance; the message is cut when it has too little room, the others are left out.
void CTopLine::drawTexts(CRect& room) {
    const Text message = shownText(RESTORE_TEXT, CALL_INFO);
    const Text timer = shownText(SHORT_TEXT, CALL_TIMER);
    const Text extension = shownText(AGENT, EXTENSION);
    std::array<int, TEXTS> widths{};
    int left = room.width();
    for (const Text text : {message, timer, extension, DATE}) {
        const int wanted = getFieldTextWidth(text);
        if (wanted == 0 || (wanted > left && text != message))
            continue;
        widths[text] = std::min(wanted, left);
        left -= widths[text] + GAP;
    }
    const auto draw = [&](Text text, int x) {
        if (widths[text] == 0)
            return 0;
        drawFieldText(text, ALIGN_LEFT, false, CRect::ofSize(x, 0, widths[text], height()), getTextColor());
        return widths[text] + GAP;
    };
    room.left += draw(extension, room.left);
    room.right -= draw(DATE, room.right - widths[DATE] + 1);
    room.right -= draw(timer, room.right - widths[timer] + 1);
    draw(message, room.left + std::max(0, (room.width() - widths[message]) / 2));
}

void CTopLine::drawVolume(CRect room) {
    const bool medium = m_layout.kind == DisplayLayout::medium;
    const IconIds& path = AUDIO_PATHS[m_volumePath];
    room.left += drawFieldIcon(medium ? path.medium : path.others, ALIGN_LEFT, room, m_reversed) + GAP;
    constexpr int CELL = 6, BAR = 4;
    const int top = height() / 4;
    for (int level = 1; level <= m_layout.volumeLevels; ++level) {
        const int fill = level <= m_volume ? getTextColor() : getFillColor();
        m_surface->FillRect(room.left + (level - 1) * CELL, top, BAR, height() - 2 * top, getTextColor(), fill);
    }
}
