// Encodes the stimuli that control a phone, and decodes those that report the user's actions.
#pragma once

#include <ctime>
#include <string_view>
#include <variant>

#include "tools/callserver/words.h"

// SoftHeld: on hold while the user sets up a transfer or conference.
enum class LampRate : uint8_t { Off = 0x0, Held = 0x2, Ringing = 0x8, SoftHeld = 0xA, Steady = 0xF };

struct ButtonKey {
    int group;   // 0: the phone; 1: the first button module; 2: keys for the display, such as "Message"
    int number;  // from 1 in each group; the phone's call appearances start at 7
    bool operator==(const ButtonKey&) const = default;
};

// Collects stimuli for one frame, in the order of the calls.
class Stimuli {
public:
    Stimuli& add(std::span<const uint8_t> messages);
    Stimuli& add(const Stimuli& more) { return add(more.m_messages); }

    // `state` is a CallState (station.cpp). For servers with the feature NATIVE_CALL_STATES; the others send
    // statusLamp() for calls.
    Stimuli& callState(ButtonKey button, uint8_t state);
    Stimuli& statusLamp(ButtonKey button, LampRate rate);
    Stimuli& selectLamp(ButtonKey button, bool lit);
    Stimuli& text(std::string_view line);  // replaces the display line
    // While dialling is permitted, the phone displays the digits that the user enters.
    Stimuli& diallingPermitted() { return add({0xA3, 0x83, 0x04, 0x41}); }
    Stimuli& diallingOver() { return add({0xA3, 0x83, 0x04, 0x42}); }
    Stimuli& ringer(bool rings) { return rings ? add({0x4B}) : add({0x40}); }
    // Takes the phone off hook, on the speaker or headset, or puts it on hook unless the handset is lifted.
    Stimuli& speaker(bool on) { return on ? add({0x89}) : add({0x84}); }
    Stimuli& timeOfDay(std::time_t time);
    Stimuli& terminalTypeRequest() { return add({0xA2, 0xA0, 0x0B}); }
    Stimuli& localKeyTones() { return add({0xA2, 0x80, 0x05}); }  // the phone plays the tones of the dial pad itself
    Stimuli& hookStateRequest() { return add({0x88}); }
    Stimuli& missedCall(std::string_view number, std::string_view name);  // must be the last stimulus in a frame

    // For the screens of a small-office server. A command defines a line or a soft key; a form has a single text field.
    Stimuli& screenCommand(std::string_view command);
    Stimuli& form(uint8_t number, std::string_view label, std::string_view value);

    bool operator==(const Stimuli&) const = default;
    bool empty() const { return m_messages.empty(); }
    Octets frame() const;  // returns all stimuli, with the frame's header

private:
    Stimuli& add(std::initializer_list<int> octets);
    Stimuli& addText(std::string_view text);

    Octets m_messages;
};

struct HookReport {
    bool offHook;
    bool requested;  // sent on the server's request, not because the hook state has changed
};
struct Dialled {
    std::string digits;
};
struct ButtonPress {
    ButtonKey button;
};

// --- From a screen that the server has drawn ---
struct RemoteKey {
    uint8_t value;  // the phone's key code
};
struct FormInput {
    uint8_t status;     // 1: more follows; 4: cancelled; 5: complete; 6: the phone needs the form again
    std::string piece;  // the next part of the text that the user has entered
};

// std::monostate for anything that the server ignores.
using UserAction = std::variant<std::monostate, HookReport, Dialled, ButtonPress, RemoteKey, FormInput>;
UserAction readUserAction(std::span<const uint8_t> frame);
