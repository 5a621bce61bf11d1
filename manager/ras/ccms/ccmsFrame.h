// Parses a frame of stimuli from the call server. A stimulus is a small command: light a lamp, show a text, ring.
//
// The texts and records in these structs are views into the frame, so they must not outlive it. A button is identified
// as in ButtonMsg (core/messages/to/parser.h): by its group, such as the phone or a module, and its number in the
// group.
#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace ccms {

// Stimuli without parameters.
enum class Command {
    speakerOff,          // hang up
    speakerOn,           // go off hook
    reportHook,          // the phone must report whether it is off hook
    reportTerminalType,  // the phone must report its model
    mute,                // never unmutes the phone
    localTonesOn,        // the dial pad plays tones instead of clicks
    localTonesOff,
    lockStation,  // closes contacts, call log, menu and browser (stationLock.h)
    unlockStation,
    enableProgramming,  // the phone must accept the next GenericOptions
};

struct Ringer {
    int kind;  // a RingKind (manager/audio/audio/alert/alerter.h); 0 stops the ringing
};

struct Lamp {
    int group;
    int button;
    int code;       // the server's code for the blink rate, see lampRateOf()
    bool isStatus;  // true: the lamp for the state of the button; false: the lamp that shows which call is selected
};

struct CallState {
    int group;
    int button;
    int state;  // the server's code for the state, see stateOfNativeCode()
};

struct DisplayControl {
    uint8_t code;  // a DiallingMode, such as NUMBER_COMPLETE
};

// --- The call manager parses the contents of these ---
struct DisplayText {
    OctetView octets;
    // Whether the text is in UTF-8: `utf8` says it for soft keys and for templates of the remote application,
    // `inLongMessage` for all other texts.
    bool utf8;
    bool inLongMessage;
};
struct SoftKeyText : DisplayText {};
struct TimeOfDay {
    OctetView octets;
};
struct RemoteAppScreen {  // from a small-office call server
    OctetView octets;
};
struct AgentId {
    OctetView packedDigits;  // two digits per octet; empty if the server does not know the agent's id
};
struct MissedCall {  // a missed call that did not ring at this phone
    OctetView octets;
};
struct OfflineCall {  // a call that arrived while the user was logged off
    OctetView octets;
};

// --- Changes to the phone's options and labels ---
struct ProgramFlags {
    uint8_t flags;         // for the setting PROGRAMFLAGS, such as the character set of the display
    bool isChecksumValid;  // if not, the phone refuses the flags and notifies the server
};

struct GenericOptions {
    uint8_t bits;          // options of the phone, such as a speaker that is only for listening
    uint8_t mask;          // the bits to change
    bool isChecksumValid;  // as in ProgramFlags
};

// A button label, or one of its two segments.
struct LabelElement {
    // false: the server's own label; true: the user's label, which is ignored unless `flags` has LABEL_BY_USER.
    bool alternate;
    int number;      // of the button, from 1; with LABEL_OF_MODULE in `flags`, counted over all modules
    uint8_t flags;   // LabelFlags, and whether this is a whole label or a segment
    OctetView rest;  // the text; with LABEL_IN_UTF8, an octet with its length comes first
};

// A classic ring tone that the server has chosen for the user. A user who has a rich one keeps it.
struct RingPattern {
    int code;  // from 0
};

struct LabelUpload {
    bool allowed;  // whether the phone may send the server the labels that its user has chosen
};

using Stimulus = std::variant<Command, Ringer, Lamp, CallState, DisplayControl, DisplayText, SoftKeyText, TimeOfDay,
                              RemoteAppScreen, AgentId, MissedCall, OfflineCall, ProgramFlags, GenericOptions,
                              LabelElement, RingPattern, LabelUpload>;

struct Frame {
    std::vector<Stimulus> stimuli;  // all that could be parsed
    const char* error = nullptr;    // for the log: the last error, or nullptr
};

Frame ParseFrame(OctetView octets);  // has no side effects: ServerStimuli executes the stimuli

}  // namespace ccms
