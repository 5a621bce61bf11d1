#include "manager/config/attach/vlanChoice.h"

#include <gtest/gtest.h>

#include "manager/config/link/voiceVlan.h"
#include "manager/data/dataMgr.h"
#include "platform/files/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {

constexpr std::optional<int> STAYS;
constexpr VlanChoice::Situation SILENCE{}, NO_LINK{.hasLink = false}, ADDRESS{.hasAddress = true},
    AT_WORK{.hasAddress = true, .hasCallServer = true};
const VlanChoice::Probe NOWHERE = [](int) { return false; };

class VlanChoiceTest : public testing::Test {
protected:
    VlanChoiceTest() {
        setPhoneRoot(m_root.path());
        CDataMgr::getInstance()->reset(0);
        releaseSwitchPolicy();
    }
    static void set(DATA_TAG tag, int value) { CDataMgr::getInstance()->setValue_ushort(tag, value, SET_BY_APP); }

    // Returns the result after this many seconds in the same situation.
    std::optional<int> after(int seconds, VlanChoice& choice, const VlanChoice::Situation& situation) {
        EXPECT_EQ(choice.update(situation, m_now), STAYS);
        m_now += std::chrono::seconds(seconds);
        return choice.update(situation, m_now);
    }

private:
    TemporaryRoot m_root;
    VlanChoice::Clock::time_point m_now;
};

TEST_F(VlanChoiceTest, LeavesASilentVlanAndRemembersThatOnceItHasAnAddress) {
    set(eDATA_L2QVLAN, 7);
    VlanChoice choice(NOWHERE);
    EXPECT_EQ(after(600, choice, NO_LINK), STAYS);
    EXPECT_EQ(after(59, choice, SILENCE), STAYS);
    EXPECT_EQ(after(1, choice, SILENCE), 0);
    EXPECT_EQ(after(60, choice, SILENCE), 7) << "the server may have been down";
    EXPECT_EQ(after(60, choice, SILENCE), 0);
    EXPECT_EQ(after(600, choice, ADDRESS), STAYS);
    EXPECT_EQ(after(600, choice, SILENCE), STAYS);

    applySwitchPolicy({.voice = {{.vlan = 0}}});
    EXPECT_EQ(choice.update(ADDRESS), STAYS);
    applySwitchPolicy({.voice = {{.vlan = 7}}});
    EXPECT_EQ(choice.update(ADDRESS), STAYS);
    applySwitchPolicy({.voice = {{.vlan = 8}}});
    EXPECT_EQ(choice.update(ADDRESS), 8);
}

// After a power failure, the servers may start later than the phone.
TEST_F(VlanChoiceTest, GoesBackToTheSilentVlanOnceAServerAnswersThereUnlessItHasACallServer) {
    set(eDATA_L2QVLAN, 7);
    bool answers = false;
    const VlanChoice::Probe probe = [&](int vlan) { return vlan == 7 && answers; };
    for (const VlanChoice::Situation& whereItIs : {SILENCE, ADDRESS}) {
        answers = false;
        VlanChoice choice(probe);
        EXPECT_EQ(after(60, choice, SILENCE), 0);
        EXPECT_EQ(after(20, choice, whereItIs), STAYS);
        answers = true;
        EXPECT_EQ(after(20, choice, whereItIs), 7);
        EXPECT_EQ(after(20, choice, ADDRESS), STAYS);
    }

    answers = false;
    VlanChoice wellOff(probe);
    EXPECT_EQ(after(60, wellOff, SILENCE), 0);
    EXPECT_EQ(after(1, wellOff, AT_WORK), STAYS);
    answers = true;
    EXPECT_EQ(after(600, wellOff, ADDRESS), STAYS);
}

TEST_F(VlanChoiceTest, StaysInAVlanThatNeedsNoTestOrHasPassedIt) {
    set(eDATA_L2QVLAN, 7);
    VlanChoice proven(NOWHERE);
    EXPECT_EQ(after(1, proven, ADDRESS), STAYS);
    EXPECT_EQ(after(600, proven, SILENCE), STAYS);

    set(eDATA_VLANTEST, 0);
    VlanChoice untested(NOWHERE);
    EXPECT_EQ(after(600, untested, SILENCE), STAYS);

    set(eDATA_L2Q, 2);
    EXPECT_EQ(VlanChoice(NOWHERE).current(), 0);
}

TEST_F(VlanChoiceTest, IsNotSentToAndFroByTwoServers) {
    set(eDATA_L2QVLAN, 5);
    VlanChoice choice(NOWHERE);
    set(eDATA_L2QVLAN, 7);
    EXPECT_EQ(choice.update(ADDRESS), 7);
    set(eDATA_L2QVLAN, 5);
    EXPECT_EQ(choice.update(ADDRESS), STAYS);
    EXPECT_EQ(configuredVlan(), 7);

    set(eDATA_L2QVLAN, 9);
    EXPECT_EQ(choice.update({.hasAddress = true, .mayFollowSettings = false}), STAYS);
}

}  // namespace
