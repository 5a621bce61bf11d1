#include "manager/graphics/line/titleLine.h"

#include <string_view>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

enum Application { PHONE = 4, CONTACTS = 6, CALL_LOG = 7, OPTIONS = 8, REMOTE_APPLICATION = 13 };

enum TitleTemplate {
    TITLE = 12,
    TITLE_CALL_CENTRE = 13,
    TITLE_MEDIUM = 14,
    TITLE_CALL_CENTRE_MEDIUM = 15,
    TITLE_SUBTITLE_LEFT = 21,
    TITLE_SUBTITLE_LEFT_MEDIUM = 22,
    TITLE_SUBTITLE_RIGHT = 24,
    TITLE_SUBTITLE_RIGHT_MEDIUM = 25,
    TITLE_PLAIN = 27,
    TITLE_PHONE_MEDIUM = 206,
};

constexpr int SEPARATOR_FIELD = 2;
constexpr int SUBTITLE_FIELD_MEDIUM = 3;
constexpr int ICON_FIELD = 4;
constexpr int ICON_FIELD_MEDIUM = 5;
constexpr int CALL_CENTRE_ICON_FIELD = 8;

constexpr int NO_ICON = -1;
constexpr int BLANK_ICON = 0;  // keeps its room
constexpr int SEPARATOR_ICON = 173;
constexpr int LEFT_ICON = 33;
constexpr int RIGHT_ICON = 32;
constexpr int BOTH_WAYS_ICON = 34;
constexpr int BOTH_WAYS_ICON_MEDIUM = 258;

enum TitleIconType { BOTH_WAYS = 1, TO_THE_LEFT = 2, TO_THE_RIGHT = 3 };

// The titles of these applications carry the icons of the agent.
bool isCallCentreScreen(int view) {
    const int application = displayState.lastFocusInApplication;
    if (!displayState.callCentreMode())
        return false;
    return application == CONTACTS ? view != 0 : application >= PHONE && application <= OPTIONS;
}

}  // namespace

CTitleLine::CTitleLine(const DisplayLayout& layout) : CLine(layout.titleLine, layout.lineMargins, layout) {
    m_name = "CTitleLine";
    setPlainStyle(false);
    m_bHighlight = layout.kind != DisplayLayout::medium;  // its icons stand on black
    m_LineRecord.fields[SEPARATOR_FIELD].value = NO_ICON;
    m_LineRecord.fields[iconField()].value = NO_ICON;
}

void CTitleLine::setPlainStyle(bool plain) {
    DisplayLock lock;
    m_bPlain = plain;
    const int ordinary = m_layout.kind == DisplayLayout::medium ? TITLE_MEDIUM : TITLE;
    m_nTemplateId = plain ? TITLE_PLAIN : ordinary;
}

int CTitleLine::iconField() const {
    return m_layout.kind == DisplayLayout::medium ? ICON_FIELD_MEDIUM : ICON_FIELD;
}

int CTitleLine::viewIndex() const {
    const auto* panel = dynamic_cast<const CPanel*>(parentItem());
    return panel ? panel->getViewIndex() : 0;
}

void CTitleLine::repaint() {
    DisplayLock lock;
    if (displayState.focusApplication != REMOTE_APPLICATION) {
        const bool both = *getFieldString(0) && *getFieldString(SUBTITLE_FIELD_MEDIUM);
        setFieldValue(SEPARATOR_FIELD, both ? SEPARATOR_ICON : NO_ICON);
    }
    CLine::repaint();
}

void CTitleLine::setSubTitleAlignment(int type) {
    DisplayLock lock;
    setLineMode(m_layout.kind == DisplayLayout::medium ? mediumTemplate(type) : ordinaryTemplate(type));
}

int CTitleLine::ordinaryTemplate(int subTitleAlignment) const {
    if (subTitleAlignment == ALIGN_LEFT)
        return TITLE_SUBTITLE_LEFT;
    if (subTitleAlignment == ALIGN_RIGHT)
        return TITLE_SUBTITLE_RIGHT;
    const int view = viewIndex();
    const bool plainOptions =
        subTitleAlignment == ALIGN_CENTRE && displayState.lastFocusInApplication == OPTIONS && view == 0;
    return isCallCentreScreen(view) && !plainOptions ? TITLE_CALL_CENTRE : TITLE;
}

int CTitleLine::mediumTemplate(int subTitleAlignment) const {
    if (subTitleAlignment == ALIGN_LEFT)
        return TITLE_SUBTITLE_LEFT_MEDIUM;
    if (subTitleAlignment == ALIGN_RIGHT)
        return TITLE_SUBTITLE_RIGHT_MEDIUM;
    if (isCallCentreScreen(viewIndex())) {
        // A greeting screen asks once for the ordinary title.
        const bool ordinary = CViewManager::getTitleMode() != 0;
        if (subTitleAlignment == ALIGN_CENTRE)
            CViewManager::setTitleMode(0);
        return ordinary ? TITLE_MEDIUM : TITLE_CALL_CENTRE_MEDIUM;
    }
    constexpr int WIDE_TITLE = 10;
    const bool wide = subTitleAlignment != ALIGN_CENTRE && !displayState.callCentreMode() &&
                      displayState.phoneScreenState == WIDE_TITLE;
    return wide ? TITLE_PHONE_MEDIUM : TITLE_MEDIUM;
}

bool CTitleLine::isPhoneTitle() const {
    constexpr int PHONE_TEXT = 455;
    const UNICODE_CHAR* phone = languageText(PHONE_TEXT);
    return phone && std::u16string_view(getFieldString(0)) == phone;
}

void CTitleLine::setTitleIconType(int type) {
    DisplayLock lock;
    m_nTitleIconType = type;
    const bool medium = m_layout.kind == DisplayLayout::medium;
    const int arrows = medium ? BOTH_WAYS_ICON_MEDIUM : BOTH_WAYS_ICON;
    const int none = medium ? BLANK_ICON : NO_ICON;
    const int callCentreField = isCallCentreScreen(viewIndex()) ? CALL_CENTRE_ICON_FIELD : iconField();
    if (type == TO_THE_LEFT || type == TO_THE_RIGHT)
        return setFieldValue(iconField(), type == TO_THE_LEFT ? LEFT_ICON : RIGHT_ICON);
    if (type != BOTH_WAYS)
        return setFieldValue(callCentreField, none);

    if (displayState.phoneScreenAll == 0)
        return setFieldValue(callCentreField, arrows);
    if (displayState.phoneScreenAll == 1 && isPhoneTitle()) {
        const bool agent = displayState.agentLoggedIn || displayState.callCentreStatus != 0;
        return setFieldValue(agent ? CALL_CENTRE_ICON_FIELD : iconField(), none);
    }
    if (!displayState.callCentreMode()) {
        const int application = medium ? displayState.lastFocusInApplication : displayState.focusApplication;
        return setFieldValue(iconField(), application == PHONE ? none : arrows);
    }
    const int application = displayState.lastFocusInApplication;
    if (application == PHONE)
        setFieldValue(CALL_CENTRE_ICON_FIELD, none);
    else if (application == CALL_LOG || application == OPTIONS)
        setFieldValue(CALL_CENTRE_ICON_FIELD, arrows);
}

void CTitleLine::setEditIndicator(int editType, bool repaintNow) {
    constexpr int LOWER_CASE = 55, UPPER_CASE = 54, CAPITALISED = 95, DIGITS = 96;
    DisplayLock lock;
    if (editType == CPanel::EDIT_OFF)
        setTitleIconType(m_nTitleIconType);
    else if (editType == CPanel::EDIT_LOWER)
        setFieldValue(iconField(), LOWER_CASE);
    else if (editType == CPanel::EDIT_UPPER)
        setFieldValue(iconField(), UPPER_CASE);
    else if (editType == CPanel::EDIT_DIGITS || editType == CPanel::EDIT_DIGITS_ONLY)
        setFieldValue(iconField(), DIGITS);
    else
        setFieldValue(iconField(), CAPITALISED);
    if (repaintNow)
        repaint();
}

// On the 320 x 240 display the panel's picture shows.
int CTitleLine::getFillColor() const {
    if (m_layout.kind == DisplayLayout::medium)
        return COLOUR_NONE;
    return m_bPlain || displayState.displayTestRunning ? COLOUR_WHITE : COLOUR_BLACK;
}

int CTitleLine::getTextColor() const {
    return m_bPlain || m_layout.kind == DisplayLayout::medium ? COLOUR_BLACK : COLOUR_WHITE;
}
