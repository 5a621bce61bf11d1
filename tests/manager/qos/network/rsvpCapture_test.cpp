#include <gtest/gtest.h>

#include <fstream>

#include "manager/qos/offered/rsvpPktInterface.h"
#include "platform/files/phonePath.h"
#include "platform/network/datagram.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/ownNamespaces.h"
#include "tests/support/temporaryRoot.h"

namespace {

// Sends every message through the raw socket, receives it with its IP header, and lets tshark decode it.
TEST(RsvpCapture, IsReadWithoutARemark) {
    if (rerunInOwnNamespaces())
        return;
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    ASSERT_EQ(runProgram({"ip", "link", "set", "lo", "up"}), 0);
    constexpr uint32_t LOOPBACK = 0x7F000001, RAW_IP = 101;
    const TrafficSpec g729 = trafficOfFormat(1014);
    const RsvpRecord record{.session = {LOOPBACK, 4000},
                            .refreshMilliseconds = 30000,
                            .style = 10,
                            .traffic = g729,
                            .flow = g729,
                            .guaranteed = true};
    RsvpPktInterface wire;
    OctetWriter capture;
    capture.u32(0xA1B2C3D4).u16(2).u16(4).zeros(8).u32(UINT16_MAX).u32(RAW_IP);
    for (const auto type : {RsvpType::Path, RsvpType::Resv, RsvpType::PathErr, RsvpType::PathTear, RsvpType::ResvTear,
                            RsvpType::ResvConf}) {
        wire.send(type, composeRsvp(type, record), LOOPBACK);
        std::array<uint8_t, 1500> buffer;
        const OctetView packet = receiveDatagram(wire.descriptor(), buffer, Deadline::in(10s)).value().octets;
        EXPECT_EQ(ParsePacket(packet).value().type, type);
        capture.zeros(8).u32(packet.size()).u32(packet.size()).append(packet);
    }
    const std::string file = root.path() / "rsvp.pcap";
    std::ofstream(file) << textOf(capture.view());

    std::string fields, whole;
    runProgram(
        {"tshark", "-r", file, "-Tfields", "-ersvp.msg", "-eip.opt.ra", "-ersvp.session.port",
         "-ersvp.tspec.token_bucket_rate", "-ersvp.flowspec.peak_data_rate", "-ersvp.refresh_interval", "-e_ws.expert"},
        fields);
    EXPECT_EQ(fields,
              "1\t0\t4000\t4400\t\t30000\t\n"
              "2\t\t4000\t\t6600\t30000\t\n"
              "3\t\t4000\t4400\t\t\t\n"
              "5\t0\t4000\t4400\t\t\t\n"
              "6\t\t4000\t\t6600\t\t\n"
              "7\t0\t4000\t\t6600\t\t\n");
    runProgram({"tshark", "-r", file, "-V"}, whole);
    EXPECT_EQ(whole.find("incorrect"), std::string::npos);
}

}  // namespace
