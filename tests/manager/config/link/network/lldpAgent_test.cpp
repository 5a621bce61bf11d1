// Tests the phone's LLDP with a real LLDP daemon in place of the switch.
#include "manager/config/link/lldp/lldpAgent.h"

#include "application/uimgr/services/powerDelegate.h"
#include "core/locks/bootSemaphores.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/data/setting.h"
#include "platform/network/link.h"
#include "platform/octets/octetWriter.h"
#include "platform/tasks/descriptorWait.h"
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

TEST_F(Lldp, aStrayFrameNeitherShutsTheSwitchOutNorMovesAPhoneInUse) {
    ASSERT_EQ(runProgram({"ip", "link", "delete", "eth0"}), 0);
    ASSERT_EQ(runProgram({"ip", "link", "add", "eth0", "up", "type", "veth", "peer", "name", "far"}), 0);
    ASSERT_TRUE(startInterface("far") && soon([] { return linkState("eth0").up && linkState("far").up; }));
    const Descriptor far = openLinkSocket("far", EtherType::Lldp, LLDP_GROUP);
    const auto send = [&](uint8_t sender, uint8_t ttl, const std::vector<uint8_t>& more) {
        OctetWriter elements;
        elements.append(std::vector<uint8_t>{2, 2, 7, sender, 4, 2, 7, 1, 6, 2, 0, ttl}).append(more).u16(0);
        const auto frame = linkFrame(LLDP_GROUP, {2, 0, 0, 0, 0, sender}, EtherType::Lldp, elements.view());
        ASSERT_GT(write(far.get(), frame.data(), frame.size()), 0);
    };
    makeBootSemaphores();
    startLinkServices();
    ASSERT_EQ(waitReadable(far.get(), 30s), 1) << "the phone speaks, so it listens";

    const auto sendVoiceVlan = [&](uint8_t sender, uint8_t ttl, uint8_t vlan) {
        send(sender, ttl, {0xfe, 8, 0x00, 0x12, 0xbb, 2, 1, 0x40, static_cast<uint8_t>(vlan << 1), 46});
    };
    const auto movesTo = [&](uint8_t vlan) {
        return soon([&] {
            send(1, 120, {});  // another device, without a voice policy
            sendVoiceVlan(2, 120, vlan);
            return setting<eDATA_L2QVLAN>() == vlan;
        });
    };
    bootStatusScreenRemoved = true;
    setSetting<eDATA_IPADD>(0x0A000064);
    sendVoiceVlan(3, 5, 9);
    std::this_thread::sleep_for(26s);
    sendVoiceVlan(3, 5, 9);
    std::this_thread::sleep_for(1s);
    EXPECT_NE(setting<eDATA_L2QVLAN>(), 9) << "the first frame had expired";

    const auto begun = std::chrono::steady_clock::now();
    EXPECT_TRUE(movesTo(7));
    EXPECT_GE(std::chrono::steady_clock::now() - begun, 20s);

    bootStatusScreenRemoved = false;
    EXPECT_TRUE(movesTo(8));
}

TEST_F(Lldp, learnsItsVoiceVlanFromTheSwitchAndIsKnownThere) {
    const std::string control = root() / "lldpd";
    std::filesystem::permissions(root(), std::filesystem::perms(0755));  // lldpcli runs as another user
    const Command client{"lldpcli", "-u", control};
    const auto ask = [&](Command words) {
        words.insert(words.begin(), client.begin(), client.end());
        return outputAtSwitch(words);
    };
    ChildProgram daemon(commandAtSwitch({"lldpd", "-d", "-M", "4", "-u", control, "-I", "sw0", "-O", "/dev/null"}));
    ASSERT_TRUE(soon([&] { return ask({"show", "interfaces"}).find("sw0") != std::string::npos; }));
    ask({"configure", "med", "policy", "application", "voice", "tagged", "vlan", "7", "priority", "voice", "dscp",
         "46"});

    makeBootSemaphores();
    struct Needs649 : PowerDelegate {
        int GetPowerValue() override { return 649; }
    };
    powerManager.bind(new Needs649);
    semGive(bootSemaphores.powerReady);
    startLinkServices();
    EXPECT_TRUE(soon([&] { return setting<eDATA_L2QSIG>() == 5; }));
    EXPECT_TRUE(lldpVlanFlags.voiceVlan);
    EXPECT_EQ(setting<eDATA_L2QVLAN>(), 7);
    EXPECT_EQ(setting<eDATA_L2QAUD>(), 5);
    EXPECT_EQ(setting<eDATA_DSCPAUD>(), 46);

    std::string seen;
    EXPECT_TRUE(soon([&] {
        seen = ask({"show", "neighbors", "details"});
        return seen.find("Communication Device Endpoint (Class III)") != std::string::npos;
    })) << seen;
    EXPECT_NE(seen.find("Power Value:  6500"), std::string::npos) << seen;

    const auto left = std::chrono::steady_clock::now();
    stopLinkServices();
    EXPECT_TRUE(soon([&] { return ask({"show", "neighbors"}).find("phone-") == std::string::npos; }));
    EXPECT_LT(std::chrono::steady_clock::now() - left, 60s) << "the phone has taken its leave, and is not just overdue";
}

}  // namespace
