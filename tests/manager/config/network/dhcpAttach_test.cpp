// The phone's address from real servers: DHCP, name service and router announcements of dnsmasq.
#include "manager/config/network/dhcpAttach.h"

#include <sys/socket.h>

#include <atomic>

#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "core/net/phoneAddresses.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/CDataMgr.h"
#include "platform/network/interface.h"
#include "platform/network/nameResolver.h"
#include "platform/network/routes.h"
#include "platform/taskLib.h"
#include "tests/support/phoneNetwork.h"

namespace {

class DhcpAttachTest : public PhoneNetwork {
protected:
    // A server for the network 10.N.0.0/24, which knows the host "files.office.example".
    void startServer(int network) {
        const std::string prefix = "10." + std::to_string(network) + ".0.";
        onSwitch({"ip", "address", "flush", "dev", "sw0"});
        onSwitch({"ip", "address", "add", prefix + "1/24", "dev", "sw0"});
        onSwitch({"ip", "address", "add", "2001:db8:5::1/64", "dev", "sw0", "nodad"});
        m_server = ChildProgram(atSwitch(
            {"dnsmasq", "--keep-in-foreground", "--conf-file=/dev/null", "--pid-file=", "--user=root", "--no-resolv",
             "--no-hosts", "--interface=sw0", "--bind-interfaces", "--dhcp-authoritative", "--no-ping",
             "--dhcp-leasefile=" + leaseFile(), "--dhcp-range=" + prefix + "10," + prefix + "20,255.255.255.0,10m",
             "--dhcp-range=2001:db8:5::,ra-only", "--enable-ra", "--domain=office.example",
             "--host-record=files.office.example,10.9.9.9", "--dhcp-option=242,MCIPADD=10.1.1.1,HTTPSRVR=10.1.1.2",
             "--dhcp-option=43,L2QVLAN=7"}));
    }
    void stopServer() { m_server.end(); }

    std::string leaseFile() const { return root() / "leases"; }
    static bool hasAddress(const std::string& text) {
        for (const InterfaceAddress& own : interfaceAddresses("eth0"))
            if (own.family == AF_INET && own.address == ipv4Bytes(text))
                return true;
        return false;
    }
    static std::array<uint8_t, 16> ipv4Bytes(const std::string& text) {
        const uint32_t address = *parseIPv4(text);
        return {uint8_t(address >> 24), uint8_t(address >> 16), uint8_t(address >> 8), uint8_t(address)};
    }

    void acquire() {
        ASSERT_TRUE(m_attach.acquire([this](NetEvent event) { (event == NetEvent::Lost ? m_lost : m_leased)++; }));
    }

    std::atomic<int> m_leased{0}, m_lost{0};
    DhcpAttach m_attach;

private:
    ChildProgram m_server;
};

TEST_F(DhcpAttachTest, getsAddressOptionsAndNameServersAndGivesTheAddressBack) {
    stackConfiguredTo = IP_MODE_DUAL;
    startServer(5);
    acquire();
    ASSERT_TRUE(soon(15, [&] { return m_attach.lease().has_value(); }));
    const NetLease lease = *m_attach.lease();
    EXPECT_EQ(lease.address & 0xffffff00, 0x0a050000u);
    EXPECT_EQ(lease.netmask, 0xffffff00u);
    EXPECT_EQ(lease.routers, std::vector<std::string>{"10.5.0.1"});
    EXPECT_EQ(lease.domain, "office.example");
    EXPECT_EQ(lease.siteOption, "MCIPADD=10.1.1.1,HTTPSRVR=10.1.1.2");
    EXPECT_EQ(lease.vendorOption, "L2QVLAN=7");
    uint32_t server = 0;
    EXPECT_EQ(dhcpGetLeaseAddress(server), 0);
    EXPECT_EQ(server, 0x0a050001u);

    EXPECT_TRUE(hasAddress(ipv4Text(lease.address)));
    EXPECT_EQ(defaultRouters("eth0"), std::vector<uint32_t>{0x0a050001});
    EXPECT_EQ(resolveName("files", AF_INET, 5 * sysClkRateGet(), {lease.nameServers, lease.domain}),
              std::vector<std::string>{"10.9.9.9"});

    std::string ipv6;
    EXPECT_TRUE(soon(15, [&] { return getGlobalIPv6Text(ipv6) == 0; }));
    EXPECT_TRUE(ipv6.starts_with("2001:db8:5:")) << ipv6;
    EXPECT_TRUE(soon(5, [&] { return m_leased == 2; })) << "the IPv6 address is no news";

    EXPECT_GT(std::filesystem::file_size(leaseFile()), 0u);
    m_attach.release();
    EXPECT_FALSE(m_attach.lease());
    EXPECT_FALSE(hasAddress(ipv4Text(lease.address)));
    EXPECT_TRUE(soon(5, [&] { return answerOf({"cat", leaseFile()}).find("10.5.0.") == std::string::npos; }));
}

TEST_F(DhcpAttachTest, asksAgainAfterTheCableWasPlugged) {
    startServer(5);
    acquire();
    ASSERT_TRUE(soon(15, [&] { return m_attach.lease().has_value(); }));

    onSwitch({"ip", "link", "set", "sw0", "down"});
    std::this_thread::sleep_for(std::chrono::seconds(2));
    EXPECT_TRUE(m_attach.lease()) << "the same cable may come back";
    stopServer();
    onSwitch({"ip", "link", "set", "sw0", "up"});
    startServer(6);
    EXPECT_TRUE(soon(30, [&] { return m_attach.lease() && m_attach.lease()->routers.front() == "10.6.0.1"; }));
    EXPECT_EQ(m_lost, 1);
    EXPECT_EQ(m_leased, 2);
}

// The switch names a VLAN while the phone starts. Where the kernel knows no VLANs it stays out at once.
TEST_F(DhcpAttachTest, leavesTheVlanOfTheSwitchWhenNobodyAnswersThere) {
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_ushort(eDATA_VLANTEST, 2, SET_BY_APP);
    startServer(5);
    acquire();
    ASSERT_TRUE(soon(15, [&] { return m_leased == 1; }));
    settings.setValue_ushort(eDATA_L2QVLAN, 7, SET_BY_APP);
    lldpVlanFlags.voiceVlan = true;
    ASSERT_TRUE(soon(5, [&] { return m_lost == 1; }));
    EXPECT_TRUE(soon(20, [&] { return m_leased == 2; }));
    EXPECT_EQ(networkInterfaceName(), "eth0");
    EXPECT_EQ(settings.getValue_ushort(eDATA_L2QSTAT), 0);
}

TEST_F(DhcpAttachTest, goesOnAskingWithoutAServerOrAClientProgram) {
    acquire();
    std::this_thread::sleep_for(std::chrono::seconds(2));
    EXPECT_FALSE(m_attach.lease());
    m_attach.release();

    const std::string path = std::getenv("PATH");
    setenv("PATH", "/nowhere", 1);
    acquire();
    std::this_thread::sleep_for(std::chrono::seconds(1));
    EXPECT_FALSE(m_attach.lease());
    m_attach.release();
    setenv("PATH", path.c_str(), 1);
    EXPECT_EQ(m_leased + m_lost, 0);
}

}  // namespace
