// The screens of a small-office server on a phone: a list of users to call, its search form, and the current call.
#pragma once

#include "tools/callserver/configuration.h"
#include "tools/callserver/stimuli.h"

class OfficeScreen {
public:
    OfficeScreen(const Configuration& configuration, const User& user);

    struct Call {
        std::string party;  // the far end's name; empty if there is no call
        bool isTalking = false;
        bool operator==(const Call&) const = default;
    };
    // Returns the frames that update the phone's screen. Empty if it is up to date.
    std::vector<Stimuli> takeChanges(const Call& call);
    void resetShown();  // call when the phone has a new channel: takeChanges() then returns everything

    struct Request {
        std::string number;  // the number to call; empty if none
        bool endsCall = false;
    };
    // Both may change the screen: call takeChanges() afterwards.
    Request handle(const RemoteKey& key);
    void handle(const FormInput& input);  // starts the search when the text is complete

private:
    std::vector<const User*> matchingUsers() const;
    std::vector<Stimuli> page(const Call& call) const;
    std::vector<Stimuli> listPage() const;
    std::vector<Stimuli> callPage(const Call& call) const;

    const Configuration& m_configuration;
    const std::string m_ownExtension, m_ownName;
    Call m_call;
    size_t m_selected = 0;
    std::string m_search;
    std::string m_formText;    // the text from the form, as far as it has arrived
    bool m_needsForm = false;  // the form must be sent to the phone
    bool m_formIsOpen = false;
    std::vector<Stimuli> m_shown;
};
