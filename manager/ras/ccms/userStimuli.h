// What the user does, on its way to the call server. While a server that opens the channel itself has none open, it is
// asked for one, and what the user does meanwhile is kept for ten seconds and then replayed.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "core/messages/to/parser.h"
#include "core/timers/messageTimer.h"

// To "tPParse", by the timers of UserStimuli.
inline constexpr MessageKind<> CHANNEL_WAIT_OVER{1001};
inline constexpr MessageKind<int> BEEPS_LEFT{mtTIMENOTIFY, stBEEP};

// Only for that task.
class UserStimuli {
public:
    void offHook();
    void onHook();
    void dialPadKey(const DialPadMsg& key);
    void button(const ButtonMsg& key);
    void dialString(const std::string& digits, bool smart);

    void setLocalTones(bool on);  // the dial pad sounds its tones in place of a click

    void onChannelActive();
    void reportHookIfLifted();
    void onWaitOver();
    void beep(int count);

private:
    struct OffHook {};
    struct Digits {};  // the place of m_digits
    using Event = std::variant<OffHook, Digits, ButtonMsg>;

    void sendDialPadKey(const DialPadMsg& key);
    void askForChannel();
    void collect(std::string_view digits, bool smart);
    void replay();
    void discard();

    std::vector<Event> m_pending;
    std::string m_digits;
    bool m_smartDigits = false;
    bool m_localTones = false;
    MessageTimer m_wait;
    MessageTimer m_nextBeep;
};
