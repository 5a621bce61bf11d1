// What the server of a small office draws on one user's phone: a list of the other users, from which they can be
// called, a form to search that list, and the present call.
#pragma once

#include "tools/callserver/configuration.h"
#include "tools/callserver/stimuli.h"

class OfficeScreen {
public:
    OfficeScreen(const Configuration& configuration, const User& owner);

    struct Call {
        std::string party;  // the other side's name; empty: there is no call
        bool isTalking = false;
        bool operator==(const Call&) const = default;
    };
    // What must be sent to the phone so that its screen is right. Each element is a frame of its own. Empty when the
    // phone shows everything already.
    std::vector<Stimuli> takeChanges(const Call& call);
    void resetShown();  // the phone has a new channel, and needs everything again

    // What the user wants by a key.
    struct Request {
        std::string number;     // they want to call it; empty: no call
        bool endsCall = false;  // they want to end the present call
    };
    // Both may change the screen: call takeChanges() afterwards.
    Request handle(const RemoteKey& key);
    void handle(const FormAnswer& answer);  // the search begins when the text in the form is complete

private:
    std::vector<const User*> found() const;
    std::vector<Stimuli> page(const Call& call) const;
    std::vector<Stimuli> listPage() const;
    std::vector<Stimuli> callPage(const Call& call) const;

    const Configuration& m_configuration;
    const std::string m_owner, m_ownName;  // the extension and the name of the phone's user
    Call m_call;
    size_t m_selected = 0;
    std::string m_search;
    std::string m_answer;  // the pieces that have come of the text in the form
    bool m_asks = false;   // the form must be sent to the phone
    bool m_formIsOpen = false;
    std::vector<Stimuli> m_shown;
};
