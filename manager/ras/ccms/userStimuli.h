// Reports the user's actions to the call server: hook changes, keys and dialled numbers.
//
// A server with "TTS" (time to service) opens the signalling connection itself. If the user acts while there is no
// channel, the phone requests one, queues the actions for up to ten seconds, and sends them when the channel is open.
// Keys of the dial pad are queued only if the server accepts whole numbers.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "core/messages/to/parser.h"
#include "core/timers/messageTimer.h"

// To "tPParse", from the timers of UserStimuli.
inline constexpr MessageKind<> CHANNEL_WAIT_EXPIRED{1001};
inline constexpr MessageKind<int> BEEPS_LEFT{mtTIMENOTIFY, stBEEP};  // the number of error tones still to play

// Only for the task "tPParse".
class UserStimuli {
public:
    void handleOffHook();
    void handleOnHook();  // also clears the queue
    void handleDialPadKey(const DialPadMsg& key);
    // Call when a line key, a feature button or a fixed key was pressed. Without a connection to the server, the Drop
    // key ends the call at the phone.
    void handleButton(const ButtonMsg& key);
    // smart: `digits` may begin with "+", and the server applies its dial plan.
    void dial(const std::string& digits, bool smart);

    void setLocalTones(bool on);  // whether the dial pad plays tones instead of clicks

    void onChannelActive();     // sends the queued actions; if there are none, calls reportHookIfLifted()
    void reportHookIfLifted();  // notifies the server if the phone is off hook without a call or pushed audio
    void onWaitTimeout();       // call after the ten seconds: clears the queue
    void beep(int count);       // plays this number of error tones, four per second

private:
    struct OffHook {};
    struct Digits {};  // the digits themselves are in m_digits
    using Event = std::variant<OffHook, Digits, ButtonMsg>;

    void sendDialPadKey(const DialPadMsg& key);
    void requestChannel();
    void collect(std::string_view digits, bool smart);
    void replay();
    void discard();

    std::vector<Event> m_pending;  // the queued actions
    std::string m_digits;
    bool m_smartDigits = false;
    bool m_localTones = false;
    MessageTimer m_channelTimer;
    MessageTimer m_beepTimer;
};
