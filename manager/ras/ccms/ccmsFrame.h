// Reads a frame of stimuli from the call server. A stimulus is one small order: light a lamp, show a text, ring.
//
// The texts and records in these structs are views into the frame, and so last only as long as it does. A button is
// named by its group (the phone, or one of its modules) and its number in that group.
#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace ccms {

// Stimuli without any contents.
enum class Command {
    speakerOff,          // hang up
    speakerOn,           // go off hook
    reportHook,          // the phone is to say whether it is off hook
    reportTerminalType,  // ... and which model it is
    mute,
    localTonesOn,  // the keys of the dial pad sound their tones, and not a click
    localTonesOff,
    lockStation,
    unlockStation,
    enableProgramming,  // the server may change the phone's options
};

struct Ringer {
    int pattern;  // 0: silent
};

struct Lamp {
    int group;
    int button;
    int code;       // of LampRate
    bool isStatus;  // false: the lamp that shows which call is selected
};

struct CallState {
    int group;
    int button;
    int state;  // the server's number for it (stateOfNativeCode)
};

struct DisplayControl {
    uint8_t code;
};

// --- The call manager reads the contents of these ---
struct DisplayText {
    OctetView octets;
    bool utf8;  // only for soft keys and templates
    bool inLongMessage;
};
struct SoftKeyText : DisplayText {};
struct TimeOfDay {
    OctetView octets;
};
struct RemoteAppScreen {  // of a small office's server
    OctetView octets;
};
struct AgentId {
    OctetView digits;  // empty: no agent is logged in
};
struct MissedCall {
    OctetView octets;
};
struct OfflineCall {  // a call that was missed while the user was logged off
    OctetView octets;
};

// --- Changes to the phone's options and labels ---
struct ProgramFlags {
    uint8_t flags;
    bool isCheckOctetRight;  // otherwise the flags have been damaged on their way
};

struct GenericOptions {
    uint8_t bits;
    uint8_t mask;  // which of the bits count
    bool isCheckOctetRight;
};

// A label of a button, or one of the two segments of a label.
struct LabelElement {
    bool alternate;  // the user has chosen this label, and the server has kept it
    int number;      // of the button, from 1
    uint8_t flags;
    OctetView rest;  // the text; in a long message after its length
};

struct RingPattern {
    int code;
};

struct LabelUpload {
    bool allowed;  // the phone may tell the server the labels that its user has chosen
};

using Stimulus = std::variant<Command, Ringer, Lamp, CallState, DisplayControl, DisplayText, SoftKeyText, TimeOfDay,
                              RemoteAppScreen, AgentId, MissedCall, OfflineCall, ProgramFlags, GenericOptions,
                              LabelElement, RingPattern, LabelUpload>;

struct Frame {
    std::vector<Stimulus> stimuli;  // all that could be read
    const char* flaw = nullptr;     // for the log: the last thing that could not be read, if any
};

Frame ParseFrame(OctetView octets);

}  // namespace ccms
