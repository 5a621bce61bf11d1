#include "manager/config/network/staticAttach.h"

#include "core/net/ipv6Address.h"
#include "manager/data/CDataMgr.h"
#include "platform/network/routes.h"
#include "tests/support/phoneNetwork.h"

namespace {

class StaticAttachTest : public PhoneNetwork {
protected:
    bool acquire(const std::string& address) {
        CDataMgr& settings = *CDataMgr::getInstance();
        settings.setValue_str(eDATA_NVIPADD, address, SET_BY_APP);
        settings.setValue_str(eDATA_NVNETMASK, "255.255.255.0", SET_BY_APP);
        settings.setValue_str(eDATA_NVGIPADD, "10.5.0.1", SET_BY_APP);
        return m_attach.acquire([this](NetEvent event) { m_events.push_back(event); });
    }

    StaticAttach m_attach;
    std::vector<NetEvent> m_events;
};

TEST_F(StaticAttachTest, leavesAnAddressToWhoHasIt) {
    onSwitch({"ip", "address", "add", "10.5.0.1/24", "dev", "sw0"});
    EXPECT_FALSE(acquire("10.5.0.1"));
    EXPECT_TRUE(acquire("10.5.0.7"));
    EXPECT_EQ(m_events, (std::vector{NetEvent::Duplicate, NetEvent::Leased}));
    EXPECT_EQ(defaultRouters("eth0"), std::vector{*parseIPv4("10.5.0.1")});
    onSwitch({"ping", "-c", "1", "-W", "2", "10.5.0.7"});
}

}  // namespace
