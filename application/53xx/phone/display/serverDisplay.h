// Obeys the server's display messages. A text about a call goes to its appearance, any other text to the top line.
// The caller holds the lock "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/displayCommands.h"
#include "core/timers/messageTimer.h"

// What the server says about dialling.
enum DiallingMode : uint8_t {
    EDITING_ON = 0x30,  // the user may edit a number before the phone dials it
    EDITING_OFF = 0x38,
    DIALLING = 0x41,            // the phone shows the digits that the user dials
    NUMBER_COMPLETE = 0x42,     // the server takes no more digits
    LAST_DIALLING_MODE = 0x48,  // 0x43 to 0x48: a feature uses the display
};

class ServerDisplay {
public:
    void DcpE3msg(OctetView message, bool utf8);  // carries out a display message: texts and commands
    void DcpDisplayControl(uint8_t code);         // a DiallingMode

    // Shows in the top line the server's last text that was about no call, unless the screen of an agent has its own
    // line for it.
    void showGeneralText() const;

    // Asks the contacts, once for each text about a call, for the name to its number. Call it when the text is
    // complete. A timer also calls it, half a second after the text has begun.
    void TakeDisplayInfo();
    // The contacts have looked up the number of the call on this button. Shows the name that they have found.
    // `contact`: the index of this contact; CCaFb::NO_CONTACT: they do not know the number, and the text stays.
    void applyContact(CCaFb& button, int contact, std::u16string_view name) const;

    // Call it for an active appearance whose call has not rung. True: an outgoing call has begun there, since the user
    // is not dialling and the server shows a text about the appearance.
    bool showsDialledCall(int index) const;
    void reset();  // clears the display line. Call it when all calls are forgotten

private:
    void execute(const display::Character& character);
    void execute(display::Erase erase);
    void execute(display::MoveCursor move);
    void execute(display::PrivateNumber);
    void execute(const display::CallerInfo& info);
    void execute(display::EndOfText) { TakeDisplayInfo(); }

    CCaFb* addressedButton();  // null: the display line is about no call of this phone
    void updateGeneralText();
    void displayDirectoryMessage();  // shows the general text, which may also tell the id of an agent
    void updateCallText(CCaFb& button);
    void PairCaller(CCaFb& button);  // asks the contacts for the other party's name
    void endDialling(CCaFb& button);

    CallModel& m_model = callModel();
    size_t m_written = 0;               // characters of the present message
    bool m_proceedingReported = false;  // since the line was erased
    bool m_numberIsPrivate = false;
    int m_unsettled = NO_BUTTON;  // the appearance whose text is not complete yet
    MessageTimer m_callerTimer;   // gives a text about a call time to become complete
    MessageTimer m_textTimer;     // the same for the name of a party in a conference
};

ServerDisplay& serverDisplay();

// Replaces the first mark by which the server tells of a forwarded call, such as " FWD ", by the phone's own mark.
std::u16string MarkForwarding(std::u16string text);
