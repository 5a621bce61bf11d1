#include "application/53xx/phone/screen/pageComposer.h"

#include "application/53xx/phone/screen/rows/agentLines.h"
#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/screen/softKeys/featureKeys.h"
#include "core/text/widenedText.h"
#include "manager/data/phoneUser.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"

namespace {

using enum SoftKey::Action;

int titleOf(PhoneView view) {
    switch (view) {
        case PhoneView::forwarding:
            return TEXT_FORWARDING_FEATURES;
        case PhoneView::greetings:
            return PROMPT_SELECT_GREETING;
        case PhoneView::logOut:
            return phoneUser() == PhoneUser::driveUser ? TEXT_APPLICATION_CONFLICT : SK_LOG_OUT;
        default:
            return TEXT_PHONE;
    }
}

// The title line of a call centre shows the agent's work state, except in views that need their own title.
int titleForAgent(PhoneView view) {
    if (view == PhoneView::conference)
        return TEXT_CONFERENCE_DETAILS;
    return titleOf(view) == TEXT_PHONE ? NO_TEXT_ID : titleOf(view);
}

SoftKeys nativeModeKeys(const PhoneSnapshot& snapshot) {
    const SoftKey first = snapshot.offHook ? none : logIn;
    const SoftKey emergencyKey = hasEmergencyKey() ? emergency : none;
    if (snapshot.model.isSingleLine())
        return {first, emergencyKey};
    return {first, hasLightKey() ? lightOff : none, emergencyKey, setting<eDATA_VPNACTIVE>() == 1 ? sleepMode : none};
}

StatusLineRecord textRow(int lineMode, const std::u16string& text) {
    StatusLineRecord row{.lineMode = lineMode};
    row.fields[0].setText(text.c_str());
    return row;
}

StatusLineRecord numberRow(const std::u16string& number) {
    enum { LABEL_FIELD = 1, NUMBER_FIELD = 4 };
    const bool medium = ordinaryLayout().kind == DisplayLayout::medium;
    StatusLineRecord row{.lineMode = medium ? LINE_EDIT_NUMBER_MEDIUM : LINE_EDIT_NUMBER};
    row.fields[LABEL_FIELD].setText((textOf(TEXT_NUMBER) + u" :").c_str());
    row.fields[NUMBER_FIELD].setText(number.c_str());
    return row;
}

int pagingHint(const ListCursor& cursor) {
    if (cursor.hasMoreAbove())
        return cursor.hasMoreBelow() ? PROMPT_UP_DOWN_MORE_LINES : PROMPT_UP_MORE_LINES;
    return cursor.hasMoreBelow() ? PROMPT_DOWN_MORE_LINES : NO_TEXT_ID;
}

}  // namespace

Page PageComposer::page(bool secondKeyPage) const {
    const PhoneView view = m_views.view();
    const PageControls pageControls = controls(secondKeyPage);
    Page page{.viewNumber = m_views.viewNumber(), .softKeys = softKeyRecords(pageControls.keys, m_snapshot)};
    if (setting<eDATA_CALLCTRSTAT>() == 1) {
        const bool hasOtherList =
            (view == PhoneView::calls || view == PhoneView::features) && setting<eDATA_PHNSCRALL>() == 0;
        page.agentTitle = agentTitleLine(m_snapshot, hasOtherList, textOf(titleForAgent(view)));
    } else {
        page.title = textOf(titleOf(view));
        page.subTitle = pageControls.subTitle;
        page.prompt = pageControls.prompt;
    }
    if (m_views.hasInfoLine())
        page.infoLine = agentInfoLine(m_snapshot);
    addRows(page);
    return page;
}

// --- Captions and soft keys ---

PageControls PageComposer::controls(bool secondKeyPage) const {
    switch (m_views.view()) {
        case PhoneView::calls:
            return controlsInHomeView(secondKeyPage);
        case PhoneView::features:
            return {textOf(TEXT_FEATURES),
                    promptOfList(PROMPT_PRESS_FOR_PHONE_SCREEN, PROMPT_ARROWS_PHONE_SCREEN),
                    {m_views.features.buttons().empty() ? none : selectRow, none, none, exitView}};
        case PhoneView::forwarding:
            return {.keys = {m_views.forwarding.buttons().empty() ? none : selectRow, none, none, exitView}};
        case PhoneView::editDial:
            return {textOf(TEXT_EDIT_DIALING),
                    textOf(PROMPT_PRESS_CALL_WHEN_FINISHED_DIALING),
                    {m_views.editedNumber.empty() ? none : dialNumber, backspace, clearNumber, cancel}};
        case PhoneView::conference:
            return {textOf(TEXT_CONFERENCE_DETAILS),
                    textOf(PROMPT_PRESS_BACK_TO_RETURN_TO_NORMAL_VIEW),
                    {m_snapshot.has(FEATURE_SILENCE_PARTY) ? silenceParty : none, dropParty, refreshParties, back}};
        case PhoneView::greetings:
            return {.keys = {none, none, none, cancel}};
        case PhoneView::logOut:
            if (phoneUser() == PhoneUser::driveUser)
                return {.keys = {none, none, none, exitView}};
            return {
                textOf(TEXT_CONFIRMATION), textOf(PROMPT_PRESS_LOG_OUT_AGAIN_TO_CONFIRM), {logOut, none, none, cancel}};
        case PhoneView::nativeMode:
            break;
    }
    return {.subTitle = VENDOR_NAME, .keys = nativeModeKeys(m_snapshot)};
}

PageControls PageComposer::controlsInHomeView(bool secondKeyPage) const {
    const int button = m_views.calls.selectedButton();
    if (button == NO_BUTTON)
        return {.subTitle = VENDOR_NAME};
    const ButtonSnapshot& selected = m_snapshot.button(button);
    PageControls controls = selected.isCallAppearance()
                                ? controlsForCall(m_snapshot, button, secondKeyPage)
                                : PageControls{.subTitle = textOf(TEXT_FEATURES), .keys = {selectRow}};
    if (selected.state != CS_IDLE)
        return controls;
    controls.prompt = setting<eDATA_PHNSCRALL>() == 0
                          ? promptOfList(PROMPT_PRESS_FOR_FEATURE_LIST, PROMPT_ARROWS_FEATURE_LIST)
                          : promptOfList(NO_TEXT_ID, NO_TEXT_ID);
    return controls;
}

// With two columns, the prompt says that the list has more pages, since the page itself looks like the complete list.
std::u16string PageComposer::promptOfList(int plainPrompt, int promptBeforePagingHint) const {
    const int hint = m_views.IsTwoColumn() ? pagingHint(*m_views.cursor()) : NO_TEXT_ID;
    return hint == NO_TEXT_ID ? textOf(plainPrompt)
                              : collapseSpaces(textOf(promptBeforePagingHint) + u' ' + textOf(hint));
}

// --- Rows ---

void PageComposer::addRows(Page& page) const {
    if (const ListCursor* cursor = m_views.cursor()) {
        page.lineCount = cursor->count();
        page.selectedLine = cursor->selected();
        page.firstLine = cursor->first();
        for (int cell = 0; cell < cursor->pageSize(); ++cell)
            if (const int line = cursor->entryAt(cell); line >= 0)
                page.rows[line] = listRow(line);
        return;
    }
    if (m_views.view() == PhoneView::editDial) {
        page.selectedLine = 1;
        page.rows[page.selectedLine] = numberRow(m_views.editedNumber);
        page.lineCount = page.selectedLine + 1;
    } else if (m_views.view() == PhoneView::nativeMode) {
        page.rows[0] =
            m_snapshot.model.isSingleLine() ? textRow(LINE_CENTRED, VENDOR_NAME) : m_rows.rowOf(NATIVE_BUTTON, false);
        page.lineCount = 1;
    } else if (phoneUser() == PhoneUser::driveUser) {
        page.message = textOf(PROMPT_REMOVE_USB_TO_LOG_OUT);
    }
}

StatusLineRecord PageComposer::listRow(int line) const {
    if (const ButtonList* list = m_views.buttonList())
        return m_rows.rowOf(list->buttonAt(line), list->cursor.rows() < list->cursor.pageSize());
    if (m_views.view() == PhoneView::conference)
        return textRow(LINE_MENU_ITEM, m_views.conference.parties()[line]);
    return textRow(LINE_MENU_ITEM, widened(std::to_string(line + 1) + ". ") + m_snapshot.agent.greetings[line].name);
}

// --- The top line ---

// Checks two calls: the one to which the server's last text refers, then the current one. Returns the first that rings
// or is in use at this phone, and whose row is not visible.
int PageComposer::buttonOfHiddenCall() const {
    const bool showsCallList = m_views.isShown() && m_views.view() == PhoneView::calls;
    const bool isShownElsewhere =
        m_views.isShown() && (m_views.hasInfoLine() || m_views.conference.isActive() || m_snapshot.nativeMode);
    if (isShownElsewhere)
        return NO_BUTTON;
    for (const int button : {m_snapshot.lastDisplayed, m_snapshot.current}) {
        const ButtonSnapshot& call = m_snapshot.button(button);
        if ((call.isRinging() || call.isInUseHere()) && !(showsCallList && m_views.calls.shows(button)))
            return button;
    }
    return NO_BUTTON;
}

TopLineCall PageComposer::topLineCall() const {
    const bool rowsLackDetails = m_views.IsTwoColumn() || m_snapshot.callersOnTopLine;
    const bool followsCursor = rowsLackDetails && m_views.isShown() && m_views.view() == PhoneView::calls;
    const int button = followsCursor ? m_views.calls.selectedButton() : buttonOfHiddenCall();
    const ButtonSnapshot& call = m_snapshot.button(button);
    if (!call.isCallAppearance())
        return {};
    const std::u16string timer = m_views.IsTwoColumn() ? timerOf(call) : u"";
    if (call.state == CS_IDLE)
        return {.timer = timer};
    return {rowsLackDetails ? iconOf(call) : ICON_BLANK, m_rows.callTextOf(button), timer};
}
