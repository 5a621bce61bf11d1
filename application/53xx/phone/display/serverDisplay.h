// Handles the server's display messages. Text about a call is shown for its appearance, other text in the top line. The
// caller holds the lock "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/displayCommands.h"
#include "core/timers/messageTimer.h"

// Commands of the server about dialling.
enum DiallingMode : uint8_t {
    EDITING_ON = 0x30,  // the user may edit a number before the phone dials it
    EDITING_OFF = 0x38,
    DIALLING = 0x41,            // the phone shows the digits that the user dials
    NUMBER_COMPLETE = 0x42,     // the server accepts no more digits
    LAST_DIALLING_MODE = 0x48,  // 0x43 to 0x48: a feature uses the display
};

class ServerDisplay {
public:
    void DcpE3msg(OctetView message, bool utf8);  // executes a display message, which consists of text and commands
    void DcpDisplayControl(uint8_t code);         // `code`: a DiallingMode

    // Shows CallModel::generalText in the top line, unless the screen of an agent has a separate line for it.
    void showGeneralText() const;

    // Call when a text about a call is complete: looks up its number in the contacts, once for each text. A timer also
    // calls it, half a second after the start of the text.
    void TakeDisplayInfo();
    // Shows the contact's name for the call on this button. `contact` is the index of the contact, or CCaFb::NO_CONTACT
    // if no contact has the number, which does not change the text.
    void applyContact(CCaFb& button, int contact, std::u16string_view name) const;

    // Call for an active appearance whose call has not rung. Returns true if it is an outgoing call, that is, if the
    // user is not dialling and the server shows text about the appearance.
    bool showsDialledCall(int index) const;
    void reset();  // clears the display line. Call when all calls are cleared

private:
    void execute(const display::Character& character);
    void execute(display::Erase erase);
    void execute(display::MoveCursor move);
    void execute(display::PrivateNumber);
    void execute(const display::CallerInfo& info);
    void execute(display::EndOfText) { TakeDisplayInfo(); }

    CCaFb* addressedButton();  // nullptr if the display line is not about a call of this phone
    void updateGeneralText();
    void displayDirectoryMessage();  // shows the general text, which may contain the id of an agent
    void updateCallText(CCaFb& button);
    void PairCaller(CCaFb& button);  // looks up the far end's name in the contacts
    void endDialling(CCaFb& button);

    CallModel& m_model = callModel();
    size_t m_charactersWritten = 0;     // by the current message
    bool m_proceedingReported = false;  // since the line was erased
    bool m_numberIsPrivate = false;
    int m_incompleteCA = NO_BUTTON;  // the appearance whose text is still incomplete
    MessageTimer m_callerTimer;      // runs until `m_incompleteCA` should have its complete text
    MessageTimer m_textTimer;        // the same for the name of a conference party
};

ServerDisplay& serverDisplay();

// Replaces the server's first marker for a forwarded call, such as " FWD ", with the arrow that the phone shows for it.
std::u16string MarkForwarding(std::u16string text);
