// Reads a frame of stimuli from the call server. A stimulus is one small order: light a lamp, show a text, ring.
//
// The texts and records in these structs are views into the frame, and so last only as long as it does. A button is
// named as in ButtonMsg (core/messages/to/parser.h): by its group, such as the phone or a module, and its number there.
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
    reportTerminalType,  // the phone is to say which model it is
    mute,                // mutes the phone, and never unmutes it
    localTonesOn,        // the keys of the dial pad sound their tones, and not a click
    localTonesOff,
    lockStation,  // closes contacts, call log, menu and browser (stationLock.h)
    unlockStation,
    enableProgramming,  // the phone is to accept the next GenericOptions
};

// Ring now, or stop.
struct Ringer {
    int kind;  // a RingKind (manager/audio/audio/alert/alerter.h); 0: stop
};

struct Lamp {
    int group;
    int button;
    int code;       // how the lamp blinks, in the server's numbers: lampRateOf() reads it
    bool isStatus;  // the lamp for the state of the button; false: the one that shows which call is selected
};

struct CallState {
    int group;
    int button;
    int state;  // the server's number for the state, as stateOfNativeCode() takes it
};

// Tells how far the user is with dialling.
struct DisplayControl {
    uint8_t code;  // a DiallingMode, such as NUMBER_COMPLETE
};

// --- The call manager reads the contents of these ---
struct DisplayText {
    OctetView octets;
    bool utf8;           // whether a soft key, or a template of the remote application, is in UTF-8
    bool inLongMessage;  // whether any other text is in UTF-8
};
struct SoftKeyText : DisplayText {};
struct TimeOfDay {
    OctetView octets;
};
struct RemoteAppScreen {  // of a small office's server
    OctetView octets;
};
struct AgentId {
    OctetView packedDigits;  // two in each octet; empty: the server does not know the agent's id
};
struct MissedCall {  // a missed call that did not ring at this phone
    OctetView octets;
};
struct OfflineCall {  // a call that came while the user was logged off
    OctetView octets;
};

// --- Changes to the phone's options and labels ---
struct ProgramFlags {
    uint8_t flags;           // for the setting PROGRAMFLAGS, such as the character set of the display
    bool isCheckOctetRight;  // false: the flags are damaged, so the phone refuses them and tells the server
};

struct GenericOptions {
    uint8_t bits;            // options of the phone, such as that its speaker is only for listening
    uint8_t mask;            // which of the bits count
    bool isCheckOctetRight;  // as in ProgramFlags
};

// A label of a button, or one of the two segments of a label.
struct LabelElement {
    // False: the server's own label. True: the user's label, which counts only if `flags` has LABEL_BY_USER.
    bool alternate;
    int number;      // of the button, from 1; with LABEL_OF_MODULE in `flags` it counts the buttons of the modules
    uint8_t flags;   // LabelFlags, and whether this is a whole label or a segment
    OctetView rest;  // the text; with LABEL_IN_UTF8 it comes after an octet with its length
};

// The server has chosen a classic ring tone for the user. A user who has a rich one keeps it.
struct RingPattern {
    int code;  // from 0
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

Frame ParseFrame(OctetView octets);  // only reads: ServerStimuli carries the stimuli out

}  // namespace ccms
