// Executes the soft keys of the phone screen.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/phoneViews.h"
#include "application/53xx/phone/screen/softKeys/softKey.h"
#include "platform/tasks/deadline.h"

class SoftKeyPress {
public:
    SoftKeyPress(const PhoneSnapshot& snapshot, PhoneViews& views) : m_snapshot(snapshot), m_views(views) {}

    void press(const SoftKey& key);

    // True after "More", until it is pressed again, the state of the selected call changes, or another call is
    // selected.
    bool showsSecondPage() const { return m_secondPageOf == selectedCall(); }
    void applySnapshot();  // call after each PhoneSnapshot::gather()

    // Call when the key "OK" is pressed on this button, before pressing the button. If its call is ringing, puts the
    // active call on hold. If it has the consultation call of a conference or transfer, completes that and returns
    // true: then do not press the button.
    bool LinePressShortcut(int button);
    void dialEditedNumber();  // dials the number of PhoneView::editDial, if any, and shows the home view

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
    Deadline m_ignoreEmergencyKeyUntil = NO_WAIT;
};
