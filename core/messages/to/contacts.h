// Messages to "tAddrBk", the contacts. It also gets those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Asks whether a number belongs to a contact. If so, the contacts call CCallMgr::SetCAContactName.
struct PairCallerMsg {
    std::u16string number;
    int button = 0;      // the index of the call's button
    int pairingTag = 0;  // AutoDialMsg::pairingTag of the call; 0: the call was not dialled in that way
};
inline constexpr MessageKind<PairCallerMsg> PAIR_CALLER{mtPAIRCALLER};

// The user has opened the contacts from the screen of the calls. They show their list when they get the display.
inline constexpr MessageKind<> CONTACTS_OPENED_BY_PHONE{1004};

// Opens the form for a new contact, already filled in.
struct AddContactMsg {
    std::u16string name;
    std::u16string number;
};
inline constexpr MessageKind<AddContactMsg> ADD_CONTACT{mtCONTACTS, 116};
