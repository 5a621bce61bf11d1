// What a small-office server draws on the phone of one user: all users as a list that calls whom he picks, a form to
// search it, and the call that he has.
#pragma once

#include "tools/callserver/configuration.h"
#include "tools/callserver/stimuli.h"

class OfficeScreen {
public:
    OfficeScreen(const Configuration& configuration, const User& owner);

    struct Call {
        std::string party;  // empty: there is none
        bool isTalking = false;
        bool operator==(const Call&) const = default;
    };
    std::vector<Stimuli> changes(const Call& call);  // a frame each; nothing while the phone shows it all
    void forgetShown() { m_shown.clear(); }          // by a phone that has come back

    // What the user wants from the exchange.
    struct Wish {
        std::string number;  // to call
        bool endsCall = false;
    };
    Wish take(const RemoteKey& key);
    void take(const FormAnswer& answer);

private:
    std::vector<const User*> found() const;
    std::vector<Stimuli> page(const Call& call) const;
    std::vector<Stimuli> listPage() const;
    std::vector<Stimuli> callPage(const Call& call) const;

    const Configuration& m_configuration;
    const std::string m_owner, m_ownName;
    Call m_call;
    size_t m_selected = 0;
    std::string m_search;
    std::string m_answer;  // as far as it has come
    bool m_asks = false;   // the form is to be sent
    std::vector<Stimuli> m_shown;
};
