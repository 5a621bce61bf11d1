// Which view the phone screen is in and where the user stands in its lists. Knows nothing of panels or pixels.
#pragma once

#include <string>

#include "application/53xx/phone/screen/lists/buttonList.h"
#include "application/53xx/phone/screen/lists/conferenceList.h"
#include "application/53xx/phone/screen/phoneView.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/display/displayLayout.h"

bool usesTwoColumns();  // as the user wants it, where the display is small enough

class PhoneViews {
public:
    explicit PhoneViews(const PhoneFacts& facts) : m_facts(facts) {}

    void followFacts();  // the lists, their pages, and views that have lost their reason
    void reset();

    // --- The view ---
    PhoneView view() const { return m_facts.native ? PhoneView::native : m_view; }
    int viewNumber() const;  // which also tells the layout
    bool IsTwoColumn() const;
    bool hasInfoLine() const { return hasInfoLine(view()); }
    bool isShown() const { return m_shown; }
    void takeFocus(bool gained, bool lent);

    void show(PhoneView view);
    void bringForward(PhoneView view);  // and asks for the focus
    void openOverlay(PhoneView view);   // the same, for a view that gives way again to what was there
    void LeaveOverlayView();
    void ReturnToCAView();

    // --- Its list ---
    ListCursor* cursor();  // null in views without one
    const ListCursor* cursor() const { return const_cast<PhoneViews*>(this)->cursor(); }
    const ButtonList* buttonList(PhoneView view) const;  // null unless it lists buttons
    const ButtonList* buttonList() const { return buttonList(view()); }
    void moveLine(int direction);  // 1 down, -1 up
    void movePage(int direction);
    int placeOfLineKey(int key) const;  // on the page; -1 for a key beside no row
    bool hasLampOfRow(int key) const;   // of two keys beside one row the right one has

    ButtonList calls;
    ButtonList features;
    ButtonList forwarding;
    ConferenceList conference;
    ListCursor greetings;
    std::u16string editedNumber;

private:
    bool hasInfoLine(PhoneView view) const;
    const DisplayLayout& layoutOf(PhoneView view) const;

    const PhoneFacts& m_facts;
    PhoneView m_view = PhoneView::calls;
    bool m_shown = false;
    PhoneView m_viewBehind = PhoneView::calls;  // an overlay
    int m_applicationBehind = UIAPP_PHONE;
};
