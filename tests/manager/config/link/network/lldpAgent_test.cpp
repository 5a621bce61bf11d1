// The phone and a real LLDP daemon in the place of the switch.
#include "manager/config/link/lldp/lldpAgent.h"

#include "core/locks/bootSemaphores.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/phoneNetwork.h"

namespace {

class Lldp : public PhoneNetwork {
protected:
    void TearDown() override {
        stopLinkServices();
        PhoneNetwork::TearDown();
    }
};

TEST_F(Lldp, learnsItsVoiceVlanFromTheSwitchAndIsKnownThere) {
    const std::string control = root() / "lldpd";
    std::filesystem::permissions(root(), std::filesystem::perms(0755));  // the client is another user
    const Command client{"lldpcli", "-u", control};
    const auto ask = [&](Command words) {
        words.insert(words.begin(), client.begin(), client.end());
        return answerOf(words);
    };
    ChildProgram daemon(atSwitch({"lldpd", "-d", "-M", "4", "-u", control, "-I", "sw0", "-O", "/dev/null"}));
    ASSERT_TRUE(soon(10, [&] { return ask({"show", "interfaces"}).find("sw0") != std::string::npos; }));
    ask({"configure", "med", "policy", "application", "voice", "tagged", "vlan", "7", "priority", "voice", "dscp",
         "46"});

    makeBootSemaphores();
    neededPower.answerWith([] { return 649; });
    semGive(bootSemaphores.powerReady);
    startLinkServices();
    CDataMgr& settings = *CDataMgr::getInstance();
    EXPECT_TRUE(soon(40, [&] { return settings.getValue_ushort(eDATA_L2QSIG) == 5; }));
    EXPECT_TRUE(lldpVlanFlags.voiceVlan);
    EXPECT_EQ(settings.getValue_ushort(eDATA_L2QVLAN), 7);
    EXPECT_EQ(settings.getValue_ushort(eDATA_L2QAUD), 5);
    EXPECT_EQ(settings.getValue_ushort(eDATA_DSCPAUD), 46);

    std::string seen;
    EXPECT_TRUE(soon(10, [&] {
        seen = ask({"show", "neighbors", "details"});
        return seen.find("Communication Device Endpoint (Class III)") != std::string::npos;
    })) << seen;
    EXPECT_NE(seen.find("Power Value:  6500"), std::string::npos) << seen;

    stopLinkServices();
    EXPECT_TRUE(soon(5, [&] { return ask({"show", "neighbors"}).find("phone-") == std::string::npos; }));
}

}  // namespace
