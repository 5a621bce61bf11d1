#include <gtest/gtest.h>

#include "core/log/formatText.h"
#include "manager/encryption/createCryptoContexts.h"
#include "manager/qos/rtcp/monitorPackets.h"
#include "manager/qos/rtcp/rtcpStack.h"
#include "manager/qos/rtcp/srtcp.h"
#include "tests/support/fuzz.h"

namespace {

constexpr uint32_t OWN = 0x11111111, FAR = 0x22222222;
const RtcpTime START{1'700'000'000s + 900ms};

std::string digitsOf(OctetView octets) {
    std::string digits;
    for (size_t place = 0; place < octets.size(); place++)
        digits += formatText(place > 0 && place % 4 == 0 ? " %02X" : "%02X", octets[place]);
    return digits;
}

StreamStats heard(uint16_t base, uint16_t highest, uint32_t packets, uint32_t discarded = 0) {
    return {.ssrc = OWN, .sent = SentStats{}, .received = ReceivedStats{FAR, base, highest, packets, 0, discarded}};
}

std::vector<uint8_t> wholeReport() {
    RTCPBuilder builder;
    builder.AddReport({OWN, SenderInfo{1, 2, 3, 4, 5}, {{FAR, 25, -2, 0x10005, 6, 7, 8}}});
    builder.AddSDESPacket(OWN, {.canonicalName = "ab"});
    builder.AddByePacket(OWN, "Teardown");
    return {builder.packet().begin(), builder.packet().end()};
}

TEST(RtcpPackets, AreThoseOfTheStandard) {
    EXPECT_EQ(digitsOf(wholeReport()),
              "81C8000C 11111111 00000001 00000002 00000003 00000004 00000005 "
              "22222222 19FFFFFE 00010005 00000006 00000007 00000008 "
              "81CA0003 11111111 01026162 00000000 "
              "81CB0004 11111111 08546561 72646F77 6E000000");
}

TEST(RtcpPackets, NoBlockIsReadBeyondItsPacket) {
    std::vector<uint8_t> packet = wholeReport();
    packet[0] |= 31;
    const auto reports = readRtcpReports(packet);
    ASSERT_EQ(reports.value().at(0).blocks.size(), 1u);
    EXPECT_EQ(reports->at(0).blocks[0].cumulativeLost, -2);
    packet.resize(packet.size() - 4);
    EXPECT_FALSE(readRtcpReports(packet));
}

TEST(RtcpStack, CountsLossOverTheWrapOfTheSequenceNumber) {
    RTCPStack stack;
    EXPECT_EQ(stack.BuildReport(heard(65400, 65499, 100), START).report.blocks.at(0).fractionLost, 0);
    const RTCPStack::BuiltReport made = stack.BuildReport(heard(65400, 63, 190, 5), START);
    const ReportBlock& block = made.report.blocks.at(0);
    EXPECT_EQ(block.highestSequence, 0x1003Fu);
    EXPECT_EQ(block.cumulativeLost, 10);
    EXPECT_EQ(block.fractionLost, 25);
    EXPECT_EQ(made.fractionLostOrDiscarded, 38);
    EXPECT_EQ(made.packetsLost, 10);
    EXPECT_EQ(stack.BuildReport(heard(65400, 73, 198, 5), START).packetsLost, 12);
}

// The fraction in the phone's time stamps differs from the standard, which the far end uses for its delay.
TEST(RtcpStack, TheRoundTripIsTrueWhateverTheFarEndsDelay) {
    for (const auto held : {50ms, 990ms, 4321ms}) {
        RTCPStack phone, farEnd;
        farEnd.ProcessReports({phone.BuildReport(heard(0, 0, 1), START).report}, START + 40ms);
        const StreamStats there{.ssrc = FAR, .received = ReceivedStats{.ssrc = OWN, .packets = 1}};
        phone.ProcessReports({farEnd.BuildReport(there, START + 40ms + held).report}, START + 100ms + held + 500us);
        EXPECT_EQ(phone.roundTripTime(), 100) << held.count();
    }
}

TEST(MonitorPackets, RepeatWhatIsNewThreeTimesAndTheRestInEveryTenthReport) {
    MonitorPackets packets;
    MonitoredCall call{.stats = heard(0, 9, 10), .callServer = 0x0A000001, .farEnd = 0x0A000002, .farRtcpPort = 0x1001};
    std::vector<std::string> reports(1);
    for (int number = 1; number <= 11; number++) {
        if (number == 5)
            packets.setRoute({{.number = 1, .address = 0x0A0000FE, .times = {10, TracedHop::NO_ANSWER, 20}}});
        RTCPBuilder builder;
        packets.AddAppPackets(call, builder);
        reports.push_back(digitsOf(builder.packet()));
    }
    const auto numbersWith = [&](const std::string& digits) {
        std::string numbers;
        for (size_t number = 1; number < reports.size(); number++)
            numbers += reports[number].find(digits) == std::string::npos ? "" : std::to_string(number) + " ";
        return numbers;
    };
    EXPECT_EQ(numbersWith("83CC0008 11111111 2D564C2D 0000000A 00000000 00000000 0A000001 0A000002 10010000"), "1 11 ");
    EXPECT_EQ(numbersWith("22222222 DFB7D000"), "1 2 3 ");
    EXPECT_EQ(numbersWith("22222222 DFB70000"), "10 ");
    EXPECT_EQ(numbersWith("22222222 DFB00000"), "4 5 6 7 8 9 11 ");
    EXPECT_EQ(numbersWith("85CC0005 11111111 2D564C2D 22222222 80000000 0A000001"), "1 2 3 ");
    EXPECT_EQ(numbersWith("22222222 E0000000 0A000001 010A0000 FE000F00"), "5 6 7 ");
}

// Sends the phone's own packets back to it, with the same key.
struct LoopedContexts {
    explicit LoopedContexts(uint32_t sessionBits) {
        for (const auto direction : {StreamDirection::TRANSMIT, StreamDirection::RECEIVE}) {
            MediaCryptoParams media{.encryptAlgorithmId = 3, .key = {1, 2, 3}};
            CreateCryptoContexts(media, direction, farEnd.address, 4000, 4001, sessionBits);
        }
    }
    ~LoopedContexts() { releaseCryptoContexts(farEnd); }
    const FarEnd farEnd{ipv4_to_mapped_ipv6(0x0A000002), 4001};
};

TEST(Srtcp, TakesAGenuinePacketOnce) {
    for (const uint32_t sessionBits : {0u, uint32_t{SRTCP_UNENCRYPTED}}) {
        const LoopedContexts contexts(sessionBits);
        const auto sent = protectRtcp(contexts.farEnd, wholeReport()).value();
        EXPECT_EQ(textOf(sent).find("Teardown") != std::string::npos, sessionBits != 0);
        auto forged = sent;
        forged[10] ^= 1;
        EXPECT_FALSE(unprotectRtcp(contexts.farEnd, forged));
        EXPECT_FALSE(unprotectRtcp(contexts.farEnd, wholeReport()));
        EXPECT_EQ(unprotectRtcp(contexts.farEnd, sent), wholeReport());
        EXPECT_FALSE(unprotectRtcp(contexts.farEnd, sent));
        EXPECT_TRUE(unprotectRtcp(contexts.farEnd, protectRtcp(contexts.farEnd, wholeReport()).value()));
    }
}

TEST(Fuzz, RtcpDatagrams) {
    const LoopedContexts contexts(0);
    RTCPStack stack;
    fuzz({std::string(textOf(wholeReport())), std::string(textOf(*protectRtcp(contexts.farEnd, wholeReport())))}, 5000,
         [&](std::string_view input) {
             if (const auto plain = unprotectRtcp(contexts.farEnd, octetsOf(input))) {
                 EXPECT_EQ(*plain, wholeReport());
             }
             if (const auto reports = readRtcpReports(octetsOf(input)))
                 stack.ProcessReports(*reports, START);
             stack.BuildReport(heard(0, 0, 1), START);
         });
}

}  // namespace
