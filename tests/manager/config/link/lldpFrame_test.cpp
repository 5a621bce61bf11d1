#include "manager/config/link/lldp/lldpFrame.h"

#include <gtest/gtest.h>

namespace {

using Bytes = std::vector<uint8_t>;

Bytes bytesOf(const std::string& digits) {
    Bytes bytes;
    for (size_t at = 0; at + 1 < digits.size(); at += 2)
        bytes.push_back(static_cast<uint8_t>(std::stoi(digits.substr(at, 2), nullptr, 16)));
    return bytes;
}

const std::string HEADER = "0180c200000e328b38a312a688cc";
const std::string CHASSIS = "020704328b38a312a6", PORT = "040703328b38a312a6", LIFE = "06020078";
const std::string START = HEADER + CHASSIS + PORT + LIFE;
const std::string FROM_SWITCH = "fe070012bb01003f04", FROM_PHONE = "fe070012bb01003f03";

// Captured from a Linux switch.
const std::string WHOLE = START +
                          "0a02766d0e04009c008010181102fe80000000000000308b38fffea312a602000000020008037377"
                          "30fe0900120f030100000000fe0900120f010080000036" +
                          FROM_SWITCH + "fe110012bb07372e332e302d66632d76373933fe080012bb0201400f6e0000";

TEST(LldpFrame, isReadAsFarAsItMakesSense) {
    const NetworkPolicy voice{.vlan = 7, .priority = 5, .dscp = 46};
    const LldpNeighbour plain{.ttl = 120};
    struct {
        const char* what;
        std::string frame;
        std::optional<LldpNeighbour> expected;
    } const cases[] = {
        {"whole", WHOLE, {{.ttl = 120, .systemName = "vm", .voice = voice}}},
        {"nothing", "", {}},
        {"header alone", HEADER, {}},
        {"no port", HEADER + CHASSIS + LIFE, {}},
        {"a port longer than the frame", HEADER + CHASSIS + "05ff03", {}},
        {"half a time to live", HEADER + CHASSIS + PORT + "060100", {}},
        {"without an end", START, plain},
        {"leaving", HEADER + CHASSIS + PORT + "060200000000", {{.ttl = 0}}},
        {"a policy longer than the frame", START + "fe080012bb0201400f", plain},
        {"a policy without its last byte", START + "fe070012bb0201400f", plain},
        {"an unknown policy", START + "fe080012bb0201c00f6e", plain},
        {"a VLAN that there is not", START + "fe080012bb02015fff6e", plain},
        {"a policy without a tag", START + "fe080012bb0201000f6e", {{.ttl = 120, .voice = {{0, 5, 46}}}}},
        {"signalling", START + "fe080012bb0202400f6e", {{.ttl = 120, .voiceSignalling = voice}}},
        {"another phone", START + FROM_PHONE, {{.ttl = 120, .isEndpoint = true}}},
        {"VLAN of the port", START + "fe060080c2010005", {{.ttl = 120, .pvid = 5}}},
        {"VLAN 0 of the port", START + "fe060080c2010000", plain},
        {"an organisation without a subtype", START + "fe030012bb", plain},
        {"a name with line ends", START + "0a0561250a0062", {{.ttl = 120, .systemName = "a%b"}}},
    };
    for (const auto& [what, frame, expected] : cases) {
        auto read = readLldpFrame(bytesOf(frame));
        ASSERT_EQ(read.has_value(), expected.has_value()) << what;
        if (read)
            read->id.clear();
        EXPECT_EQ(read, expected) << what;
    }
}

// The sanitizers report reads beyond the end of the frame.
TEST(LldpFrame, mayBeCutOrDamagedAnywhere) {
    const Bytes whole = bytesOf(WHOLE);
    for (size_t length = 0; length < whole.size(); ++length)
        readLldpFrame(Bytes(whole.begin(), whole.begin() + length));
    for (size_t at = 0; at < whole.size(); ++at) {
        for (const uint8_t damage : {0x00, 0x01, 0x7f, 0x80, 0xff}) {
            Bytes damaged = whole;
            damaged[at] ^= damage;
            readLldpFrame(damaged);
        }
    }
}

}  // namespace
