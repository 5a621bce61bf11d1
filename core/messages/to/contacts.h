// Messages to "tAddrBk", besides those of every application.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Is this the number of a contact? The answer is CCallMgr::SetCAContactName.
struct PairCallerMsg {
    std::u16string number;
    int button = 0;
    int pairingTag = 0;  // as in the dial request; 0 for any other call
};
inline constexpr MessageKind<PairCallerMsg> PAIR_CALLER{mtPAIRCALLER};

inline constexpr MessageKind<> CONTACTS_OPENED_BY_PHONE{1004};  // by its soft key: at the list, next time

// Opens the form for a new contact with these texts.
struct AddContactMsg {
    std::u16string name;
    std::u16string number;
};
inline constexpr MessageKind<AddContactMsg> ADD_CONTACT{mtCONTACTS, 116};
