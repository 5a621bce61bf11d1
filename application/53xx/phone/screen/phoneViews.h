// The current view of the phone screen, and the cursors of its lists. Independent of panels and pixels.
#pragma once

#include <string>

#include "application/53xx/phone/screen/lists/buttonList.h"
#include "application/53xx/phone/screen/lists/conferenceList.h"
#include "application/53xx/phone/screen/phoneView.h"
#include "core/messages/applicationIds.h"
#include "manager/graphics/display/displayLayout.h"

bool usesTwoColumns();  // the user has chosen lists in two columns, and the display supports them

class PhoneViews {
public:
    explicit PhoneViews(const PhoneSnapshot& snapshot) : m_snapshot(snapshot) {}

    // Updates the lists and their page sizes from the snapshot. Switches to the conference view while that has parties
    // to show, and leaves a view that no longer applies.
    void applySnapshot();
    void reset();  // shows the home view, and moves all cursors to the top

    // --- The view ---
    PhoneView view() const { return m_snapshot.nativeMode ? PhoneView::nativeMode : m_view; }
    int viewNumber() const;                                   // the ViewNumber: the view and its layout
    bool IsTwoColumn() const;                                 // of the lists of calls and features, in any view
    bool hasInfoLine() const { return hasInfoLine(view()); }  // an agent's line with the server's texts
    bool isShown() const { return m_shown; }                  // the phone application has the display
    // Call when the phone application has gained or lost the display. A loss returns to the home view, unless the
    // display is only `lent`: then every view but the conference's is kept.
    void onFocusChanged(bool gained, bool lent);

    // Also clears the parties of a conference and, except for PhoneView::editDial, the edited number. Do not call it
    // for PhoneView::conference, which applySnapshot() selects.
    void show(PhoneView view);
    void bringToFront(PhoneView view);  // shows it, and requests the display. Does nothing in native mode
    void openOverlay(PhoneView view);   // brings PhoneView::editDial, greetings or logOut forward
    // Returns from an overlay to the previous view or application, or to the home view if that was a conference or
    // another overlay. Does nothing in other views.
    void LeaveOverlayView();
    // Shows the home view. If it is already shown, selects the top of its list or, from there, the current call.
    void ReturnToCAView();

    // --- The list of the view ---
    ListCursor* cursor();  // nullptr if the view has no list
    const ListCursor* cursor() const { return const_cast<PhoneViews*>(this)->cursor(); }
    const ButtonList* buttonList(PhoneView view) const;  // nullptr if the view does not list buttons
    const ButtonList* buttonList() const { return buttonList(view()); }
    void moveLine(int direction);  // 1: down; -1: up. Moves by a page if the list has two columns
    void movePage(int direction);  // 1: down; -1: up
    // Returns the cell (ListCursor) beside this line key, which may be empty. Returns -1 if no row is beside the key.
    int cellOfLineKey(int key) const;
    // Returns whether the lamps of this line key show the state of the row beside it. If a row has a key on both sides,
    // only the right one shows it, and the left one stays dark.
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
    // LeaveOverlayView() returns to these.
    PhoneView m_previousView = PhoneView::calls;
    int m_previousApplication = UIAPP_PHONE;
};
