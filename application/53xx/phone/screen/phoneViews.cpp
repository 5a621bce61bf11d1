#include "application/53xx/phone/screen/phoneViews.h"

#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"

namespace {

bool isOverlay(PhoneView view) {
    return view == PhoneView::editDial || view == PhoneView::greetings || view == PhoneView::logOut;
}

void fitPage(ListCursor& cursor, const DisplayLayout& layout) {
    cursor.setPage(layout.listLineCount, layout.listColumns == 2);
}

}  // namespace

void PhoneViews::applySnapshot() {
    fitPage(calls.cursor, layoutOf(PhoneView::calls));
    fitPage(features.cursor, layoutOf(PhoneView::features));
    for (ListCursor* plain : {&forwarding.cursor, &conference.cursor, &greetings})
        fitPage(*plain, ordinaryLayout());
    calls.assign(homeButtons(m_snapshot, calls.cursor.pageSize()));
    features.assign(featureButtons(m_snapshot));
    forwarding.assign(forwardingButtons(m_snapshot));
    greetings.setCount(static_cast<int>(m_snapshot.agent.greetings.size()));

    if (!m_snapshot.has(FEATURE_CONFERENCE_DISPLAY))
        conference.stop();
    if (!conference.parties().empty())
        m_view = PhoneView::conference;
    else if (m_view == PhoneView::conference || (m_view == PhoneView::greetings && !m_snapshot.agent.loggedIn))
        m_view = PhoneView::calls;
}

void PhoneViews::reset() {
    show(PhoneView::calls);
    for (ButtonList* list : {&calls, &features, &forwarding})
        list->cursor.select(0);
}

// --- The view ---

bool usesTwoColumns() {
    return !ordinaryLayout().isLarge() && setting<eDATA_PHNSCRWIDTH>() == 1;
}

bool PhoneViews::IsTwoColumn() const {
    return usesTwoColumns() && !m_snapshot.nativeMode;
}

bool PhoneViews::hasInfoLine(PhoneView view) const {
    return m_snapshot.agent.loggedIn && (view == PhoneView::calls || view == PhoneView::editDial);
}

const DisplayLayout& PhoneViews::layoutOf(PhoneView view) const {
    const bool halved = IsTwoColumn() && (view == PhoneView::calls || view == PhoneView::features);
    if (hasInfoLine(view))
        return displayLayout(eModelType, halved ? ScreenStyle::callCentreTwoColumns : ScreenStyle::callCentre);
    return displayLayout(eModelType, halved ? ScreenStyle::twoColumns : ScreenStyle::ordinary);
}

int PhoneViews::viewNumber() const {
    switch (view()) {
        case PhoneView::calls:
            if (hasInfoLine())
                return IsTwoColumn() ? VIEW_AGENT_CALLS_IN_COLUMNS : VIEW_AGENT_CALLS;
            return IsTwoColumn() ? VIEW_CALLS_IN_COLUMNS : VIEW_CALLS;
        case PhoneView::features:
            return IsTwoColumn() ? VIEW_FEATURES_IN_COLUMNS : VIEW_FEATURES;
        case PhoneView::editDial:
            return hasInfoLine() ? VIEW_AGENT_EDIT_DIAL : VIEW_EDIT_DIAL;
        case PhoneView::forwarding:
            return VIEW_FORWARDING;
        case PhoneView::conference:
            return VIEW_CONFERENCE;
        case PhoneView::greetings:
            return VIEW_GREETINGS;
        case PhoneView::logOut:
            return VIEW_LOG_OUT;
        case PhoneView::nativeMode:
            break;
    }
    return VIEW_NATIVE;
}

// If the display is only lent, for example to a notice, the user can continue editing a number afterwards.
void PhoneViews::onFocusChanged(bool gained, bool lent) {
    m_shown = gained;
    if (!gained && (!lent || m_view == PhoneView::conference))
        show(PhoneView::calls);
}

void PhoneViews::show(PhoneView view) {
    conference.stop();
    if (view != PhoneView::editDial)
        editedNumber.clear();
    m_view = view;
}

void PhoneViews::bringToFront(PhoneView view) {
    if (m_snapshot.nativeMode)
        return;
    show(view);
    if (!m_shown)
        requestFocus(UIAPP_PHONE, UIAPP_PHONE);
}

void PhoneViews::openOverlay(PhoneView view) {
    if (view == m_view)
        return;
    const int application = CUIMgr::getInstance()->getFocusApp();
    m_previousApplication = m_shown || application == UIAPP_STATUSAPP ? UIAPP_PHONE : application;
    m_previousView = isOverlay(m_view) || m_view == PhoneView::conference ? PhoneView::calls : m_view;
    greetings.select(0);
    bringToFront(view);
}

void PhoneViews::LeaveOverlayView() {
    if (!isOverlay(m_view))
        return;
    show(m_previousView);
    if (m_previousApplication != UIAPP_PHONE)
        requestFocus(UIAPP_PHONE, m_previousApplication);
}

void PhoneViews::ReturnToCAView() {
    if (m_view == PhoneView::calls && m_shown)
        calls.cursor.select(calls.cursor.selected() != 0 ? 0 : calls.positionOf(m_snapshot.current));
    show(PhoneView::calls);
}

// --- Its list ---

const ButtonList* PhoneViews::buttonList(PhoneView view) const {
    switch (view) {
        case PhoneView::calls:
            return &calls;
        case PhoneView::features:
            return &features;
        case PhoneView::forwarding:
            return &forwarding;
        default:
            return nullptr;
    }
}

ListCursor* PhoneViews::cursor() {
    if (const ButtonList* list = buttonList())
        return &const_cast<ButtonList*>(list)->cursor;
    if (view() == PhoneView::conference)
        return &conference.cursor;
    return view() == PhoneView::greetings ? &greetings : nullptr;
}

// With two columns, each row on the page has its own line key, so the arrow keys are free to turn the pages.
void PhoneViews::moveLine(int direction) {
    if (layoutOf(view()).listColumns == 2)
        movePage(direction);
    else if (cursor())
        cursor()->moveLine(direction);
}

void PhoneViews::movePage(int direction) {
    if (cursor())
        cursor()->movePage(direction);
}

// Small displays have line keys on both sides. With an information line, the uppermost keys have no row beside them.
int PhoneViews::cellOfLineKey(int key) const {
    const DisplayLayout& layout = layoutOf(view());
    const int keysPerSide = ordinaryLayout().listLineCount;
    const int side = key / keysPerSide;
    const int row = key % keysPerSide - (hasInfoLine() ? 1 : 0);
    if (row < 0 || side >= (layout.isLarge() ? 1 : 2))
        return -1;
    return layout.listColumns == 2 ? side * layout.listLineCount / 2 + row : row;
}

bool PhoneViews::hasLampOfRow(int key) const {
    const DisplayLayout& layout = layoutOf(view());
    return layout.isLarge() || layout.listColumns == 2 || key >= DisplayLayout::LINE_KEYS_PER_SIDE;
}
