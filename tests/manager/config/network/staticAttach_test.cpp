#include "manager/config/network/staticAttach.h"

#include "manager/data/CDataMgr.h"
#include "platform/network/interface.h"
#include "platform/network/routes.h"
#include "tests/support/phoneNetwork.h"

namespace {

using StaticAddress = PhoneNetwork;

TEST_F(StaticAddress, IsThatOfTheSettings) {
    CDataMgr& settings = *CDataMgr::getInstance();
    settings.setValue_str(eDATA_NVIPADD, "10.9.0.2", SET_BY_APP);
    settings.setValue_str(eDATA_NVNETMASK, "255.255.255.0", SET_BY_APP);
    settings.setValue_str(eDATA_NVGIPADD, "10.9.0.1", SET_BY_APP);
    ASSERT_TRUE(StaticAttach::isSetUp());
    onSwitch({"ip", "address", "add", "10.9.0.1/24", "dev", "sw0"});

    StaticAttach attachment;
    ASSERT_TRUE(attachment.acquire([](NetEvent event) { EXPECT_EQ(event, NetEvent::Leased); }));
    EXPECT_EQ(defaultRouters("eth0"), std::vector<uint32_t>{0x0a090001});
    EXPECT_TRUE(soon(5, [&] { return runProgram(atSwitch({"ping", "-c1", "-W1", "10.9.0.2"})) == 0; }));

    attachment.release();
    EXPECT_TRUE(interfaceAddresses("eth0").empty());
    EXPECT_FALSE(attachment.lease());
}

TEST_F(StaticAddress, IsLeftToWhoeverHasIt) {
    CDataMgr::getInstance()->setValue_str(eDATA_NVIPADD, "10.9.0.1", SET_BY_APP);
    onSwitch({"ip", "address", "add", "10.9.0.1/24", "dev", "sw0"});
    StaticAttach attachment;
    EXPECT_FALSE(attachment.acquire([](NetEvent event) { EXPECT_EQ(event, NetEvent::Duplicate); }));
    EXPECT_FALSE(attachment.lease());
}

}  // namespace
