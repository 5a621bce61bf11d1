// Messages to "tAddrBk", the contacts. It also gets those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Asks whose number this is. The contacts always answer by CCallMgr::SetCAContactName: with no name and the index -1 if
// they do not know the number.
struct PairCallerMsg {
    std::u16string number;
    int button = 0;  // the index of the call's button
    // The index of the contact that the user has dialled: the search begins there. 0 for all other calls.
    int pairingTag = 0;
};
inline constexpr MessageKind<PairCallerMsg> PAIR_CALLER{mtPAIRCALLER};

// Send it before you request the display for the contacts: they then begin with their list, and not with the view that
// the user has left.
inline constexpr MessageKind<> CONTACTS_OPENED_BY_PHONE{1004};

// Opens the form for a new contact, already filled in.
struct AddContactMsg {
    std::u16string name;
    std::u16string number;
};
inline constexpr MessageKind<AddContactMsg> ADD_CONTACT{mtCONTACTS, 116};
