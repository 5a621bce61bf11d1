/*
 * Chooses the template, icons and colours of a panel's title line from the display kind, the
 * application in focus and the call-centre state. The alignment of the sub-title selects the
 * template, and the template decides which field numbers hold the right text and the arrows. The
 * arrows and the indicator of the typing mode can share one field, so the last arrow type is
 * remembered and restored when text entry ends. repaint() brings the timer and the divider up to
 * date before the base class paints.
 */
#include "manager/graphics/line/titleLine.h"

#include <string_view>
#include <utility>

#include "core/messages/applicationIds.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/panel/panel.h"
#include "manager/resources/texts/textIds.h"

namespace {

// The divider and the ordinary sub-title share number 2. They do not overwrite each other, because
// an icon is stored in the value of a field and a sub-title in its text.
constexpr int DIVIDER_FIELD = 2;
constexpr int SUBTITLE_FIELD = 2;
constexpr int SUBTITLE_FIELD_MEDIUM = 3;
constexpr int ARROWS_FIELD = 4;
constexpr int ARROWS_FIELD_MEDIUM = 5;
constexpr int ARROWS_FIELD_AGENT = 8;

// Returns the field at the right end of a title line that can hold a text, or -1 if there is none.
int rightTextField(int lineType) {
    // A new title template needs a case here, otherwise setRightText() ignores its text and no
    // timer appears on it.
    switch (lineType) {
        case LINE_TITLE:
        case LINE_TITLE_SUBTITLE_LEFT:
        case LINE_TITLE_SUBTITLE_RIGHT:
        case LINE_TITLE_TOUCH:
        case LINE_TITLE_AGENT_TOUCH:
            return 3;
        case LINE_TITLE_MEDIUM:
        case LINE_TITLE_SUBTITLE_LEFT_MEDIUM:
        case LINE_TITLE_SUBTITLE_RIGHT_MEDIUM:
        case LINE_TITLE_PHONE_MEDIUM:
            return 4;
        case LINE_TITLE_AGENT:
        case LINE_TITLE_AGENT_MEDIUM:
            return 7;
        case LINE_TITLE_ICONS_TOUCH:
            return 6;
        default:
            return -1;
    }
}

// Returns whether the title of this view shows the icons for call-centre agents.
bool isCallCentreScreen(int view) {
    const int application = displayState.focusApplication;
    if (!displayState.callCentreMode())
        return false;
    // The contacts count except for their view 0. The range test for the others relies on the
    // numeric order of the application ids, so an id added between UIAPP_PHONE and UIAPP_OPTIONS
    // is included.
    return application == UIAPP_CONTACTS ? view != 0 : application >= UIAPP_PHONE && application <= UIAPP_OPTIONS;
}

// Like isCallCentreScreen(), but false for pages of the options, which centre their sub-title and have no such icons.
bool hasAgentTitle(int view, int subTitleAlignment) {
    const bool isOfOptions =
        subTitleAlignment == ALIGN_CENTRE && displayState.focusApplication == UIAPP_OPTIONS && view == 0;
    return isCallCentreScreen(view) && !isOfOptions;
}

int editIndicator(int editType) {
    switch (editType) {
        case CPanel::EDIT_LOWER:
            return ICON_LOWER_CASE;
        case CPanel::EDIT_UPPER:
            return ICON_UPPER_CASE;
        case CPanel::EDIT_DIGITS:
        case CPanel::EDIT_DIGITS_ONLY:
            return ICON_DIGITS;
        default:
            return ICON_CAPITALISED;
    }
}

bool isEditIndicator(int icon) {
    return icon == ICON_LOWER_CASE || icon == ICON_UPPER_CASE || icon == ICON_DIGITS || icon == ICON_CAPITALISED;
}

}  // namespace

CTitleLine::CTitleLine(const DisplayLayout& layout) : CLine(layout.titleLine, layout.lineMargins, layout) {
    m_name = "CTitleLine";
    setPlainStyle(false);
    // Must agree with getFillColor(), which gives the title its black background on the same
    // displays.
    m_bHighlight = layout.kind != DisplayLayout::medium;  // the icons in the title need a black background
    m_LineRecord.fields[DIVIDER_FIELD].value = ICON_NONE;
    m_LineRecord.fields[iconField()].value = ICON_NONE;
}

int CTitleLine::defaultTemplate(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::medium ? LINE_TITLE_MEDIUM : LINE_TITLE;
}

void CTitleLine::setPlainStyle(bool plain) {
    DisplayLock lock;
    // The flag also switches the colours returned by getFillColor() and getTextColor(), so text
    // and background change together with the template at the next repaint.
    m_bPlain = plain;
    m_nTemplateId = plain ? LINE_PROMPT : defaultTemplate(m_layout);
}

int CTitleLine::subTitleField() const {
    return m_layout.kind == DisplayLayout::medium ? SUBTITLE_FIELD_MEDIUM : SUBTITLE_FIELD;
}

void CTitleLine::setRightText(const UNICODE_CHAR* text) {
    DisplayLock lock;
    if (const int field = rightTextField(m_nTemplateId); field >= 0)
        setFieldText(text, field);
}

int CTitleLine::iconField() const {
    return m_layout.kind == DisplayLayout::medium ? ARROWS_FIELD_MEDIUM : ARROWS_FIELD;
}

int CTitleLine::noIcon() const {
    return m_layout.kind == DisplayLayout::medium ? ICON_BLANK : ICON_NONE;
}

int CTitleLine::viewIndex() const {
    // The cast gives null if the line has no parent or one that is not a panel; the title is then
    // treated as that of view 0.
    const auto* panel = dynamic_cast<const CPanel*>(parentItem());
    return panel ? panel->getViewIndex() : 0;
}

void CTitleLine::repaint() {
    DisplayLock lock;
    const UNICODE_CHAR* timer = titleTimer();
    // The exchange returns whether the previous repaint showed a timer. The field is thus written
    // once more after the timer has ended, with nullptr, so that the last time does not remain.
    // After that it is left alone and can hold another text.
    if (std::exchange(m_showsTimer, timer != nullptr) || timer)
        setRightText(timer);
    if (displayState.focusApplication != UIAPP_REMOTEAPP) {
        // The divider needs a text on both sides, so it disappears as soon as the title or field 3
        // is empty.
        const bool both = *getFieldString(CAPTION_FIELD) && *getFieldString(SUBTITLE_FIELD_MEDIUM);
        setFieldValue(DIVIDER_FIELD, both ? ICON_TITLE_DIVIDER : ICON_NONE);
    }
    CLine::repaint();
}

void CTitleLine::setSubTitleAlignment(int type) {
    DisplayLock lock;
    // The template also depends on the focus, the view and the call-centre mode at this moment. A
    // later change of these has no effect on it until this method is called again.
    setLineMode(m_layout.kind == DisplayLayout::medium ? subTitleTemplateMedium(type) : subTitleTemplate(type));
}

int CTitleLine::subTitleTemplate(int subTitleAlignment) const {
    if (subTitleAlignment == ALIGN_LEFT)
        return LINE_TITLE_SUBTITLE_LEFT;
    if (subTitleAlignment == ALIGN_RIGHT)
        return LINE_TITLE_SUBTITLE_RIGHT;
    return hasAgentTitle(viewIndex(), subTitleAlignment) ? LINE_TITLE_AGENT : LINE_TITLE;
}

int CTitleLine::subTitleTemplateMedium(int subTitleAlignment) const {
    if (subTitleAlignment == ALIGN_LEFT)
        return LINE_TITLE_SUBTITLE_LEFT_MEDIUM;
    if (subTitleAlignment == ALIGN_RIGHT)
        return LINE_TITLE_SUBTITLE_RIGHT_MEDIUM;
    // The order matters: a sub-title at the left or right overrides the agent title, which in turn
    // overrides the phone title.
    if (hasAgentTitle(viewIndex(), subTitleAlignment))
        return LINE_TITLE_AGENT_MEDIUM;
    constexpr int WIDE_TITLE = 10;
    const bool wide = subTitleAlignment != ALIGN_CENTRE && !displayState.callCentreMode() &&
                      displayState.phoneScreenState == WIDE_TITLE;
    return wide ? LINE_TITLE_PHONE_MEDIUM : LINE_TITLE_MEDIUM;
}

bool CTitleLine::isPhoneTitle() const {
    // The title is recognised by comparing its text with the word for the phone from the language
    // texts. If that word is missing, no title matches.
    const UNICODE_CHAR* phone = languageText(TEXT_PHONE);
    return phone && std::u16string_view(getFieldString(CAPTION_FIELD)) == phone;
}

void CTitleLine::setTitleIconType(int type) {
    DisplayLock lock;
    // Stored before any of the early returns, because setEditIndicator() passes it in again when
    // text entry ends.
    m_nTitleIconType = type;
    const bool medium = m_layout.kind == DisplayLayout::medium;
    const int arrows = medium ? ICON_ARROWS_BOTH_WAYS_MEDIUM : ICON_ARROWS_BOTH_WAYS;
    const int none = noIcon();
    // Call-centre screens have their arrows in field 8, others in field 4, or 5 on the 320 x 240
    // display.
    const int callCentreField = isCallCentreScreen(viewIndex()) ? ARROWS_FIELD_AGENT : iconField();
    // A single arrow goes to the ordinary field even on a call-centre screen; only the double
    // arrows and their removal use the agent field.
    if (type == ARROWS_LEFT || type == ARROWS_RIGHT)
        return setFieldValue(iconField(), type == ARROWS_LEFT ? ICON_ARROW_LEFT : ICON_ARROW_RIGHT);
    if (type != ARROWS_BOTH_WAYS)
        return setFieldValue(callCentreField, none);

    // With 0, the double arrows appear whatever the application. With 1, they are removed from the
    // phone's own title only, and other titles continue with the rules below.
    if (displayState.phoneScreenAll == 0)
        return setFieldValue(callCentreField, arrows);
    if (displayState.phoneScreenAll == 1 && isPhoneTitle()) {
        const bool agent = displayState.agentLoggedIn || displayState.callCentreStatus != 0;
        return setFieldValue(agent ? ARROWS_FIELD_AGENT : iconField(), none);
    }
    // Outside call-centre mode, the phone application shows no arrows and all others do.
    if (!displayState.callCentreMode())
        return setFieldValue(iconField(), displayState.focusApplication == UIAPP_PHONE ? none : arrows);
    // In call-centre mode, applications not named here keep the icon they have.
    const int application = displayState.focusApplication;
    if (application == UIAPP_PHONE)
        setFieldValue(ARROWS_FIELD_AGENT, none);
    else if (application == UIAPP_CALLLOG || application == UIAPP_OPTIONS)
        setFieldValue(ARROWS_FIELD_AGENT, arrows);
}

void CTitleLine::setEditIndicator(int editType, bool repaintNow) {
    DisplayLock lock;
    if (editType != CPanel::EDIT_OFF) {
        setFieldValue(iconField(), editIndicator(editType));
    } else {
        // On a call-centre screen the indicator is in field 4 or 5 but the arrows are in field 8,
        // so restoring the arrows alone would leave the indicator visible. Icons other than the
        // indicators are kept.
        if (isEditIndicator(fieldValue(iconField())))  // setTitleIconType() may change another field
            setFieldValue(iconField(), noIcon());
        setTitleIconType(m_nTitleIconType);
    }
    if (repaintNow)
        repaint();
}

// Draws a separator between title and sub-title. The 320 x 240 display uses a picture instead.
void CTitleLine::layoutFields() {
    constexpr int GAP_FIELD = 1, GAP_AFTER_TEXT = 4;
    CLine::layoutFields();
    const CRect gap = fieldRect(GAP_FIELD);
    // The separator needs a real gap between the texts and a sub-title wider than one pixel. The
    // check of the kind excludes templates that use field 1 for something else.
    const bool hasBoth = shownTemplate().fields[GAP_FIELD].kind == UI_FIELD_SPACE && !gap.isEmpty() &&
                         fieldRect(SUBTITLE_FIELD).width() > 1;
    if (m_layout.kind == DisplayLayout::medium || !hasBoth || !*getFieldString(CAPTION_FIELD))
        return;
    const int x = (gap.left - GAP_AFTER_TEXT + gap.right) / 2;
    m_surface->DrawLine(x, height() / 4, x, height() - 1 - height() / 4, getTextColor());
}

// On the 320 x 240 display, the background picture of the panel shows through.
int CTitleLine::getFillColor() const {
    if (m_layout.kind == DisplayLayout::medium)
        return COLOUR_NONE;
    return m_bPlain ? COLOUR_WHITE : COLOUR_BLACK;
}

int CTitleLine::getTextColor() const {
    // Must stay the counterpart of getFillColor(): white text is used only where the fill is
    // black.
    return m_bPlain || m_layout.kind == DisplayLayout::medium ? COLOUR_BLACK : COLOUR_WHITE;
}
