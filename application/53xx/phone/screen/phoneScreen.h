// The window of the phone application. Its parts lie beside this file; this class passes on what others want of them.
//
// The outermost CallUpdateLock ends with redraw(), so nobody else needs to draw. The caller holds the lock "Dsem",
// unless a comment says otherwise. A `button` is an index of buttonIndex.h.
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
    void Init();  // once, when the buttons exist

    void redraw();  // paints what has changed: lists, soft keys, captions, top line and side panel
    void reset();   // back to the top of the home view, for another user or when the phone forgets its calls

    // --- From any task, which need not hold the lock ---
    bool IsStationLocked() const;  // contacts, call log, menu and browser are closed until it is unlocked
    bool isShown() const;          // the phone application has the display
    // The line with the work state of an agent; without an agent it says "Logged out". In a call centre the other
    // applications show it above their pages, too. `withArrows`: it also says that the keys left and right lead to
    // other lists. `titleId`: this text stands in place of the work state's name.
    StatusLineRecord agentTitle(bool withArrows = false, int titleId = NO_TEXT_ID) const;

    // --- For other parts of the phone application ---
    // The icon of the button's call or team member, as redraw() has last shown it; or ICON_NONE.
    int iconOf(int button) const;
    void onStationLock(bool locked);  // only for "tPhone"; others lock and unlock the phone by lockStation()
    // Call it when the phone application has got or lost the display. A lost display leads to the home view. But if the
    // display is only `lent` and will come back, any view but the conference's stays. The caller acknowledges the
    // change, and sees to the lights of the line keys.
    void OnPhoneFocus(bool gained, bool lent);

    // --- Views. In native mode there is only PhoneView::native. ---
    PhoneView view() const;
    void ShowCAView();  // the home view
    // The home view, and asks for the display. Does nothing while the display shows a number that the user edits.
    void bringCallsForward();
    // For the key "Phone". Shows the home view. If that shows already, selects the top of its list; if the top is
    // selected, the current call. Also ends what a feature shows on the server's display.
    void ReturnToCAView();
    // For events other than that key. As ReturnToCAView(), even in the home view, where the cursor moves. But the
    // feature list stays, and the server's display is only cleared of the parties of a conference.
    void LeaveSpecialView();
    void ShowFeatureStatusView();  // the forwarding view, and asks for the display
    // From the home view to the feature list, or back. Does nothing in any other view, or without the display.
    void ToggleFeatureView();
    bool showsInfoLine() const;  // the display shows a line for an agent, with what the server writes

    // --- The view in which the user edits a number before the phone dials it ---
    bool isEditingNumber() const;
    // Takes a KeyCode of the dial pad, or of the keys left and right, and opens the view if need be. False: there is no
    // room for the digit, or the cursor can go no further.
    bool EditDialKey(int key);
    bool dialEditedNumber();  // also closes the view. False: the view is not open
    // Call it when the phone goes off hook. It closes the view, and dials the number unless the user answers a call.
    // False: the view was not open, or the user answers a call.
    bool OffHookInView();
    // Cancels this view, or the one for greetings or log-out: back to where the user came from, or to the home view.
    void LeaveOverlayView();

    // --- Keys ---
    static constexpr int PRESS_TAKEN = -2;  // in place of a button: the screen itself has done what the key means
    // These two answer the button that the caller is to press, or NO_BUTTON. In the list of greetings they play the
    // greeting.
    int SelectLine(int lineKey);  // for a line key, 0 to 7: selects the row beside it
    int SelectedButton();         // only for the key "OK": may put a call on hold, or answer PRESS_TAKEN
    // These four move the cursor by a line or a page. In a list of two columns all of them move it by a page.
    void LineUp();
    void LineDown();
    void PageUp();
    void PageDown();
    // False: the key has changed so lately that the user cannot have read it. Then nothing happens.
    bool pressSoftKey(int position);

    // --- Side panel of the 5350 ---
    // The button of a side key on the page that shows, even if the server has assigned nothing to the button.
    // `position` counts the keys from 0.
    int sideKeyButton(int position) const;
    // For a pressed key of the side panel: moves the cursor to its button. True: the caller is to press the button.
    // False: the user has chosen it to relabel it, or the phone has no such keys.
    bool PanelPress(int button);
    // Tells the screen that changes labels which button the user has chosen, on the side panel or on a module.
    void SendRelabelPress(int button) const;
    void TogglePanelPage();  // shows the other buttons on the side panel

    // --- The lists ---
    int SelectedCA() const;  // the button under the cursor of the home view. If the list is empty: 0, the first button
    bool isListed(int button) const;                   // the home view lists it
    std::vector<int> buttonsOf(PhoneView list) const;  // `list`: calls, features or forwarding
    struct KeyedRow {
        int button = NO_BUTTON;
        bool selected = false;  // the cursor is on the row
    };
    std::vector<KeyedRow> buttonsOnPage() const;  // for the lights of each line key, as redraw() has last shown it

    // --- The cursor of the home view follows the calls ---
    void ScrollToCA(int button);  // moves the cursor to this button, if the home view lists it
    // Call each function when the event in its comment has happened to the appearance `button`. The cursor then moves
    // to the call that needs the user's attention most, or stays.
    void FollowNewCall(int button);              // the user has begun a call
    void SelectChangedCA(int button);            // its select lamp has come on
    void SelectAfterSelectedChange(int button);  // its select lamp has gone out
    void SelectNewCall(int button);              // it has begun to ring
    void SelectAfterRelease(int button);         // it rang, and this user will not answer it
    void SelectCA(int button);                   // it was answered
    void SelectCurrentCA(int button);            // it is idle, and was on hold before
    void SelectHeldOnIdle(int button);           // it is idle, and was in use before
    void onDropKey();  // the user has pressed "Drop": if a select lamp goes out within a second, the cursor stays
    // With the setting CALLAPPRSELMODE 1 the cursor returns from a new call: after SelectNewCall() the caller calls
    // SelectRememberedCA() if a call is in use, otherwise SelectHeldCA().
    void SelectHeldCA(int lastHeld);  // selects this appearance if its call is still on hold
    // Selects the call in use, or else the one that this function has last selected. Answers its button, or NO_BUTTON.
    int SelectRememberedCA();

    // --- The parties of a conference ---
    bool awaitsDisplayLine() const;    // the phone waits for the server's text about a party
    void DisplayTimeout();             // the text on the server's display is complete: reads it
    void endConferenceList(int call);  // closes the list, if the conference was on this appearance
    void conferenceKeyDenied();        // the server refuses to name or to silence a party: stops asking it

private:
    friend class NeverDestroyed<CPhoneScreen>;
    CPhoneScreen();
    ~CPhoneScreen();

    struct Parts;
    Parts& current() const;  // the parts, after they were brought up to date with the call model

    std::unique_ptr<Parts> m_parts;
};
