// A frame of stimuli from the call server, read into plain values. Texts and records are views into the frame.
#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace ccms {

// Those that carry nothing.
enum class Command {
    speakerOff,
    speakerOn,
    reportHook,
    reportTerminalType,
    mute,
    localTonesOn,
    localTonesOff,
    lockStation,
    unlockStation,
    enableProgramming,
};

struct Ringer {
    int pattern;  // 0: silent
};

struct Lamp {
    int group;
    int button;
    int code;
    bool isStatus;  // else the select lamp
};

struct CallState {
    int group;
    int button;
    int state;
};

struct DisplayControl {
    uint8_t code;
};

// --- With contents that the call manager reads ---
struct DisplayText {
    OctetView octets;
    bool utf8;  // of group 7
    bool inLongMessage;
};
struct SoftKeyText : DisplayText {};
struct TimeOfDay {
    OctetView octets;
};
struct RemoteAppScreen {
    OctetView octets;
};
struct AgentId {
    OctetView digits;  // none: there is no agent
};
struct MissedCall {
    OctetView octets;
};
struct OfflineCall {
    OctetView octets;
};

// --- Programming ---
struct ProgramFlags {
    uint8_t flags;
    bool checkHolds;
};

struct GenericOptions {
    uint8_t bits;
    uint8_t mask;
    bool checkHolds;
};

// A label, or a segment of one.
struct LabelElement {
    bool alternate;
    int number;  // from 1
    uint8_t flags;
    OctetView rest;
};

struct RingPattern {
    int code;
};

struct LabelUpload {
    bool allowed;
};

using Stimulus = std::variant<Command, Ringer, Lamp, CallState, DisplayControl, DisplayText, SoftKeyText, TimeOfDay,
                              RemoteAppScreen, AgentId, MissedCall, OfflineCall, ProgramFlags, GenericOptions,
                              LabelElement, RingPattern, LabelUpload>;

struct Frame {
    std::vector<Stimulus> stimuli;  // as far as it could be read
    const char* flaw = nullptr;     // the last thing that was passed over, for the log
};

// Nothing is read beyond the octets given, the frame's own length, or the end of a message.
Frame ParseFrame(OctetView octets);

}  // namespace ccms
