// Messages to "tAddrBk", the contacts. It also gets those in application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Looks up the name for a number. Always answered by CCallMgr::SetCAContactName(), with contact -1 if it is unknown.
struct PairCallerMsg {
    std::u16string number;
    int button = 0;  // the index of the call's button
    // Where the search begins, since several contacts may have the same number: the index of the contact that the user
    // has dialled, otherwise 0.
    int pairingTag = 0;
};
inline constexpr MessageKind<PairCallerMsg> PAIR_CALLER{mtPAIRCALLER};

// The phone screen sends this before it requests the focus for the contacts. They then begin with their list, not with
// the view that the user has left, and return to the phone screen when the user calls a contact.
inline constexpr MessageKind<> CONTACTS_OPENED_BY_PHONE{1004};

// Opens the form for a new contact, already filled in. Ignored if the user may not change the contacts, or if there is
// no room for another one.
struct AddContactMsg {
    std::u16string name;
    std::u16string number;
};
inline constexpr MessageKind<AddContactMsg> ADD_CONTACT{mtCONTACTS, 116};
