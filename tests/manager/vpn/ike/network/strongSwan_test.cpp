// The phone's IKE against strongSwan's.
#include <gmock/gmock.h>

#include "manager/vpn/ike/ike.h"
#include "tests/manager/vpn/ike/tunnelOwner.h"
#include "tests/support/phoneNetwork.h"
#include "tests/support/vpnGateway.h"

namespace {

using testing::HasSubstr;

constexpr uint32_t PHONE = 0x0A01010A;
constexpr uint32_t GATEWAY = 0x0A010101;

Octets octets(std::string_view text) {
    return {text.begin(), text.end()};
}

class StrongSwan : public PhoneNetwork {
protected:
    StrongSwan() {
        tunnel.gateway = GATEWAY;
        tunnel.identity.data = octets("VPNPHONE");
        tunnel.secret = octets("groupsecret");
        tunnel.mode = IkeMode::main;
        tunnel.phase1 = {{IkeCipher::aes, 16, IkeHash::sha1}};
        tunnel.phase2 = {{.keyOctets = 16}};
    }
    void SetUp() override {
        PhoneNetwork::SetUp();
        if (IsSkipped())
            return;
        onSwitch({"ip", "address", "add", "10.1.1.1/24", "dev", "sw0"});
        for (const Command& command : {Command{"ip", "link", "set", "lo", "up"},
                                       {"ip", "link", "set", "eth0", "up"},
                                       {"ip", "address", "add", "10.1.1.10/24", "dev", "eth0"}})
            ASSERT_EQ(runProgram(command), 0);
        gateway.emplace(root() / "gateway", [this](const Command& command) { return atSwitch(command); });
    }
    void TearDown() override {
        ike_stop();
        if (HasFailure() && gateway)
            std::cerr << gateway->log();
        gateway.reset();
        PhoneNetwork::TearDown();
    }

    Phase1Outcome connect() {
        EXPECT_TRUE(ike_start(IkePorts::from2070, PHONE, owner, owner));
        isakmp_start_xauth(tunnel);
        EXPECT_TRUE(soon(30, [&] { return !owner.told().outcomes.empty(); }));
        return owner.told().outcomes.empty() ? Phase1Outcome{} : owner.told().outcomes.back();
    }
    // The whole way, up to a pair of SAs for the address that the gateway lends.
    void expectTunnel() {
        ASSERT_EQ(connect().result, Phase1Result::done);
        start_dhcp_config_download();
        ASSERT_TRUE(soon(10, [&] { return !owner.told().configurations.empty(); }));
        const auto record = owner.told().configurations.back();
        ASSERT_TRUE(record);
        EXPECT_EQ(record->address & 0xFFFFFF00, 0x0A630000u);
        EXPECT_EQ(record->dnsServers, std::vector<uint32_t>{0xC0A83202});
        isakmp_acquire({{record->address, UINT32_MAX}, {}});
        ASSERT_TRUE(soon(10, [&] { return !owner.told().agreed.empty(); }));
        EXPECT_TRUE(owner.told().agreed.back().second);
        EXPECT_THAT(gateway->tunnels(), HasSubstr("INSTALLED"));
    }

    IkeTunnel tunnel;
    TunnelOwner owner;
    std::optional<VpnGateway> gateway;
};

TEST_F(StrongSwan, MainModeWithSecretAndXauth) {
    gateway->start({});
    expectTunnel();
}

}  // namespace
