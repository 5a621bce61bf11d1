// The screen of the phone application: a facade for the classes in this folder.
//
// Call it under the lock "Dsem" unless a comment says otherwise. Callers need not redraw after a change: the outermost
// CallUpdateLock does when it is released. A `button` is an index of buttonIndex.h.
#pragma once

#include <memory>
#include <vector>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/screen/phoneView.h"
#include "manager/graphics/display/languageTexts.h"
#include "platform/lifetime/neverDestroyed.h"

struct StatusLineRecord;

class CPhoneScreen {
public:
    static CPhoneScreen& GetInstance();
    void Init();  // call once, after the buttons have been created

    void redraw();  // repaints what has changed: lists, soft keys, captions, top line and side panel
    void reset();   // returns to the top of the home view. Call for a new user, and when all calls are cleared

    // --- Thread-safe: the caller need not hold the lock ---
    bool IsStationLocked() const;  // contacts, call log, menu and browser are not available
    bool isShown() const;          // the phone application has the display
    // Returns the line with the work state of the agent, or "Logged out" without an agent. In a call centre, other
    // applications show it, too. `withArrows` adds the hint that the left and right keys lead to other lists. `titleId`
    // replaces the name of the work state. Takes the lock "Dsem", so do not call it under the display lock.
    StatusLineRecord agentTitle(bool withArrows = false, int titleId = NO_TEXT_ID) const;

    // --- For other parts of the phone application ---
    // Returns the icon that was last drawn for this button (rows/buttonRows.h), or ICON_NONE.
    int iconOf(int button) const;
    void onStationLock(bool locked);  // only for "tPhone"; others lock and unlock the phone with lockStation()
    // Call when the phone application has gained or lost the display. A loss returns to the home view, unless the
    // display is only `lent` and will come back: then every view but the conference's is kept. The caller acknowledges
    // the change, and updates the lamps of the line keys.
    void OnPhoneFocus(bool gained, bool lent);

    // --- Views. In native mode there is only PhoneView::nativeMode. ---
    PhoneView view() const;
    void ShowCAView();  // shows the home view
    // Shows the home view and requests the display. Does nothing while the user edits a number on the display.
    void bringCallsToFront();
    // For the key "Phone": shows the home view. If it is already shown, selects the top of its list or, if the top is
    // selected, the current call. Also clears what a feature has put on the server's display.
    void ReturnToCAView();
    // For other events: like ReturnToCAView(), and it moves the cursor of the home view, too. But the feature list
    // stays open, and only the parties of a conference are cleared from the server's display.
    void LeaveSpecialView();
    void ShowFeatureStatusView();  // shows the forwarding view, and requests the display
    // Switches between the home view and the feature list. Does nothing in other views, or without the display.
    void ToggleFeatureView();
    bool showsInfoLine() const;  // the display shows an agent's information line, which has the server's texts

    // --- The view in which the user edits a number before the phone dials it ---
    bool isEditingNumber() const;
    // Handles the KeyCode of a dial pad key, or of the left or right key, and opens the view if necessary. Returns
    // false if there is no room for the digit, or the cursor can move no further.
    bool EditDialKey(int key);
    bool dialEditedNumber();  // also closes the view. Returns false if it was not open
    // Call when the phone goes off hook. Closes the view, and dials the number unless the user is answering a call.
    // Returns false if the user is answering a call, or the view was not open.
    bool OffHookInView();
    // Closes this view, or the one for greetings or log-out, and returns to the previous view or application.
    void LeaveOverlayView();

    // --- Keys ---
    static constexpr int PRESS_HANDLED = -2;  // returned instead of a button: the screen has handled the key itself
    // These two return the button that the caller must press, or NO_BUTTON. In the list of greetings they play the
    // greeting.
    int SelectLine(int lineKey);  // for a line key, 0 to 7: selects the row beside it
    int SelectedButton();         // only for the key "OK": may put a call on hold, or return PRESS_HANDLED
    // These four move the cursor by a line or a page. In a list of two columns all of them move it by a page.
    void LineUp();
    void LineDown();
    void PageUp();
    void PageDown();
    // Returns false, and ignores the key, if its label has changed too recently for the user to have read it.
    bool pressSoftKey(int position);

    // --- Side panel of the 5350 ---
    // Returns the button of a side key on the current page, even if the button is unassigned. `position` counts the
    // keys from 0.
    int sideKeyButton(int position) const;
    // Call when a side key is pressed: moves the cursor to its button. Returns true if the caller must press the
    // button; false if the user has chosen it to relabel it, or the phone has no side keys.
    bool PanelPress(int button);
    // Notifies the relabelling screen which button the user has chosen, on the side panel or on a module.
    void SendRelabelPress(int button) const;
    void TogglePanelPage();  // switches to the other page of the side panel

    // --- The lists ---
    int SelectedCA() const;                            // the selected button of the home view; 0 if the list is empty
    bool isListed(int button) const;                   // in the home view
    std::vector<int> buttonsOf(PhoneView list) const;  // `list`: calls, features or forwarding
    struct KeyedRow {
        int button = NO_BUTTON;
        bool selected = false;
    };
    // Returns the row beside each line key as last drawn, for the lamps of the keys.
    std::vector<KeyedRow> buttonsOnPage() const;

    // --- The cursor of the home view follows the calls. callCursor.h says when to call each function ---
    void ScrollToCA(int button);
    void FollowNewCall(int button);  // the user has begun a call: CallCursor::SelectCALine()
    void SelectChangedCA(int button);
    void SelectAfterSelectedChange(int button);
    void SelectNewCall(int button);
    void SelectAfterRelease(int button);
    void SelectCA(int button);
    void SelectCurrentCA(int button);
    void SelectHeldOnIdle(int button);
    void onDropKey();
    void SelectHeldCA(int lastHeld);
    int SelectRememberedCA();

    // --- The parties of a conference ---
    bool awaitsDisplayLine() const;    // the phone is waiting for the server's text about a party
    void DisplayTimeout();             // call when the text on the server's display is complete: reads it
    void endConferenceList(int call);  // closes the list if the conference was on this appearance
    void conferenceKeyDenied();        // the server refuses to name or to silence a party: stops asking it

private:
    friend class NeverDestroyed<CPhoneScreen>;
    CPhoneScreen();
    ~CPhoneScreen();

    struct Parts;
    Parts& current() const;  // updates the parts from the call model, and returns them

    std::unique_ptr<Parts> m_parts;
};
