/*
 * Keeps a button's text, contact index and call record in step, and resets everything except its
 * index, configuration and label.
 */
#include "application/53xx/phone/buttons/caFb.h"

void CCaFb::showContact(int contact, std::u16string_view name) {
    contactIndex = contact;
    if (contact == NO_CONTACT)
        return;
    call.replaceName(display, name);
    call.UpdateCallerName(name);
}

void CCaFb::clearCallDetails() {
    display.clear();
    contactIndex = NO_CONTACT;
    call.clearParty();
    call.clearDialling();
}

void CCaFb::Reset() {
    *this = {.index = index, .config = config, .label = label};
}
