#include "manager/ras/ccms/stimulusText.h"

#include "application/53xx/phone/buttons/buttonLamps.h"
#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/display/serverDisplay.h"
#include "application/53xx/phone/states/callStates.h"
#include "core/text/utf8Text.h"
#include "platform/tables/rowFor.h"

using namespace ccms;

namespace {

std::string buttonText(int group, int button) {
    return " " + std::to_string(group) + "/" + std::to_string(button);
}

// Returns the text with "#" for each digit. Omits control characters, each with the character after it: the two are a
// command to the display.
std::string maskedText(const DisplayText& content) {
    std::vector<uint8_t> octets;
    for (size_t i = 0; i < content.octets.size(); ++i)
        if (content.octets[i] < ' ')
            ++i;
        else
            octets.push_back(content.octets[i]);
    std::u16string text;
    for (const char16_t character : serverText(octets, content.inLongMessage))
        if (character < 0x7F || character >= 0xA0)  // others are control characters for the console
            text += character >= u'0' && character <= u'9' ? u'#' : character;
    return " \"" + toUtf8(text) + "\"";
}

std::string describe(Command command) {
    constexpr const char* NAMES[] = {"speaker off", "speaker on",     "asks for the hook", "asks for the model",
                                     "mute",        "local tones on", "local tones off",   "lock",
                                     "unlock",      "may program"};
    return rowFor(NAMES, command);
}

std::string describe(const CallState& call) {
    constexpr const char* NAMES[] = {"idle",
                                     "dialling",
                                     "ringing",
                                     "active",
                                     "in a conference",
                                     "held",
                                     "held with a conference",
                                     "dialling for a conference",
                                     "talking before a conference",
                                     "dialling for a transfer",
                                     "talking before a transfer",
                                     "in use elsewhere"};
    const std::optional<AppearanceState> state = stateOfNativeCode(call.state);
    return "call" + buttonText(call.group, call.button) + " " +
           (state ? rowFor(NAMES, *state) : std::to_string(call.state));
}

std::string describe(const Lamp& lamp) {
    const std::optional<LampRate> rate = lampRateOf(lamp.code);
    return (lamp.isStatus ? "lamp" : "select lamp") + buttonText(lamp.group, lamp.button) + " " +
           (rate ? nameOf(*rate) : std::to_string(lamp.code));
}

std::string describe(const DisplayControl& control) {
    switch (control.code) {
        case DIALLING:
            return "may dial";
        case NUMBER_COMPLETE:
            return "number complete";
        case EDITING_ON:
            return "may edit the number";
        case EDITING_OFF:
            return "may not edit the number";
        default:
            return "display control " + std::to_string(control.code);
    }
}

// clang-format off
std::string describe(const Ringer& ringer)           { return ringer.kind == 0 ? "silence" : "ring " + std::to_string(ringer.kind); }
std::string describe(const DisplayText& text)        { return "display" + maskedText(text); }
std::string describe(const SoftKeyText&)             { return "soft keys"; }
std::string describe(const TimeOfDay&)               { return "time"; }
std::string describe(const RemoteAppScreen&)         { return "screen"; }
std::string describe(const AgentId&)                 { return "agent"; }
std::string describe(const MissedCall&)              { return "missed call"; }
std::string describe(const OfflineCall&)             { return "call while offline"; }
std::string describe(const ProgramFlags&)            { return "program flags"; }
std::string describe(const GenericOptions&)          { return "options"; }
std::string describe(const LabelElement& label)      { return "label " + std::to_string(label.number); }
std::string describe(const RingPattern& pattern)     { return "ring pattern " + std::to_string(pattern.code); }
std::string describe(const LabelUpload&)             { return "label upload"; }
// clang-format on

}  // namespace

std::string describe(const Frame& frame) {
    std::string text;
    for (const Stimulus& stimulus : frame.stimuli)
        text +=
            (text.empty() ? "" : ", ") + std::visit([](const auto& content) { return describe(content); }, stimulus);
    if (frame.error)
        text += (text.empty() ? "" : ", ") + std::string(frame.error);
    return text;
}
