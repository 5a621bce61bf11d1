#include "application/53xx/phone/buttons/caFb.h"

#include <algorithm>

void CCaFb::showContact(int contact, std::u16string_view name) {
    contactIndex = contact;
    if (contact == NO_CONTACT)
        return;
    display.replace(0, std::min(call.nameUnitsInDisplay(), display.size()), std::u16string(name) + u' ');
    call.UpdateCallerName(name);
}

void CCaFb::forgetCallDetails() {
    display.clear();
    contactIndex = NO_CONTACT;
    call.forgetParty();
    call.forgetDialling();
}

void CCaFb::Reset() {
    *this = {.index = index, .setUp = setUp, .label = label};
}
