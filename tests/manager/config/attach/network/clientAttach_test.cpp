// Tests what other parts of the phone query about its address, with dnsmasq as the server. What the user sees is tested
// with whole phones in tests/phone/network/.
#include <sys/socket.h>

#include "core/locks/bootSemaphores.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/craft.h"
#include "core/net/ipMode.h"
#include "core/net/ipv6Address.h"
#include "manager/config/attach/leaseSettings.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/dhcp/resolverConfig.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/data/settingBindings.h"
#include "platform/network/interface.h"
#include "platform/network/routes.h"
#include "platform/offered/arpTable.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/phoneNetwork.h"

namespace {

constexpr int TIMEOUT = 40;  // seconds

class ClientAttachTest : public PhoneNetwork {
protected:
    void SetUp() override {
        PhoneNetwork::SetUp();
        settings().reset(CDataMgr::RESET_EVERYTHING);
        stackConfiguredTo = IP_MODE_IPV4;
    }
    void TearDown() override {
        if (!IsSkipped())
            releaseNetwork();
        m_server.terminate();
        PhoneNetwork::TearDown();
    }

    // Starts a server for the network 10.5.0.0/24, which resolves the host "files.office.example".
    void startServer(const Command& options) {
        runAtSwitch({"ip", "address", "replace", "10.5.0.1/24", "dev", "sw0"});
        runAtSwitch({"ip", "address", "replace", "2001:db8:5::1/64", "dev", "sw0", "nodad"});
        Command command{"dnsmasq",
                        "--keep-in-foreground",
                        "--conf-file=/dev/null",
                        "--pid-file=",
                        "--user=root",
                        "--no-resolv",
                        "--no-hosts",
                        "--interface=sw0",
                        "--bind-interfaces",
                        "--dhcp-authoritative",
                        "--no-ping",
                        "--dhcp-leasefile=" + leaseFile(),
                        "--domain=office.example",
                        "--dhcp-range=10.5.0.10,10.5.0.200,255.255.255.0,10m",
                        "--host-record=files.office.example,10.9.9.9"};
        command.insert(command.end(), options.begin(), options.end());
        m_server.terminate();
        m_server = ChildProgram(commandAtSwitch(command));
    }

    void attach() {
        ASSERT_TRUE(attachToNetwork());
        ASSERT_TRUE(soon(isAttached));
    }

    bool serverHasLent(const std::string& address) {
        return outputAtSwitch({"cat", leaseFile()}).find(address) != std::string::npos;
    }
    static CDataMgr& settings() { return *CDataMgr::getInstance(); }
    static std::string servers(DATA_TAG tag) { return settings().getValue_serverList(tag)->getDisplayText(); }

private:
    std::string leaseFile() const { return root() / "leases"; }
    ChildProgram m_server;
};

TEST_F(ClientAttachTest, tellsWhatTheLeaseSaysAndGivesItBack) {
    makeBootSemaphores();
    startServer({"--dhcp-option=242,MCIPADD=10.1.1.1", "--dhcp-option=option:T1,200"});
    attach();
    EXPECT_EQ(semTake(bootSemaphores.dhcpLeaseSem, NO_WAIT), 0);
    uint32_t server = 0;
    EXPECT_EQ(dhcpGetLeaseAddress(server), 0);
    EXPECT_EQ(server, 0x0a050001u);
    EXPECT_EQ(dhcpLeaseAddressValue(), setting<eDATA_IPADD>());
    EXPECT_EQ(dhcpGetSiteOption(), "MCIPADD=10.1.1.1");
    EXPECT_EQ(dhcpLeaseTime(), 600u);
    EXPECT_EQ(dhcpRenewTime(), 200u);
    EXPECT_EQ(dhcpRebindTime(), 525u);
    EXPECT_NEAR(dhcpRenewRemaining(), 200, TIMEOUT);
    EXPECT_EQ(setting<eDATA_GIPADD>().getInUse(), 0x0a050001u);
    EXPECT_TRUE(dnsHasNameServer());
    EXPECT_EQ(resolveName("files", AF_INET, TIMEOUT * 1s, nameServersInUse()), std::vector<std::string>{"10.9.9.9"});

    const std::string address = ipv4Text(dhcpLeaseAddressValue());
    EXPECT_TRUE(soon([&] { return serverHasLent(address); }));
    dhcpReleaseReset();
    EXPECT_FALSE(dhcpHasLease());
    EXPECT_EQ(dhcpLeaseRemaining(), 0u);
    EXPECT_EQ(setting<eDATA_IPADD>(), 0u);
    EXPECT_TRUE(interfaceAddresses("eth0").empty());
    EXPECT_TRUE(soon([&] { return !serverHasLent(address); }));
}

TEST_F(ClientAttachTest, asksForTheAddressThatItHasKept) {
    setSettingFromText(eDATA_NVIPADDDHCP, "10.5.0.123");
    startServer({"--dhcp-option=242,HTTPSRVR=10.1.1.2,10.1.1.3"});
    attach();
    EXPECT_EQ(settingAsText(eDATA_IPADD), "10.5.0.123");
    dhcpRemoveLeases();
    EXPECT_EQ(settingAsText(eDATA_NVIPADDDHCP), "0.0.0.0");
    dhcpValueSavingInNVM();
    EXPECT_EQ(settingAsText(eDATA_NVIPADDDHCP), "10.5.0.123");
    EXPECT_EQ(settingAsText(eDATA_NVHTTPSRVRDHCP), "10.1.1.2");
}

TEST_F(ClientAttachTest, goesOnWithServersThatDhcpNamesNoMoreUnlessOthersWereTyped) {
    startServer({});
    for (const std::string typed : {"0.0.0.0", "10.2.2.2"}) {
        settings().reset(CDataMgr::RESET_EVERYTHING);
        setSettingFromText(eDATA_NVIPADDDHCP, "10.5.0.123");
        setSettingFromText(eDATA_NVNETMASKDHCP, "255.255.255.0");
        setSetting<eDATA_NVCALLSRVRDHCP>("10.1.1.1");
        setSetting<eDATA_NVMCIPADD>(typed);
        settings().loadDefaults();
        attach();
        EXPECT_EQ(servers(eDATA_MCIPADD), typed == "0.0.0.0" ? "10.1.1.1" : typed);
        releaseNetwork();
    }
}

TEST_F(ClientAttachTest, givesBackOneVersionOfIpAndKeepsTheOther) {
    stackConfiguredTo = IP_MODE_DUAL;
    startServer({"--enable-ra", "--dhcp-range=2001:db8:5::77,2001:db8:5::77,64,10m"});
    attach();
    ASSERT_TRUE(soon([] { return dhcpV6HasLease() && dhcpHasLease(); }));
    std::string server;
    EXPECT_EQ(dhcpV6GetServerAddress(server), 0);
    EXPECT_TRUE(server.starts_with("fe80::")) << server;
    EXPECT_EQ(dhcpV6ValidTime(), 600u);
    EXPECT_EQ(dhcpV6RenewTime(), 300u);
    EXPECT_TRUE(soon([&] { return serverHasLent("2001:db8:5::77"); }));

    dhcpV6ReleaseReset();
    EXPECT_FALSE(dhcpV6HasLease());
    EXPECT_EQ(setting<eDATA_IPADDV6STR>(), "::");
    EXPECT_TRUE(soon([&] { return !serverHasLent("2001:db8:5::77"); }));
    EXPECT_TRUE(dhcpHasLease());
    EXPECT_NE(setting<eDATA_IPADD>(), 0u);
}

TEST_F(ClientAttachTest, withAddressesOfItsOwnAsksOnlyForOptions) {
    stackConfiguredTo = IP_MODE_DUAL;
    setSettingFromText(eDATA_NVIPADD, "10.5.0.2");
    setSettingFromText(eDATA_NVNETMASK, "255.255.255.0");
    setSettingFromText(eDATA_NVGIPADD, "10.5.0.1");
    setSetting<eDATA_NVIPADDV6STR>("2001:db8:5::2");
    startServer({"--dhcp-option=242,MCIPADD=10.1.1.1", "--dhcp-option=43,HTTPSRVR=10.1.1.2"});
    attach();
    EXPECT_TRUE(soon([] { return setting<eDATA_IPADDV6STR>() == "2001:db8:5::2"; }));
    EXPECT_EQ(defaultRouters("eth0"), std::vector<uint32_t>{0x0a050001});
    EXPECT_FALSE(dhcpHasLease());

    EXPECT_TRUE(soon([] { return dhcpInformSend("10.5.0.1") == 0; }));
    EXPECT_EQ(servers(eDATA_MCIPADD), "10.1.1.1");
    EXPECT_EQ(servers(eDATA_HTTPSRVR), "10.1.1.2");
    EXPECT_EQ(dhcpInformSend("10.5.0.99"), -1);

    runAtSwitch({"ip", "link", "set", "sw0", "address", "02:00:00:00:00:01"});
    runProgram({"ip", "neighbour", "flush", "all"});
    MacAddress router{};
    EXPECT_EQ(arpResolve("10.5.0.1", router, 5, 1s), 0);
    EXPECT_EQ(router, (MacAddress{2, 0, 0, 0, 0, 1}));
    EXPECT_EQ(arpResolve("10.5.0.99", router, 2, 20ms), -1);
}

TEST_F(ClientAttachTest, tellsTheCraftMenuOfAnOfferedAddressThatIsTaken) {
    setTaskMsgQId(TASK_CRAFT, msgQCreate(10));
    setSettingFromText(eDATA_NVIPADDDHCP, "10.5.0.123");
    // The address is on an interface that the server ignores, but the kernel answers ARP requests for it on all of
    // them.
    runAtSwitch({"ip", "link", "set", "lo", "up"});
    runAtSwitch({"ip", "address", "add", "10.5.0.123/32", "dev", "lo"});
    startServer({"--except-interface=lo"});
    ASSERT_TRUE(attachToNetwork());
    EXPECT_TRUE(
        TaskMessage::receive(getTaskMsgQId(TASK_CRAFT), std::chrono::seconds(TIMEOUT)).value().is(ADDRESS_IS_TAKEN));
    EXPECT_NE(settingAsText(eDATA_IPADD), "10.5.0.123");
}

// The second cable replaces the VLAN tag, so that the test also runs on kernels without VLAN devices.
TEST_F(ClientAttachTest, goesOnlyWithTheAddressOfTheVlanThatTheServerNames) {
    layCable("eth0.7", "sw7");
    runAtSwitch({"ip", "address", "add", "10.7.0.1/24", "dev", "sw7"});
    startServer({"--interface=sw7", "--dhcp-range=10.7.0.10,10.7.0.20,10m", "--dhcp-option=242,L2QVLAN=7"});
    attach();
    EXPECT_TRUE(settingAsText(eDATA_IPADD).starts_with("10.7.0."));
    EXPECT_EQ(setting<eDATA_L2QSTAT>(), 1);
    EXPECT_TRUE(interfaceAddresses("eth0").empty());
    EXPECT_TRUE(soon([&] { return !serverHasLent("10.5.0."); }));
}

}  // namespace
