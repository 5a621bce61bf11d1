#include <gmock/gmock.h>
#include <sys/socket.h>

#include <thread>

#include "manager/vpn/download/clientConfiguration.h"
#include "platform/network/tcpStream.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/fuzz.h"

namespace {

using Octets = std::vector<uint8_t>;

Octets message(uint8_t type, const Octets& body) {
    OctetWriter writer;
    return writer.u32(0x80434344).u24(0x010101).u8(type).u8(9).u16(11 + body.size()).append(body).take();
}

Octets member(uint8_t tag, const Octets& data, uint8_t kind) {
    OctetWriter value;
    value.u8(0).u8(kind).u8(3).u32(0x0A070001).u8(0).u16(data.size()).append(data).u8(1).u16(5).text("GROUP");
    return OctetWriter().u8(tag).u16(value.size()).append(value.view()).take();
}

Octets policy(uint8_t ah = 0, uint8_t cipher = 6) {
    OctetWriter value;
    value.zeros(4).text("616263").zeros(58).zeros(1).u8(4).u8(2);
    value.u8(6).u8(2).u16(0).u8(2).u24(0).u8(1).zeros(2).u16(8).u8(2).u16(0).u8(0).u8(1).u8(0).u8(3);
    value.u8(7).zeros(2).u8(1).u8(1).u8(5).u8(ah).u8(cipher).u8(3).u16(1).u8(3).u16(0).u8(0);
    value.append(member(10, {}, 1));
    value.append(member(9, {10, 0, 0, 0, 255, 0, 0, 0}, 4));
    value.append(member(9, {192, 168, 1, 1, 192, 168, 1, 4}, 7));
    OctetWriter whole;
    whole.u8(16).u16(value.size()).append(value.view());
    whole.u8(63).u16(4).u32(0x0232A8C0);
    whole.u8(71).u16(12).u32(0x0A630005).zeros(8);
    whole.u8(99).u16(1).u8(0);
    return whole.take();
}

TEST(Download, readsWhatTheGatewayDemands) {
    const auto read = readCcdPolicy(policy());
    ASSERT_TRUE(std::holds_alternative<DownloadedTunnel>(read)) << static_cast<int>(std::get<VpnError>(read));
    const auto& tunnel = std::get<DownloadedTunnel>(read);
    EXPECT_EQ(tunnel.ike.gateway, 0x0A070001);
    EXPECT_EQ(tunnel.ike.secret, (Octets{'a', 'b', 'c'}));
    EXPECT_EQ(tunnel.ike.phase1.size(), 2);
    EXPECT_EQ(tunnel.ike.lifetime, std::chrono::minutes(8));
    ASSERT_EQ(tunnel.ike.phase2.size(), 1);
    EXPECT_TRUE(tunnel.ike.phase2[0].compression);
    EXPECT_EQ(tunnel.ike.phase2[0].group, 5);
    EXPECT_EQ(tunnel.ike.identity.data, (Octets{'G', 'R', 'O', 'U', 'P'}));
    EXPECT_THAT(tunnel.networks,
                testing::ElementsAre(Ipv4Network{0x0A000000, 0xFF000000}, Ipv4Network{0xC0A80101, 0xFFFFFFFF},
                                     Ipv4Network{0xC0A80102, 0xFFFFFFFE}, Ipv4Network{0xC0A80104, 0xFFFFFFFF}));
    EXPECT_EQ(tunnel.address, 0x0A630005);
    EXPECT_THAT(tunnel.nameServers, testing::ElementsAre(0xC0A83202));
}

TEST(Download, offersAhWhereTheGatewayDemandsIt) {
    for (const uint8_t cipher : {6, 0}) {
        const auto read = readCcdPolicy(policy(1, cipher));
        ASSERT_TRUE(std::holds_alternative<DownloadedTunnel>(read));
        const Phase2Proposal& proposal = std::get<DownloadedTunnel>(read).ike.phase2.at(0);
        EXPECT_TRUE(proposal.ah);
        EXPECT_EQ(proposal.cipher.has_value(), cipher != 0);
    }
    EXPECT_EQ(std::get<VpnError>(readCcdPolicy(policy(0, 0))), VpnError::badPhase2Policy);
}

TEST(Download, saysWhatIsWrongWithAPolicy) {
    Octets cut = policy();
    cut.resize(100);
    EXPECT_EQ(std::get<VpnError>(readCcdPolicy(cut)), VpnError::malformedDownload);
    EXPECT_EQ(std::get<VpnError>(readCcdPolicy({})), VpnError::noConfiguration);
}

// The test stands in for the gateway, which sends the first message.
class Conversation {
public:
    Conversation() {
        int sockets[2];
        socketpair(AF_UNIX, SOCK_STREAM, 0, sockets);
        m_gateway = Descriptor(sockets[0]);
        m_phone.emplace(Descriptor(sockets[1]));
    }
    std::variant<DownloadedTunnel, VpnError> run(const Octets& sent, const std::optional<std::string>& password) {
        send(m_gateway.get(), sent.data(), sent.size(), 0);
        shutdown(m_gateway.get(), SHUT_WR);
        return DoCCD(*m_phone, {.user = "anna", .password = "old"}, [&] { return password; });
    }
    std::string heard() {
        std::string text(4096, '\0');
        text.resize(std::max<ssize_t>(recv(m_gateway.get(), text.data(), text.size(), MSG_DONTWAIT), 0));
        return text;
    }

private:
    Descriptor m_gateway;
    std::optional<TcpStream> m_phone;
};

Octets joined(std::initializer_list<Octets> messages) {
    Octets all;
    for (const Octets& one : messages)
        all.insert(all.end(), one.begin(), one.end());
    return all;
}
const Octets PASSWORD_REQUEST{0x81, 5, 0, 11, 0, 0, 0, 0, 0, 0, 0};

TEST(Download, logsInWhenItIsAsked) {
    Conversation conversation;
    const auto result = conversation.run(joined({PASSWORD_REQUEST, message(6, policy()), message(8, {})}), "sesam");
    EXPECT_TRUE(std::holds_alternative<DownloadedTunnel>(result));
    EXPECT_THAT(conversation.heard(), testing::AllOf(testing::HasSubstr("anna"), testing::HasSubstr("sesam")));
}

TEST(Download, takesTheScriptInAMessageToTheUser) {
    const std::string text = "Welcome<SCRIPT_START>SET LANG0STAT 1<SCRIPT_END>";
    OctetWriter body;
    body.u8(64).u16(text.size()).text(text);
    OctetWriter notice;
    notice.u8(1).u8(5).u16(5 + 11 + body.size()).u8(0).append(message(6, body.take()));
    const auto result = Conversation().run(joined({notice.take(), message(6, policy()), message(8, {})}), {});
    ASSERT_TRUE(std::holds_alternative<DownloadedTunnel>(result));
    EXPECT_EQ(std::get<DownloadedTunnel>(result).script, "SET LANG0STAT 1");
}

TEST(Download, endsWithTheGatewaysReason) {
    const auto errorAfter = [](const Octets& sent, const std::optional<std::string>& password = {}) {
        return std::get<VpnError>(Conversation().run(sent, password));
    };
    EXPECT_EQ(errorAfter(message(4, {1, 0, 1, 2})), VpnError::wrongUser);
    EXPECT_EQ(errorAfter(PASSWORD_REQUEST), VpnError::noPasswordGiven);
    EXPECT_EQ(errorAfter({1, 2, 3}), VpnError::downloadInterrupted);
    EXPECT_EQ(errorAfter(Octets(11, 'x')), VpnError::malformedDownload);
    EXPECT_EQ(errorAfter(message(7, {})), VpnError::unexpectedList);
}

TEST(Fuzz, TunnelConfigurations) {
    const Octets whole = message(6, policy()), notice = joined({{1, 5, 0, 80, 0}, message(6, {64, 0, 2, 'h', 'i'})});
    fuzz({{whole.begin(), whole.end()}, {notice.begin(), notice.end()}}, 20000, [](std::string_view text) {
        const OctetView octets(reinterpret_cast<const uint8_t*>(text.data()), text.size());
        ccdLength(octets.first(std::min(octets.size(), CCD_HEADER)));
        if (const auto read = readCcdMessage(octets))
            readCcdPolicy(read->policy);
    });
}

}  // namespace
