// Tells the call server what the user does: the hook, keys and numbers.
//
// A server with "TTS" opens the signalling channel itself. When the user does something while there is none, the phone
// asks for one, and keeps what they do for ten seconds. It sends that if the channel comes in time. A key of the dial
// pad is kept only if the server takes whole numbers.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "core/messages/to/parser.h"
#include "core/timers/messageTimer.h"

// To "tPParse", from the timers of UserStimuli.
inline constexpr MessageKind<> CHANNEL_WAIT_OVER{1001};
inline constexpr MessageKind<int> BEEPS_LEFT{mtTIMENOTIFY, stBEEP};  // how many error tones are still to come

// Only for the task "tPParse".
class UserStimuli {
public:
    void offHook();
    void onHook();  // also drops what has been kept
    void dialPadKey(const DialPadMsg& key);
    // A line key, a feature button or a fixed key was pressed. While keys cannot reach the server, the Drop key ends
    // the call at the phone.
    void button(const ButtonMsg& key);
    void dialString(const std::string& digits, bool smart);  // smart: may begin with "+", and the server completes it

    void setLocalTones(bool on);  // the keys of the dial pad sound their tones, and not a click

    void onChannelActive();     // sends what has been kept; if that is nothing, calls reportHookIfLifted()
    void reportHookIfLifted();  // if the phone is off hook without a call or pushed audio, tells the server so
    void onWaitTimeout();       // the ten seconds are over: drops what has been kept
    void beep(int count);       // sounds so many error tones, four in a second

private:
    struct OffHook {};
    struct Digits {};  // the digits themselves are in m_digits
    using Event = std::variant<OffHook, Digits, ButtonMsg>;

    void sendDialPadKey(const DialPadMsg& key);
    void requestChannel();
    void collect(std::string_view digits, bool smart);
    void replay();
    void discard();

    std::vector<Event> m_pending;  // what the user has done while there is no channel
    std::string m_digits;          // typed meanwhile
    bool m_smartDigits = false;
    bool m_localTones = false;
    MessageTimer m_wait;
    MessageTimer m_nextBeep;
};
