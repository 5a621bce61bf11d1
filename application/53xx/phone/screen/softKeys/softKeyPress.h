// Does what a soft key of the phone screen says.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/phoneViews.h"
#include "application/53xx/phone/screen/softKeys/softKey.h"
#include "platform/tasks/deadline.h"

class SoftKeyPress {
public:
    SoftKeyPress(const PhoneSnapshot& snapshot, PhoneViews& views) : m_snapshot(snapshot), m_views(views) {}

    void press(const SoftKey& key);

    // True after "More", until the next "More", or until the selected call changes its state or is no longer selected.
    bool showsSecondPage() const { return m_secondPageOf == selectedCall(); }
    void applySnapshot();  // call it after each PhoneSnapshot::gather()

    // What the key "OK" does before it presses this button. Puts the user's present call on hold if a call rings there.
    // Completes a conference or transfer whose new party the user has called there. True: do not press the button.
    bool LinePressShortcut(int button);
    void dialEditedNumber();  // dials the number of PhoneView::editDial, if any, and opens the home view

private:
    struct Call {
        int button = NO_BUTTON;
        AppearanceState state = CS_IDLE;
        bool operator==(const Call&) const = default;
    };
    Call selectedCall() const;

    void pressFor(int call, const SoftKey& key);

    void DialEmergency();
    void openApplication(int application);
    void playOrChooseGreeting();

    const PhoneSnapshot& m_snapshot;
    PhoneViews& m_views;
    std::optional<Call> m_secondPageOf;
    Deadline m_emergencyIsDialled = NO_WAIT;  // until then another press of the emergency key does nothing
};
