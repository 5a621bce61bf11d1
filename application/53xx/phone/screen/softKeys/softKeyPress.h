// Does what a soft key says.
#pragma once

#include <optional>

#include "application/53xx/phone/screen/phoneViews.h"
#include "application/53xx/phone/screen/softKeys/softKey.h"
#include "platform/tasks/deadline.h"

class SoftKeyPress {
public:
    SoftKeyPress(const PhoneFacts& facts, PhoneViews& views) : m_facts(facts), m_views(views) {}

    void press(const SoftKey& key);

    // Whether "More" has turned to the second page; that lasts as long as the selected call stays as it is.
    bool showsSecondPage() const { return m_secondPageOf == selectedCall(); }
    void followFacts();

    // The select key on a call appearance. True: it has joined or transferred the calls, and no button is to be
    // pressed.
    bool LinePressShortcut(int button);
    void dialEditedNumber();

private:
    struct Call {
        int button = NO_BUTTON;
        AppearanceState state = CS_IDLE;
        bool operator==(const Call&) const = default;
    };
    Call selectedCall() const;

    // Each answers whether the key was one of its own.
    bool pressForCall(SoftKey::Action action, int button);
    bool pressForPhone(const SoftKey& key);
    void pressForView(SoftKey::Action action);

    void DialEmergency();
    void openApplication(int application);
    void playOrChooseGreeting();

    const PhoneFacts& m_facts;
    PhoneViews& m_views;
    std::optional<Call> m_secondPageOf;
    Deadline m_emergencyIsDialled = NO_WAIT;  // until then
};
