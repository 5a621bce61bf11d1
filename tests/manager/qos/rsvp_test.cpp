#include <gtest/gtest.h>

#include "manager/data/setting.h"
#include "manager/qos/offered/rsvpAgent.h"
#include "platform/files/phonePath.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/fuzz.h"
#include "tests/support/temporaryRoot.h"

namespace {

using enum RsvpEvent;
constexpr RsvpEndpoint OWN{0x0A000001, 2000}, FAR{0x0A000002, 4000};
constexpr uint32_t G729_AT_20_MS = 1014;

std::vector<uint8_t> inIp(OctetView message) {
    return OctetWriter().u8(0x45).u8(0).u16(20 + message.size()).zeros(16).append(message).take();
}

struct Diary : RsvpCallbacks {
    void send(RsvpType type, OctetView message, uint32_t) override {
        constexpr const char* NAMES[] = {"", "Path", "Resv", "PathErr", "", "PathTear", "ResvTear", "ResvConf"};
        text += NAMES[static_cast<int>(type)] + std::string(" ");
        last = inIp(message);
    }
    void markAudio(int dscp) override { text += std::to_string(dscp) + " "; }

    std::string text;
    std::vector<uint8_t> last;
};

class Rsvp : public testing::Test {
protected:
    Rsvp() {
        setPhoneRoot(m_root.path());
        setSetting<eDATA_IPADD>(OWN.address, SET_BY_DHCP_LEASE);
    }

    // Returns a message as the far end would send it.
    static std::vector<uint8_t> messageOf(RsvpEvent event, uint32_t latency = 500) {
        const RsvpRecord record{
            .ownAddress = FAR.address, .refreshMilliseconds = 30000, .latency = latency, .mtu = 1500};
        const bool hasObjects = event == Path || event == Resv;
        return inIp(composeRsvp(hasObjects ? static_cast<RsvpType>(event) : RsvpType::PathTear, record));
    }

    const TemporaryRoot m_root;
};

// Compares the sent messages and the DSCP of the audio after each event, the status at the end, and the running timers.
TEST_F(Rsvp, GoesThroughItsStates) {
    enum Role { sender, retrying, receiver };
    constexpr auto BAD_PATH = static_cast<RsvpEvent>(0);
    const struct {
        Role role;
        std::vector<RsvpEvent> events;
        std::string expected;
    } cases[] = {
        {sender, {CallSetup, Periodic}, "Path 40 | Path | 2 PT"},
        {sender, {CallSetup, Resv, Periodic, Resv}, "Path 40 | ResvConf 46 | Path | ResvConf | 4 P"},
        {sender, {CallSetup, Resv, CallRelease}, "Path 40 | ResvConf 46 | PathTear | 0 "},
        {sender, {CallSetup, Resv, Periodic, PathErr}, "Path 40 | ResvConf 46 | Path | PathTear 40 | 3 "},
        {sender, {CallSetup, Resv, ResvTear, PathTear}, "Path 40 | ResvConf 46 | 40 | | 3 "},
        {sender, {CallSetup, PathErr, Periodic, CallRelease}, "Path 40 | PathTear | | PathTear | 0 "},
        {retrying, {CallSetup, ResvTear, Periodic}, "Path 40 | PathTear | Path | 2 PT"},
        {retrying, {CallSetup, Resv, ResvTear}, "Path 40 | ResvConf 46 | 40 | 3 P"},
        {receiver, {Path, Path}, "Resv | Resv | 2 T"},
        {receiver, {Path, ResvConf, ResvTear, Path}, "Resv | | | Resv | 4 T"},
        {receiver, {Path, ResvConf, Path, Timeout, Path}, "Resv | | Resv | ResvTear | Resv | 2 T"},
        {receiver, {Path, ResvErr}, "Resv | ResvTear | 3 "},
        {receiver, {Path, ResvConf, PathTear, CallRelease}, "Resv | | | ResvTear | 0 "},
        {receiver, {Path, BAD_PATH}, "Resv | PathErr | 3 "},
        {receiver, {Resv, CallRelease}, "| | 0 "},
    };
    for (const auto& [role, events, expected] : cases) {
        Diary diary;
        const QosConfig config{.rsvpRetry = role == retrying};
        RsvpSession session = role == receiver ? RsvpSession::ofReceiver(diary, config, OWN)
                                               : RsvpSession::ofSender(diary, config, FAR, OWN.port, G729_AT_20_MS);
        for (const RsvpEvent event : events) {
            const auto datagram = event == BAD_PATH ? messageOf(Path, 501) : messageOf(event);
            session.dispatch(event == BAD_PATH ? Path : event, ParsePacket(datagram).value().objects);
            diary.text += "| ";
        }
        EXPECT_EQ(diary.text + std::to_string(session.StatusCode()) + " " + (session.awaitsRefresh() ? "P" : "") +
                      (session.awaitsTimeout() ? "T" : ""),
                  expected);
    }
}

TEST_F(Rsvp, TwoPhonesReserveForAStream) {
    Diary one, other;
    const QosConfig config{.rsvpEnabled = true};
    RsvpAgent sender(one, config), receiver(other, config);
    const MediaStreamMsg stream{"10.0.0.2", FAR.port, OWN.port, G729_AT_20_MS};
    sender.setUpCall(stream);
    receiver.receive(one.last);
    sender.receive(other.last);
    receiver.receive(one.last);
    EXPECT_EQ(receiver.receiverStatus(), 4);
    sender.releaseCall(stream);
    receiver.receive(one.last);
    EXPECT_EQ(receiver.receiverStatus(), 3);
    EXPECT_EQ(one.text + other.text, "Path 40 ResvConf 46 PathTear Resv ");
}

TEST(Fuzz, RsvpDatagrams) {
    std::vector<std::string> seeds;
    for (const RsvpType type : {RsvpType::Path, RsvpType::Resv, RsvpType::PathErr}) {
        const auto message = composeRsvp(type, {.guaranteed = true});
        seeds.emplace_back(textOf(inIp(message)));
        // Only the objects, without the checksum that would reject most inputs.
        seeds.emplace_back(textOf(message).substr(8));
    }
    fuzz(seeds, 5000, [](std::string_view input) {
        RsvpRecord record;
        const auto message = ParsePacket(octetsOf(input));
        ParseObjects(message ? message->objects : octetsOf(input), record);
        EXPECT_TRUE(ParsePacket(inIp(composeRsvp(RsvpType::Resv, record))));
    });
}

}  // namespace
