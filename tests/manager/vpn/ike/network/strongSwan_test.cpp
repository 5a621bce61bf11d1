// Tests the phone's IKE with strongSwan.
#include <gmock/gmock.h>

#include <sstream>

#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/digcert/encoding.h"
#include "manager/vpn/ike/engine/isakmpSa.h"
#include "tests/manager/vpn/ike/tunnelListener.h"
#include "tests/support/phoneNetwork.h"
#include "tests/support/testAuthority.h"
#include "tests/support/vpnGateway.h"

namespace {

using testing::HasSubstr;
using testing::StartsWith;

constexpr uint32_t PHONE = 0x0A01010A;
constexpr uint32_t GATEWAY = 0x0A010101;
constexpr char CERTIFICATE[] = "auth = pubkey\n certs = gw.pem";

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
        tunnel.phase2 = {{.keyBytes = 16}};
    }
    void SetUp() override {
        PhoneNetwork::SetUp();
        if (IsSkipped())
            return;
        runAtSwitch({"ip", "address", "add", "10.1.1.1/24", "dev", "sw0"});
        for (const Command& command : {Command{"ip", "link", "set", "lo", "up"},
                                       {"ip", "link", "set", "eth0", "up"},
                                       {"ip", "address", "add", "10.1.1.10/24", "dev", "eth0"}})
            ASSERT_EQ(runProgram(command), 0);
        gateway.emplace(root() / "gateway", [this](const Command& command) { return commandAtSwitch(command); });
    }
    void TearDown() override {
        ike_stop();
        if (HasFailure() && gateway)
            std::cerr << gateway->log();
        gateway.reset();
        PhoneNetwork::TearDown();
    }

    Phase1Outcome connect() {
        EXPECT_TRUE(ike_start(IkePorts::from2070, PHONE, listener, listener));
        isakmp_start_xauth(tunnel, options);
        EXPECT_TRUE(soon([&] { return !listener.told().outcomes.empty(); }));
        return listener.told().outcomes.empty() ? Phase1Outcome{} : listener.told().outcomes.back();
    }
    // Runs all steps up to a pair of SAs for the address that the gateway assigns.
    void expectTunnel() {
        ASSERT_EQ(connect().result, Phase1Result::done);
        start_dhcp_config_download();
        ASSERT_TRUE(soon([&] { return !listener.told().configurations.empty(); }));
        const auto record = listener.told().configurations.back();
        ASSERT_TRUE(record);
        EXPECT_EQ(record->address & 0xFFFFFF00, 0x0A630000u);
        EXPECT_EQ(record->dnsServers, std::vector<uint32_t>{0xC0A83202});
        isakmp_acquire({{record->address, UINT32_MAX}, {}});
        ASSERT_TRUE(soon([&] { return !listener.told().agreed.empty(); }));
        EXPECT_TRUE(listener.told().agreed.back().second);
        EXPECT_THAT(gateway->tunnels(), HasSubstr("INSTALLED"));
    }

    void endTunnel() {
        isakmp_delete_sas(NotifyGateway::yes);
        ike_stop();
        listener.reset();
        EXPECT_TRUE(soon([&] { return gateway->tunnels().empty(); }));
    }

    // The phone and the gateway trust this authority.
    static const Identity& site() {
        static const Identity& authority =
            *new Identity(newAuthority({.subject = "/CN=Site", .key = generateRSAKey()}));
        return authority;
    }
    void giveCertificate(CertificateDetails details, const Identity* issuer = &site()) {
        details.key = site().key;  // any key will do
        const Identity box = issue(details, issuer);
        std::filesystem::create_directories(phonePath("/VelorDir/customerdata/certs"));
        store_trustcerts(TrustList::authorities, {site().certificate}, {"site.pem"});
        gateway->keep("x509ca/site.pem", dc_x509_to_pem({site().certificate}));
        gateway->keep("x509/gw.pem", dc_x509_to_pem({box.certificate}));
        gateway->keep("private/gw.pem", dc_pkey_to_pem(box.key));
    }

    IkeTunnel tunnel;
    Phase1Options options;
    TunnelListener listener;
    std::optional<VpnGateway> gateway;
};

TEST_F(StrongSwan, AgreesOnEachMethod) {
    struct Case {
        const char* proposals;
        Phase1Proposal offer;
        uint16_t group;
        const char* espProposals;
        Phase2Proposal esp;
    };
    gateway->start({});
    for (const Case& method : {
             Case{"des-md5-modp768",
                  {IkeCipher::des, 0, IkeHash::md5},
                  1,
                  "des-md5",
                  {EspCipher::des, 0, IpsecHash::md5}},
             Case{"3des-sha1-modp1024", {IkeCipher::tripleDes}, 2, "3des-sha1", {EspCipher::tripleDes}},
             Case{"3des-md5-modp1024", {IkeCipher::tripleDes, 0, IkeHash::md5}, 2, "null-sha1", {EspCipher::null}},
             Case{"aes128-md5-modp1536",
                  {IkeCipher::aes, 16, IkeHash::md5},
                  5,
                  "aes128-md5-modp1536",
                  {.keyBytes = 16, .hash = IpsecHash::md5, .group = 5}},
             Case{"aes192-sha1-modp2048",
                  {IkeCipher::aes, 24},
                  14,
                  "aes192-sha1-modp2048",
                  {.keyBytes = 24, .group = 14}},
             Case{"aes256-sha1-modp3072",
                  {IkeCipher::aes, 32},
                  15,
                  "aes256-sha1-modp1024",
                  {.keyBytes = 32, .group = 2}},
         }) {
        SCOPED_TRACE(method.proposals);
        gateway->load({{"IKE_PROPOSALS", method.proposals}, {"ESP_PROPOSALS", method.espProposals}});
        tunnel.phase1 = {method.offer};
        tunnel.group = method.group;
        tunnel.phase2 = {method.esp};
        expectTunnel();
        endTunnel();
    }
}

TEST_F(StrongSwan, ProvesItselfInEachWay) {
    const Identity phone = issue(
        {.subject = "/CN=phone", .extensions = {{NID_subject_alt_name, "email:VPNPHONE"}}, .key = generateRSAKey()},
        &site());
    setMyCertInMemory(MyCertEntry{phone.key, phone.certificate});
    giveCertificate({.extensions = {{NID_subject_alt_name, "IP:10.1.1.1"}}});
    gateway->start({});

    const std::string userAlone = "auth = xauth", asksUser = "remote-x { auth = xauth\n }";
    struct Case {
        IkeAuthentication authentication;
        std::string local, remote, xauth;
    };
    for (const IkeMode mode : {IkeMode::main, IkeMode::aggressive})
        for (const Case& way : {
                 Case{IkeAuthentication::sharedSecret, "auth = psk", "auth = psk", ""},
                 Case{IkeAuthentication::sharedSecretAndXauth, "auth = psk", "auth = psk", asksUser},
                 Case{IkeAuthentication::rsaSignatures, CERTIFICATE, "auth = pubkey", ""},
                 Case{IkeAuthentication::rsaSignaturesAndXauth, CERTIFICATE, "auth = pubkey", asksUser},
                 Case{IkeAuthentication::hybrid, CERTIFICATE, userAlone, ""},
             }) {
            SCOPED_TRACE(std::to_string(static_cast<int>(way.authentication)) + " in mode " +
                         std::to_string(static_cast<int>(mode)));
            const bool isAggressive = mode == IkeMode::aggressive;
            gateway->load(
                {{"CONNECTION", std::string("send_cert = always\n") + (isAggressive ? "aggressive = yes" : "")},
                 {"GATEWAY_PROOF", way.local},
                 {"PHONE_PROOF", way.remote},
                 {"USER_PROOF", way.xauth}});
            tunnel.mode = mode;
            tunnel.authentication = way.authentication;
            expectTunnel();
            endTunnel();
        }
    setMyCertInMemory(std::nullopt);
}

// Returns the encryption key of the last phase 1 in hexadecimal. An AES key of 128 bits takes one line of the log.
std::string encryptionKey(const std::string& log) {
    std::istringstream lines(log.substr(log.rfind("encryption key Ka")));
    std::string line;
    std::getline(lines, line);
    std::getline(lines, line);
    std::string key = line.substr(line.find(": ") + 2, 47);
    std::erase(key, ' ');
    return key;
}

TEST_F(StrongSwan, IsReadWithoutARemark) {
    const std::string capture = root() / "ike.pcap";
    // Exchange type, payload types, and tshark's expert information.
    const std::string transaction = "6\t8,14\t\t\n", quickMode = "32\t8,1,2,3,10,5,5,11\t\t\n32\t8,1,2,3,10,5,5\t\t\n";
    std::string under = quickMode;
    for (int message = 0; message < 6; message++)
        under = transaction + under;
    for (const auto& [mode, setting, phase1] : {
             std::tuple{IkeMode::main, "",
                        "2\t1,2,3,13,13,13,13,13,13\t\t\n2\t1,2,3,13,13,13\t\t\n"
                        "2\t4,10,20,20\t\t\n2\t4,10,20,20\t\t\n2\t5,8\t\t\n2\t5,8\t\t\n"},
             std::tuple{
                 IkeMode::aggressive, "aggressive = yes",
                 "4\t1,2,3,4,10,5,13,13,13,13,13,13\t\t\n4\t1,2,3,4,10,5,13,13,13,20,20,8\t\t\n4\t20,20,8\t\t\n"},
         }) {
        std::filesystem::remove(capture);
        ChildProgram dumpcap(commandAtSwitch({"dumpcap", "-q", "-i", "sw0", "-w", capture}));
        ASSERT_TRUE(soon([&] { return std::filesystem::exists(capture); }));
        gateway->start({{"CONNECTION", setting}});
        tunnel.mode = mode;
        expectTunnel();
        endTunnel();
        std::string cookies, messages;
        EXPECT_TRUE(soon([&] {  // dumpcap writes only from time to time
            runProgram({"tshark", "-r", capture, "-Yisakmp", "-Tfields", "-eisakmp.ispi"}, cookies);
            return std::ranges::count(cookies, '\n') >= std::ranges::count(phase1 + under, '\n');
        }));
        dumpcap.terminate();
        gateway->stop();

        const std::string key = cookies.substr(0, 16) + "," + encryptionKey(gateway->log());
        runProgram({"tshark", "-r", capture, "-o", "uat:ikev1_decryption_table:" + key, "-Yisakmp", "-Tfields",
                    "-eisakmp.exchangetype", "-eisakmp.typepayload", "-e_ws.expert", "-e_ws.malformed"},
                   messages);
        EXPECT_THAT(messages, StartsWith(phase1 + under));
    }
}

TEST_F(StrongSwan, AnswersTheGateway) {
    gateway->start({});
    expectTunnel();
    gateway->control({"--rekey", "--child", "all"});
    EXPECT_TRUE(soon([&] { return listener.told().pairs.size() == 2; }));
    gateway->control({"--rekey", "--ike", "phone"});
    EXPECT_TRUE(soon([&] { return listener.told().questions.size() == 2; }));
    gateway->control({"--terminate", "--child", "all"});
    EXPECT_TRUE(soon([&] { return listener.told().ended.size() == 2; }));
}

TEST_F(StrongSwan, LendsTheSameAddressUnderTheNextPhase1) {
    gateway->start({});
    tunnel.lifetime = std::chrono::seconds(5);
    tunnel.requestsAddress = true;
    expectTunnel();
    listener.wanted = {listener.told().pairs[0].selector};
    ASSERT_TRUE(soon([&] { return listener.told().pairs.size() == 2; }));
    EXPECT_EQ(listener.told().configurations.back()->address, listener.wanted[0].local.address);
    EXPECT_THAT(gateway->tunnels(), HasSubstr("#2, reqid 1, INSTALLED"));
}

TEST_F(StrongSwan, HearsOfItsRestart) {
    const GatewaySettings settings{
        {"ADDRESSES", ""}, {"CONNECTION", "remote_addrs = 10.1.1.10"}, {"TRAFFIC", "remote_ts = 10.99.0.5/32"}};
    gateway->start(settings);
    ASSERT_EQ(connect().result, Phase1Result::done);
    isakmp_acquire({{0x0A630005, UINT32_MAX}, {}});
    EXPECT_TRUE(soon([&] { return listener.told().pairs.size() == 1; }));
    gateway->kill();
    gateway->start(settings);
    gateway->control({"--initiate", "--child", "all", "--timeout", "10"});
    ASSERT_TRUE(soon([&] { return listener.told().pairs.size() == 2; }));  // the last message may still be on its way
    const auto pairs = listener.told().pairs;
    EXPECT_FALSE(pairs[1].isStandby) << "the gateway has begun, and uses it at once";
    EXPECT_EQ(pairs[1].selector, pairs[0].selector);
}

TEST_F(StrongSwan, RefusesAndIsRefused) {
    gateway->start({{"CONNECTION", "aggressive = yes"}});
    tunnel.mode = IkeMode::aggressive;
    listener.password = "open";
    EXPECT_EQ(connect().result, Phase1Result::passwordRefused);
    listener.reset();
    tunnel.secret = octets("guess");
    EXPECT_EQ(connect().result, Phase1Result::secretRefused);
    EXPECT_FALSE(ike_get_p1_sa_info());
}

TEST_F(StrongSwan, DoubtsTheCertificate) {
    tunnel.authentication = IkeAuthentication::hybrid;
    tunnel.certificateRules = {.mustNameAddress = true, .mustBeInDate = true, .today = std::time(nullptr)};
    const std::map<int, std::string> itsAddress{{NID_subject_alt_name, "IP:10.1.1.1"}};
    const Identity stranger = newAuthority({.subject = "/CN=Stranger", .key = generateRSAKey()});
    struct Case {
        CertificateDetails certificate;
        const Identity* issuer;
        Phase1Result result;
    };
    for (const Case& doubt : {
             Case{{.extensions = itsAddress}, &site(), Phase1Result::done},
             Case{{.extensions = itsAddress}, &stranger, Phase1Result::unknownIssuer},
             Case{{.extensions = itsAddress, .fromDay = -9, .untilDay = -2}, &site(), Phase1Result::certificateExpired},
             Case{{.extensions = {{NID_subject_alt_name, "IP:10.1.1.2"}}}, &site(), Phase1Result::wrongCertificateName},
         }) {
        giveCertificate(doubt.certificate, doubt.issuer);
        gateway->start({{"CONNECTION", "send_cert = always"},
                        {"GATEWAY_PROOF", CERTIFICATE},
                        {"PHONE_PROOF", "auth = xauth"},
                        {"USER_PROOF", ""}});
        const Phase1Outcome outcome = connect();
        EXPECT_EQ(outcome.result, doubt.result);
        EXPECT_EQ(outcome.gatewayChain.size(), doubt.result == Phase1Result::done ? 2u : 1u);
        listener.reset();
        gateway->stop();
    }
}

TEST_F(StrongSwan, GoesByTcp) {
    runAtSwitch({"ip", "link", "set", "lo", "up"});
    gateway->start({});
    const ChildProgram relay(commandAtSwitch({"socat", "TCP-LISTEN:500,fork,reuseaddr", "UDP:10.1.1.1:500"}));
    ASSERT_TRUE(soon([&] { return outputAtSwitch({"ss", "-ltn"}).find(":500 ") != std::string::npos; }));
    options.overTcp = true;
    expectTunnel();
}

// The gateway sees another address and other ports. Without its responses, the phone does not know whether the NAT
// mapping still exists.
TEST_F(StrongSwan, FindsTheNatBeforeThePhone) {
    const std::string rules =
        "add table ip t; add chain ip t c { type nat hook postrouting priority 100; };"
        "add rule ip t c ip saddr 10.1.1.10 ip protocol udp snat to 10.1.1.20:3000-3999";
    ASSERT_EQ(runProgram({"ip", "address", "add", "10.1.1.20/24", "dev", "eth0"}), 0);
    ASSERT_EQ(runProgram({"nft", rules}), 0);
    gateway->start({});
    expectTunnel();
    EXPECT_THAT(gateway->tunnels(), HasSubstr("10.1.1.20[3"));
    const IpsecSaPair pair = listener.told().pairs.at(0);
    EXPECT_EQ(pair.encapsulation, IpsecEncapsulation::udp);
    EXPECT_EQ(std::pair(pair.localPort, pair.remotePort), std::pair(NAT_PORT, NAT_PORT));
}

}  // namespace
