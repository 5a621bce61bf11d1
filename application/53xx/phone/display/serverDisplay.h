// Obeys the server's display messages: a text about a call goes to its appearance, any other to the top line. Under
// "Dsem".
#pragma once

#include <string>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/display/displayCommands.h"
#include "core/timers/messageTimer.h"

// What the server says of dialling by a display control.
enum DiallingMode : uint8_t {
    EDITING_ON = 0x30,
    EDITING_OFF = 0x38,
    DIALLING = 0x41,
    NUMBER_COMPLETE = 0x42,
    LAST_DIALLING_MODE = 0x48,
};

class ServerDisplay {
public:
    void DcpE3msg(OctetView message, bool utf8);
    void DcpDisplayControl(uint8_t code);
    void showGeneralText() const;  // in the top line, unless an agent has a line of his own for it

    // A text may come in several messages. Only when it has settled is the caller looked up among the contacts.
    void TakeDisplayInfo();
    void takeContact(CCaFb& button, int contact, std::u16string_view name) const;  // their answer
    // The appearance has turned active after its number was complete and its text had come.
    bool showsDialledCall(int index) const;
    void reset();

private:
    void obey(const display::Character& character);
    void obey(display::Erase erase);
    void obey(display::MoveCursor move);
    void obey(display::PrivateNumber);
    void obey(const display::CallerInfo& info);
    void obey(display::EndOfText) { TakeDisplayInfo(); }

    CCaFb* addressedButton();
    void takeGeneralText();
    void displayDirectoryMessage();
    void takeCallText(CCaFb& button);
    void PairCaller(CCaFb& button);
    void endDialling(CCaFb& button);

    CallModel& m_model = callModel();
    size_t m_written = 0;               // by the message at hand
    bool m_proceedingReported = false;  // since the line was erased
    bool m_numberIsPrivate = false;
    int m_unsettled = NO_BUTTON;
    MessageTimer m_callerTimer, m_textTimer;
};

ServerDisplay& serverDisplay();

// The first of the server's marks for a forwarded call becomes the phone's own.
std::u16string MarkForwarding(std::u16string text);
