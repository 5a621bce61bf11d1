#include "manager/ras/ccms/ccmsFrame.h"

#include <gtest/gtest.h>

#include "manager/ras/ccms/labelCollector.h"
#include "manager/ras/ccms/stimulusText.h"
#include "tests/manager/ras/hexOctets.h"
#include "tests/support/fuzz.h"

namespace {

using namespace ccms;

template <class... Numbers>
std::string words(const char* name, Numbers... numbers) {
    return (name + ... + (" " + std::to_string(static_cast<int>(numbers))));
}

// clang-format off
struct Describe {
    std::string operator()(Command command) { return words("command", command); }
    std::string operator()(Ringer ringer) { return words("ringer", ringer.kind); }
    std::string operator()(Lamp lamp) { return words(lamp.isStatus ? "status" : "select", lamp.group, lamp.button, lamp.code); }
    std::string operator()(CallState call) { return words("state", call.group, call.button, call.state); }
    std::string operator()(DisplayControl control) { return words("display", control.code); }
    std::string operator()(DisplayText text) { return (text.inLongMessage ? "utf8 " : "text ") + toHex(text.octets); }
    std::string operator()(SoftKeyText text) { return "keys " + toHex(text.octets); }
    std::string operator()(TimeOfDay time) { return "time " + toHex(time.octets); }
    std::string operator()(RemoteAppScreen screen) { return "screen " + toHex(screen.octets); }
    std::string operator()(AgentId agent) { return "agent " + toHex(agent.packedDigits); }
    std::string operator()(MissedCall call) { return "missed " + toHex(call.octets); }
    std::string operator()(OfflineCall call) { return "offline " + toHex(call.octets); }
    std::string operator()(ProgramFlags flags) { return words("flags", flags.flags, flags.isChecksumValid); }
    std::string operator()(GenericOptions options) { return words("options", options.bits, options.mask, options.isChecksumValid); }
    std::string operator()(LabelElement label) { return words("label", label.number, label.flags) + " " + toHex(label.rest); }
    std::string operator()(RingPattern pattern) { return words("backup", pattern.code); }
    std::string operator()(LabelUpload upload) { return words("upload", upload.allowed); }
};
// clang-format on

std::string described(const std::vector<uint8_t>& frame) {
    std::string text;
    for (const Stimulus& stimulus : ParseFrame(frame).stimuli)
        text += (text.empty() ? "" : " | ") + std::visit(Describe(), stimulus);
    return text;
}

std::vector<uint8_t> frameOf(const std::string& messages) {
    std::vector<uint8_t> frame = fromHex("00 00 11 00 " + messages);
    frame[0] = static_cast<uint8_t>(frame.size());
    return frame;
}

std::string readMessages(const std::string& messages) {
    return described(frameOf(messages));
}

std::string command(Command which) {
    return words("command", which);
}

TEST(CcmsFrame, IsNamedWithoutTheDigitsThatAUserHasTyped) {
    EXPECT_EQ(describe(ParseFrame(frameOf("A4 80 13 0E 03 68 00 0E A9 F3 42 65 6E 20 34 37 31 31 F0"))),
              "call 0/7 ringing, lamp 0/7 ringing, display \"Ben ####\", a message of an unknown class");
}

TEST(CcmsFrame, ReadsEveryKindOfStimulus) {
    const std::pair<std::string, std::string> CASES[] = {
        {"4B 40", "ringer 11 | ringer 0"},
        {"62 01 0C 6F 00 0F", "status 1 6 2 | select 0 7 15"},
        {"A3 9B 28 0D", "status 11 6 8"},
        {"A4 80 13 0E 03", "state 0 7 3"},
        {"A3 83 04 41 A0 4B", "display 65 | ringer 11"},
        {"84 80 88 89",
         command(Command::speakerOff) + " | " + command(Command::reportHook) + " | " + command(Command::speakerOn)},
        {"A2 A0 0B", command(Command::reportTerminalType)},
        {"A8 80 05 80 09 0B 80 11 02", command(Command::localTonesOn) + " | backup 3 | upload 1"},
        {"A9 80 1A 43 80 1A 49 80 1F 00", command(Command::lockStation) + " | " + command(Command::mute)},
        {"A9 E0 07 01 0E 05 00 03 03 1B", "time 07 01 0E 05 00 03 03 1B"},
        {"BF 04 E7 1B 5B 41 4B", "utf8 1B 5B 41 | ringer 11"},
        {"A3 F3 48 69", "text 48 69"},
        {"BF 03 E3 C3 BC", "utf8 C3 BC"},
        {"BF 04 E7 1B 53 01", "keys 1B 53 01"},
        {"BF 03 E8 01 02", "screen 01 02"},
        {"A4 EA 01 76 08 A3 EA 00 11 A3 EA 02 11", "agent 76 08 | agent "},
        {"01 01 31 1F 4B", "missed 01 31 1F 4B"},
        {"02 01 31", "offline 01 31"},
        {"A3 E1 53 AC A3 E1 53 AB", "flags 3 1 | flags 3 0"},
        {"A5 E1 27 20 60 BF A5 E1 27 20 60 BE", "options 32 96 1 | options 32 96 0"},
        {"A4 E1 A3 C5 00 A4 E1 A3 C5 01", command(Command::enableProgramming)},
        {"BF 06 E1 45 04 80 00 46", "label 4 128 00 46"},
    };
    for (const auto& [messages, expected] : CASES)
        EXPECT_EQ(readMessages(messages), expected) << messages;
}

TEST(CcmsFrame, GoesOnAfterWhatItDoesNotKnowButNotAfterAFormatError) {
    const std::pair<std::string, std::string> CASES[] = {
        {"A6 80 18 41 83 04 41 4B", "ringer 11"},
        {"A6 80 18 40 83 04 41 4B", "display 65 | ringer 11"},
        {"A6 80 1A 47 83 04 41 4B", "ringer 11"},
        {"A6 A0 20 00 83 04 41", "display 65"},
        {"A5 C0 01 83 04 41 4B", "ringer 11"},
        {"41 A2 05 05 4B", "ringer 1"},
        {"41 A2 80 85 4B", "ringer 1"},
        {"41 BF 05 E1 45 04 20 46 4B", "ringer 1"},
        {"41 20 4B", "ringer 1"},
        {"41 C0 4B", "ringer 1"},
        {"BF 03 83 04 41 4B", "display 65 | ringer 11"},
    };
    for (const auto& [messages, expected] : CASES)
        EXPECT_EQ(readMessages(messages), expected) << messages;
}

TEST(CcmsFrame, ReadsNothingBeyondTheMessageOrTheFrame) {
    EXPECT_EQ(readMessages("A3 80 13 0E 4B"), "ringer 11");
    EXPECT_EQ(readMessages("BF FF E7 41 42"), "utf8 41 42");
    EXPECT_EQ(readMessages("6F 00"), "");
    EXPECT_EQ(described(fromHex("05 00 11 00 41 42")), "ringer 1");
    EXPECT_EQ(described(fromHex("FF 00 11 00 41")), "ringer 1");
    EXPECT_EQ(described(fromHex("02 00 11 00 41")), "");
    EXPECT_EQ(described(fromHex("05 00 12 00 41")), "");
    EXPECT_EQ(described({}), "");
}

TEST(Fuzz, Stimuli) {
    std::vector<std::string> seeds;
    for (const char* messages : {"A4 80 13 0E 03 62 01 0C A3 83 04 41 88", "BF 06 E7 1B 5B 41 C3 BC BF 03 E3 41 42",
                                 "A4 E1 A3 C5 00 BF 06 E1 45 04 80 00 46 A4 EA 01 76 08 01 01 31"}) {
        const std::vector<uint8_t> frame = frameOf(messages);
        seeds.emplace_back(frame.begin(), frame.end());
    }
    fuzz(seeds, 2000, [](std::string_view frame) { describe(ParseFrame(octetsOf(frame))); });
}

// Returns "kind index flags text > reply".
std::string collect(LabelCollector& collector, bool alternate, int number, uint8_t flags, std::string_view rest) {
    const auto [label, reply] = collector.handle({alternate, number, flags, octetsOf(rest)});
    return (label
                ? words("", label->kind, label->index, label->flags).substr(1) + " " + std::string(textOf(label->text))
                : "") +
           (reply ? words(" >", *reply) : "");
}

TEST(LabelCollector, TakesWholeLabelsOfButtonsThatExist) {
    LabelCollector collector;
    EXPECT_EQ(collect(collector, false, 4, 0x84, "-Fax"), "0 3 132 Fax > 0");
    EXPECT_EQ(collect(collector, false, 72, 0x21, "Fax"), "1 71 1 Fax > 0");
    EXPECT_EQ(collect(collector, true, 24, 0x22, ""), "2 23 2  > 0");
    EXPECT_EQ(collect(collector, true, 200, 0x20, "Fax"), "2 199 0 Fax");
    for (const auto& [alternate, number, flags] : {std::tuple{false, 25, 0x20},
                                                   {false, 73, 0x21},
                                                   {false, 1, 0x22},
                                                   {true, 0, 0x20},
                                                   {true, 1, 0x26},
                                                   {true, 25, 0x22}})
        EXPECT_EQ(collect(collector, alternate, number, flags, "Fax"), "") << number << " " << flags;
    EXPECT_EQ(collect(collector, false, 4, 0x80, ""), "");
}

TEST(LabelCollector, JoinsTwoSegmentsOfOneButton) {
    LabelCollector collector;
    EXPECT_EQ(collect(collector, false, 4, 0x00, "Send All "), "");
    EXPECT_EQ(collect(collector, false, 4, 0x60, "Calls Away"), "0 3 0 Send All Call > 0");
    EXPECT_EQ(collect(collector, false, 4, 0x60, "again"), " > 7");
    collect(collector, false, 4, 0x00, "Send");
    EXPECT_EQ(collect(collector, false, 5, 0x60, "All"), " > 7");
    collect(collector, false, 4, 0x00, "Send");
    EXPECT_EQ(collect(collector, false, 4, 0x40, "All"), " > 8");
    EXPECT_EQ(collect(collector, false, 4, 0x60, "All"), " > 7");
}

}  // namespace
