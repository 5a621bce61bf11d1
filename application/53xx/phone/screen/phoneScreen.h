// The window of the phone application: a thin front over its views, lists and soft keys.
//
// What it shows follows from the state of the call manager alone. Whoever has changed that state calls redraw() once,
// at the end; nobody names a line or a panel. Every operation is called under "Dsem" unless its line says otherwise.
#pragma once

#include <memory>
#include <vector>

#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/screen/phoneView.h"

struct StatusLineRecord;

class CPhoneScreen {
public:
    static CPhoneScreen& GetInstance();
    void Init();  // once, when the buttons exist

    // Lists, rows, soft keys, title, top line and side panel. Paints only what has changed.
    void redraw();
    void reset();  // log-off, new user, all appearances reset: the home view from its top, and no conference list

    // --- From any task, without a lock ---
    bool IsStationLocked() const;
    bool isShown() const;                                        // it has the focus
    StatusLineRecord agentTitle(bool withArrows = false) const;  // in a call centre other applications show it, too

    // --- For and from the other parts of the phone ---
    int iconOf(int button) const;  // of its call or its team member, as of the last redraw(); below 0: none
    void setStationLocked(bool locked);
    void OnPhoneFocus(bool gained, bool lent);  // the caller acknowledges, and takes or releases the LEDs

    // --- Views. The native one replaces them all while the call manager is in native mode. ---
    PhoneView view() const;
    void ShowCAView();
    void bringCallsForward();  // the home view, unless a number is being edited; asks for the focus
    void ReturnToCAView();     // the Phone key: also leaves the server's display and the conference list
    void LeaveSpecialView();   // the same, but the feature list stays
    void ShowFeatureStatusView();
    void ToggleFeatureView();
    bool showsInfoLine() const;  // where an agent reads what the server writes

    // --- Dialling with editing ---
    bool isEditingNumber() const;
    bool EditDialKey(int key);  // opens the view if need be; false: no room for the digit
    bool dialEditedNumber();    // false outside that view
    bool OffHookInView();       // the same, unless a call has come meanwhile: the handset answers it
    void LeaveOverlayView();    // gives it up; nothing outside that view

    // --- Keys ---
    static constexpr int PRESS_TAKEN = -2;  // the screen has done what the key means
    int SelectLine(int lineKey);  // 0 to 7, on any layout: selects the row beside it and answers the button to press
    int SelectedButton();         // the select key: likewise for the selected row
    void LineUp();                // these four know about columns and the greeting list
    void LineDown();
    void PageUp();
    void PageDown();
    bool pressSoftKey(int position);  // in any view. False: the server has just changed it. Never sleeps.

    // --- Side panel of the 5350 ---
    int sideKeyButton(int position) const;
    bool PanelPress(int button);              // true: go on and press it
    void SendRelabelPress(int button) const;  // also for the keys of modules
    void TogglePanelPage();

    // --- The lists ---
    int SelectedCA() const;                            // the button under the cursor of the home view; 0 without any
    bool isListed(int button) const;                   // in the home view
    std::vector<int> buttonsOf(PhoneView list) const;  // calls, features or forwarding
    struct KeyedRow {
        int button = NO_BUTTON;
        bool selected = false;
    };
    // By line-key LED, 0 to 7, as of the last redraw().
    std::vector<KeyedRow> buttonsOnPage() const;

    // --- The cursor follows the calls ---
    void ScrollToCA(int button);
    void FollowNewCall(int button);
    void SelectChangedCA(int button);            // its select lamp was lit
    void SelectAfterSelectedChange(int button);  // ... went out
    void SelectNewCall(int button);              // it began to ring
    void SelectAfterRelease(int button);         // it stopped ringing unanswered
    void SelectCA(int button);                   // it was answered
    void SelectCurrentCA(int button);            // idle after hold
    void SelectHeldOnIdle(int button);           // idle after talking
    void SelectHeldCA(int held);                 // CALLAPPRSELMODE 1; -1: none
    int SelectRememberedCA();                    // likewise; answers the appearance or -1
    void noteDropKey();                          // the lamp that goes out next does not move the cursor

    // --- The parties of a conference ---
    bool awaitsDisplayLine() const;    // the phone is stepping through them
    void DisplayTimeout();             // the server's display line has settled
    void endConferenceList(int call);  // that call is over
    void conferenceKeyDenied();        // the lamp of "Conf Display" or of the silence key shows denial

private:
    CPhoneScreen();
    ~CPhoneScreen();

    struct Parts;
    Parts& current() const;  // brought up to date with the call manager

    std::unique_ptr<Parts> m_parts;
};
