// The stimuli by which the server works a phone, and those by which the phone tells what its user does.
#pragma once

#include <ctime>
#include <string_view>
#include <variant>

#include "tools/callserver/words.h"

// SoftHeld: the call waits while the user sets up a transfer or a conference.
enum class LampRate : uint8_t { Off = 0x0, Held = 0x2, Ringing = 0x8, SoftHeld = 0xA, Steady = 0xF };

struct ButtonKey {
    int group;   // 0 the phone, 1 the first button module, 2 the keys that concern the display, such as "Message"
    int number;  // in that group, from 1; the phone's call appearances begin at 7
    bool operator==(const ButtonKey&) const = default;
};

// Collects stimuli for one frame, in the order of the calls.
class Stimuli {
public:
    Stimuli& add(std::span<const uint8_t> messages);
    Stimuli& add(const Stimuli& more) { return add(more.m_messages); }

    // Replaces statusLamp() for calls if the server has the feature NATIVE_CALL_STATES. `state` is a CallState
    // (station.cpp).
    Stimuli& callState(ButtonKey button, uint8_t state);
    Stimuli& statusLamp(ButtonKey button, LampRate rate);
    Stimuli& selectLamp(ButtonKey button, bool lit);
    Stimuli& text(std::string_view line);  // replaces the display line
    // While dialling is permitted, the phone shows the digits that its user types.
    Stimuli& diallingPermitted() { return add({0xA3, 0x83, 0x04, 0x41}); }
    Stimuli& diallingOver() { return add({0xA3, 0x83, 0x04, 0x42}); }
    Stimuli& ringer(bool rings) { return rings ? add({0x4B}) : add({0x40}); }
    // Takes the phone off hook, by speaker or headset, or on hook. A lifted handset keeps it off hook.
    Stimuli& speaker(bool on) { return on ? add({0x89}) : add({0x84}); }
    Stimuli& timeOfDay(std::time_t time);
    Stimuli& terminalTypeRequest() { return add({0xA2, 0xA0, 0x0B}); }
    Stimuli& localKeyTones() { return add({0xA2, 0x80, 0x05}); }  // the dial pad sounds its tones in the phone
    Stimuli& hookStateRequest() { return add({0x88}); }
    Stimuli& missedCall(std::string_view number, std::string_view name);  // must be the last stimulus in a frame

    // For the screens of a small office. A command describes a line or a soft key; a form has one line to type in.
    Stimuli& screenCommand(std::string_view command);
    Stimuli& form(uint8_t number, std::string_view label, std::string_view value);

    bool operator==(const Stimuli&) const = default;
    bool empty() const { return m_messages.empty(); }
    Octets frame() const;  // all of them, with a header

private:
    Stimuli& add(std::initializer_list<int> octets);
    Stimuli& addText(std::string_view text);

    Octets m_messages;
};

struct HookReport {
    bool offHook;
    bool asked;  // the server has asked for it; false: the hook has changed
};
struct Dialled {
    std::string digits;
};
struct ButtonPress {
    ButtonKey button;
};

// --- On a screen that the server has drawn ---
struct RemoteKey {
    uint8_t value;  // the phone's number for the key
};
struct FormAnswer {
    uint8_t status;  // 1: more pieces follow; 4: cancelled; 5: the text is complete; 6: the phone needs the form again
    std::string piece;  // of the text that the user has typed
};

// monostate: something else, on which the server does not act.
using UserAction = std::variant<std::monostate, HookReport, Dialled, ButtonPress, RemoteKey, FormAnswer>;
UserAction readUserAction(std::span<const uint8_t> frame);
