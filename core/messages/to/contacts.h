// Messages to "tAddrBk", the contacts. It also gets those of application.h.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Asks whose number this is. The contacts always answer by CCallMgr::SetCAContactName(), with the contact -1 if they do
// not know the number.
struct PairCallerMsg {
    std::u16string number;
    int button = 0;  // the index of the call's button
    // Where in the list the search begins: at the contact that the user has dialled, otherwise at 0. Several contacts
    // may have the same number.
    int pairingTag = 0;
};
inline constexpr MessageKind<PairCallerMsg> PAIR_CALLER{mtPAIRCALLER};

// The phone screen sends this before it requests the display for the contacts. They then begin with their list, not
// with the view that the user has left. When the user calls a contact, the phone screen comes back.
inline constexpr MessageKind<> CONTACTS_OPENED_BY_PHONE{1004};

// Brings the form for a new contact to the display, already filled in. Nothing happens if the user may not change the
// contacts, or if there is no room for one more.
struct AddContactMsg {
    std::u16string name;
    std::u16string number;
};
inline constexpr MessageKind<AddContactMsg> ADD_CONTACT{mtCONTACTS, 116};
