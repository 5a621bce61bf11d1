/*
 * Keeps the state of the status line and paints it from that state. The setters store a value
 * under the display lock and ask for a repaint, several of them only if the value has changed.
 * Painting starts in layoutFields(), which passes one rectangle along: the call state takes its
 * width from the left, the signs take theirs from the right, and the texts or the remote line get
 * the rest. The test state and the volume return early and so replace everything else.
 */
#include "manager/graphics/screen/topLine.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/surface/textFit.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr int MARGIN = 3;
constexpr int GAP = 6;  // between texts

struct IconIds {
    int medium;
    int others;
    int of(const DisplayLayout& layout) const { return layout.kind == DisplayLayout::medium ? medium : others; }
};
// In the order of CTopLine::Sign.
constexpr IconIds SIGN_ICONS[] = {
    {ICON_RECORDED, ICON_RECORDED},
    {ICON_CONTROLLED, ICON_CONTROLLED},
    {ICON_MUTED_MEDIUM, ICON_MUTED},
    {ICON_RINGER_OFF_MEDIUM, ICON_RINGER_OFF},
    {ICON_MISSED_CALLS_MEDIUM, ICON_MISSED_CALLS},
    {ICON_FORWARDED_MEDIUM, ICON_FORWARDED},
    {ICON_EXTENDED_MEDIUM, ICON_EXTENDED},
    {ICON_GOOD_QUALITY, ICON_GOOD_QUALITY},
    {ICON_POOR_QUALITY, ICON_POOR_QUALITY},
    {ICON_UNNAMED_MEDIUM, ICON_UNNAMED},
};
// Catches a missing or surplus row, but not rows in the wrong order: drawSigns() uses the sign as
// the index.
static_assert(std::size(SIGN_ICONS) == CTopLine::SIGNS);
constexpr IconIds AUDIO_PATH_ICONS[] = {
    {ICON_HEADSET_MEDIUM, ICON_HEADSET},
    {ICON_HANDSET_MEDIUM, ICON_HANDSET},
    {ICON_SPEAKER_MEDIUM, ICON_SPEAKER},
};

struct CallState {
    int indicator;        // for setCallIndicator; also the icon on a black-and-white display
    int iconId;           // for setIcon; 0 for none
    const char* picture;  // on a colour display
};
constexpr CallState CALL_STATES[] = {
    {ICON_CALL_ALERTING, WIDGET_ICON_TOP_ALERTING, "res://5311/common/topline/BW/topline_incoming.jpg"},
    {ICON_CALL_ACTIVE, WIDGET_ICON_TOP_ACTIVE, "res://5311/common/topline/BW/topline_active.jpg"},
    {ICON_CALL_HELD, WIDGET_ICON_TOP_HELD, "res://5311/common/topline/BW/topline_hold.jpg"},
    {ICON_CALL_SOFT_HELD, 0, "res://5311/common/topline/BW/topline_hold.jpg"},
    {ICON_CONFERENCE_ACTIVE, WIDGET_ICON_TOP_CONFERENCE, "res://5311/common/topline/BW/topline_conf.jpg"},
    {ICON_CONFERENCE_HELD, WIDGET_ICON_TOP_CONFERENCE_HELD, "res://5311/common/topline/BW/topline_holdconf.jpg"},
    {ICON_IN_USE_ELSEWHERE, 0, nullptr},
};

// Senders pad their texts with spaces. Keeps at most two consecutive ones, and none at either end.
std::u16string withoutPadding(std::u16string_view text) {
    // Spaces are dropped while the result is empty or already ends with two, so "  a    b "
    // becomes "a  b" after the last step has cut the end. For a text of spaces alone,
    // find_last_not_of gives npos, and npos + 1 is 0, which leaves an empty string.
    std::u16string trimmed;
    for (const char16_t unit : text)
        if (unit != u' ' || !(trimmed.empty() || trimmed.ends_with(u"  ")))
            trimmed += unit;
    return trimmed.substr(0, trimmed.find_last_not_of(u' ') + 1);
}

}  // namespace

CTopLine::CTopLine(const DisplayLayout& layout) : CLine(layout.topLine, {MARGIN, MARGIN}, layout) {
    m_name = "CTopLine";
    m_fontSizeCode = FONT_SMALL;
}

void CTopLine::setIcon(int iconId, bool repaintNow) {
    const CallState* state = std::ranges::find(CALL_STATES, iconId, &CallState::iconId);
    // Zero must be excluded here, because rows without a widget icon also have iconId 0 and the
    // search would find the first of them. An unknown id clears the indicator.
    setCallIndicator(iconId != 0 && state != std::end(CALL_STATES) ? state->indicator : 0, repaintNow);
}

void CTopLine::setCallIndicator(int indicator, bool repaintNow) {
    DisplayLock lock;
    // Stored even without repaintNow, so the new state appears whenever the line is next painted
    // for another reason.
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
    // Switching off without `redraw` changes only the stored state; the highlight stays on the
    // display until something else repaints the line.
    if (on || redraw)
        repaint();
}

void CTopLine::setTestState(bool on) {
    DisplayLock lock;
    m_testState = on;
    repaint();
}

int CTopLine::getMuteIndicator() const {
    DisplayLock lock;
    return m_signs[SIGN_MUTED];
}

void CTopLine::setRingerOffIndicator(int indicator) {
    {
        // The inner block releases the lock before updateRingerSign() runs, since that calls
        // ringerMayBeOff, which must not happen under the display lock.
        DisplayLock lock;
        m_ringerOff = indicator == -1;
    }
    updateRingerSign();
}

void CTopLine::updateRingerSign() {
    // Asked before the lock is taken, for the same reason. The sign needs both this permission and
    // a ringer that is off.
    const bool mayBeOff = ringerMayBeOff();
    DisplayLock lock;
    setSign(SIGN_RINGER_OFF, mayBeOff && m_ringerOff);
}

void CTopLine::setText(Text text, const UNICODE_CHAR* shown) {
    const std::u16string trimmed = withoutPadding(shown ? shown : u"");
    DisplayLock lock;
    // The trimmed texts are compared, so a text that differs only in its padding causes no
    // repaint.
    if (std::exchange(m_texts[text], trimmed) != trimmed)
        repaint();
}

void CTopLine::showRemoteLine(const StatusLineRecord* record) {
    DisplayLock lock;
    if (record)
        setLineData(*record, LINE_TEXT);
    // A record repaints each time, as its contents may be new. nullptr repaints only if a remote
    // line was shown before.
    if (std::exchange(m_remoteLineShown, record != nullptr) || record)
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
    // The level is later added to the id of the first volume icon, so it must stay in this range.
    m_volume = std::clamp(level, 0, m_layout.volumeLevels);
    repaint();
}

void CTopLine::hideVolume() {
    DisplayLock lock;
    m_volumeShown = false;
    repaint();
}

// --- Painting ---

int CTopLine::getFillColor() const {
    if (m_reversed)
        return m_layout.colour ? COLOUR_HIGHLIGHT : COLOUR_BLACK;
    return m_layout.colour ? COLOUR_LIGHT_GREY : COLOUR_WHITE;
}

int CTopLine::getTextColor() const {
    // Derived from the fill so that text stays visible: white on black, and black on any other
    // fill. The drawing code also tests this colour to choose the icons for a black background.
    return getFillColor() == COLOUR_BLACK ? COLOUR_WHITE : COLOUR_BLACK;
}

void CTopLine::layoutFields() {
    CRect room = {MARGIN, 0, width() - 1 - MARGIN, height() - 1};
    if (m_testState)
        return;
    if (m_volumeShown)
        return drawVolume(room);
    // These two shrink `room` by reference, so they must run before the texts or the remote line
    // are placed in what remains.
    drawCallState(room);
    drawSigns(room);
    if (m_remoteLineShown && shownText(RESTORE_TEXT, PROGRESS_TEXT).empty())
        drawRemoteLine(room);
    else
        drawTexts(room);
}

void CTopLine::drawCallState(CRect& room) {
    // An indicator that has no row draws nothing and leaves `room` as it was.
    const CallState* state = std::ranges::find(CALL_STATES, m_callState, &CallState::indicator);
    if (state == std::end(CALL_STATES))
        return;
    if (m_layout.colour && state->picture)
        room.left += m_surface->DrawImageAligned(state->picture, ALIGN_LEFT, room) + GAP;
    else if (m_layout.colour)
        room.left += m_surface->DrawIconAligned(state->indicator, ALIGN_LEFT, room, false) + GAP;
    else
        room.left += drawFieldIcon(state->indicator, ALIGN_LEFT, room, m_reversed);
}

void CTopLine::drawSigns(CRect& room) {
    const int before = room.right;
    for (int sign = 0; sign < SIGNS; ++sign) {
        if (m_signs[sign] == 0)
            continue;
        // Drawing goes from right to left, so the number is drawn first and ends up to the right
        // of its icon.
        if (sign == SIGN_MISSED_CALLS) {
            const std::string digits = std::to_string(m_signs[sign]);
            room.right -= MARGIN;
            room.right -= drawText(std::u16string(digits.begin(), digits.end()), ALIGN_RIGHT, room);
        }
        room.right -= drawFieldIcon(SIGN_ICONS[sign].of(m_layout), ALIGN_RIGHT, room, getTextColor() == COLOUR_WHITE);
    }
    // Separates the texts from the leftmost sign; without signs, no width is lost.
    if (room.right != before)
        room.right -= MARGIN;
}

int CTopLine::drawText(std::u16string_view text, int alignment, const CRect& room) {
    return drawTextRun({.text = text, .alignment = alignment, .box = room, .colour = getTextColor()});
}

const std::u16string& CTopLine::shownText(Text first, Text last) const {
    // The search stops before `last` and returns its position if the others are empty, so `last`
    // is the result even when it is empty itself. The result refers to the element of m_texts,
    // whose address drawTexts() relies on.
    return *std::find_if_not(&m_texts[first], &m_texts[last], std::mem_fn(&std::u16string::empty));
}

// Allocates the width in order of priority: message, timer, extension, date. A message that is too long is shortened,
// but the name of a caller leaves room for the call timer, which is shown nowhere else. Other texts are omitted if they
// do not fit.
void CTopLine::drawTexts(CRect room) {
    int free = room.width();
    const auto withRoom = [&](const std::u16string& text) {
        const int width = m_surface->textWidth(text);
        if (text.empty() || width > free)
            return std::u16string();
        // The gap is charged even if it no longer fits, so `free` can fall to -GAP. With 200
        // pixels, a message of 90 leaves 104 and a timer of 40 leaves 58; a date of 55 still fits
        // and leaves -3.
        free -= width + GAP;
        return text;
    };
    const std::u16string& whole = shownText(RESTORE_TEXT, CALL_INFO);
    // Comparing addresses tells whether the message is the caller's name, even if another text has
    // the same contents. With 200 pixels and a timer of 40, 46 are reserved and the name gets at
    // most 154. After its gap, exactly 40 are left for the timer.
    const bool hasTimer = &whole == &m_texts[CALL_INFO] && !m_texts[CALL_TIMER].empty();
    const int reserved = hasTimer ? m_surface->textWidth(m_texts[CALL_TIMER]) + GAP : 0;
    const std::u16string message = withRoom(shortened(whole, free - reserved));
    const std::u16string timer = withRoom(shownText(SHORT_TEXT, CALL_TIMER));
    const std::u16string extension = withRoom(m_texts[EXTENSION]);
    std::u16string date = withRoom(m_texts[DATE]);
    // "10:45 3 May" is tried again as "10:45". Without a space, the whole text is tried again and
    // omitted again.
    if (date.empty())
        date = withRoom(m_texts[DATE].substr(0, m_texts[DATE].find(u' ')));  // only the time

    const auto drawPart = [&](const std::u16string& text, int alignment) {
        return text.empty() ? 0 : drawText(text, alignment, room) + GAP;
    };
    room.left += drawPart(extension, ALIGN_LEFT);
    room.right -= drawPart(date, ALIGN_RIGHT);
    // The date is already drawn at the right. This widens the gap beside it by what is left over,
    // at most GAP; `free` may be negative, which counts as 0.
    if (!timer.empty())
        room.right -= std::clamp(free, 0, GAP);  // between the call timer and the time of day
    room.right -= drawPart(timer, ALIGN_RIGHT);
    // Drawn last, so that it is centred between the other texts rather than on the whole display.
    drawText(message, ALIGN_CENTRE, room);
}

void CTopLine::drawRemoteLine(const CRect& room) {
    m_margins = {room.left, width() - 1 - room.right};
    CLine::layoutFields();
}

void CTopLine::drawVolume(CRect room) {
    const bool onBlack = getTextColor() == COLOUR_WHITE;
    room.left += drawFieldIcon(rowFor(AUDIO_PATH_ICONS, m_volumePath).of(m_layout), ALIGN_LEFT, room, onBlack) + GAP;
    if (m_layout.kind == DisplayLayout::medium) {
        // Relies on the volume icons having consecutive ids, one for each level from 0.
        drawFieldIcon(ICON_FIRST_VOLUME + m_volume, ALIGN_LEFT, room, false);
        return;
    }
    constexpr int BETWEEN_BARS = 2;
    // For a height of 20, a bar starts every 11 pixels, is 9 wide and 10 high, and begins 5 from
    // the top. At volume 3, bars 0 to 2 are filled with the text colour and the others with the
    // background.
    const int step = height() / 2 + BETWEEN_BARS / 2;
    const int top = height() / 4;
    for (int level = 0; level < m_layout.volumeLevels; ++level) {
        const int fill = level < m_volume ? getTextColor() : getFillColor();
        m_surface->FillRect(room.left + level * step, top, step - BETWEEN_BARS, height() - 2 * top, getTextColor(),
                            fill);
    }
}
