#include "bsp/dspg/src/rltkAdaptor.h"

#include "platform/network/link.h"
#include "tests/support/phoneNetwork.h"

namespace {

TEST_F(PhoneNetwork, switchKnowsWhetherTheCableIsPlugged) {
    CRltkAdaptor& adaptor = *CRltkAdaptor::instance();
    int mode, status;
    startInterface("eth0");
    ASSERT_TRUE(soon([&] { return adaptor.switchGetLinkStatus(NETWORK_PORT, status) == 0 && status == LINK_UP; }));
    EXPECT_EQ(adaptor.switchGetLinkMode(NETWORK_PORT, mode), 0);
    EXPECT_EQ(mode, LINK_1000_FULL);
    runAtSwitch({"ip", "link", "set", "sw0", "down"});
    EXPECT_TRUE(soon([&] { return adaptor.switchGetLinkMode(NETWORK_PORT, mode) == 0 && mode == LINK_NONE; }));
    EXPECT_EQ(adaptor.switchGetLinkMode(2, mode), -1);
    EXPECT_EQ(mode, LINK_UNKNOWN);
}

}  // namespace
