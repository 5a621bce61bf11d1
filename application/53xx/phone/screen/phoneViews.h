// Which view the phone screen is in, and where the user stands in its lists. It knows nothing of panels or pixels.
#pragma once

#include <string>

#include "application/53xx/phone/screen/lists/buttonList.h"
#include "application/53xx/phone/screen/lists/conferenceList.h"
#include "application/53xx/phone/screen/phoneView.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/display/displayLayout.h"

bool usesTwoColumns();  // the user wants the lists in two columns, and the display is one that has them

class PhoneViews {
public:
    explicit PhoneViews(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // Fits the lists and pages to the snapshot. Changes to the view of a conference while that has parties, and leaves
    // a view that no longer makes sense.
    void applySnapshot();
    void reset();  // the home view, with all lists at their top

    // --- The view ---
    PhoneView view() const { return m_snapshot.native ? PhoneView::native : m_view; }
    int viewNumber() const;    // the ViewNumber, which also tells the layout
    bool IsTwoColumn() const;  // calls and features are listed in two columns, even if another view shows now
    bool hasInfoLine() const { return hasInfoLine(view()); }  // a line for an agent, with what the server writes
    bool isShown() const { return m_shown; }                  // the phone application has the display
    // Notes whether the phone application has the display. A loss leads to the home view; but if the display is only
    // `lent`, any view but the conference's stays.
    void onFocusChanged(bool gained, bool lent);

    // Also forgets the parties of a conference and, except for PhoneView::editDial, the edited number. Not for
    // PhoneView::conference: applySnapshot() chooses that view.
    void show(PhoneView view);
    void bringForward(PhoneView view);  // shows it, and asks for the display. Does nothing in PhoneView::native
    void openOverlay(PhoneView view);   // brings PhoneView::editDial, greetings or logOut forward
    // Leads from an overlay back to the view or application before it; if that was a conference or another overlay, to
    // the home view. Does nothing in other views.
    void LeaveOverlayView();
    // Changes to the home view. If that shows already, selects the top of its list or, from there, the current call.
    void ReturnToCAView();

    // --- The list of the view ---
    ListCursor* cursor();  // null: the view has no list
    const ListCursor* cursor() const { return const_cast<PhoneViews*>(this)->cursor(); }
    const ButtonList* buttonList(PhoneView view) const;  // null: the view does not list buttons
    const ButtonList* buttonList() const { return buttonList(view()); }
    void moveLine(int direction);       // 1: down; -1: up. Moves by a page if the list has two columns
    void movePage(int direction);       // 1: down; -1: up
    int placeOfLineKey(int key) const;  // the place (ListCursor) beside this line key, even if it is empty; -1: none
    // Whether this line key's lights show the state of the row beside it. If a row has a key on both sides, only the
    // right one's do; the left one's stay dark.
    bool hasLampOfRow(int key) const;

    ButtonList calls;
    ButtonList features;
    ButtonList forwarding;
    ConferenceList conference;
    ListCursor greetings;
    std::u16string editedNumber;

private:
    bool hasInfoLine(PhoneView view) const;
    const DisplayLayout& layoutOf(PhoneView view) const;

    const PhoneSnapshot& m_snapshot;
    PhoneView m_view = PhoneView::calls;
    bool m_shown = false;
    // What LeaveOverlayView() brings back.
    PhoneView m_viewBehind = PhoneView::calls;
    int m_applicationBehind = UIAPP_PHONE;
};
