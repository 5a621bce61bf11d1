/*
 * Checks which labels the soft keys get for a call, depending on its state, the other buttons, the
 * settings and the agent. A test edits the snapshot or a setting and calls in(), which puts the
 * state on the first appearance, takes the keys from controlsForCall and joins their labels.
 * Changes stay in force until the end of the test, so the order of the steps matters.
 */
#include <gtest/gtest.h>

#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/screen/softKeys/callKeys.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"
#include "tests/application/53xx/phone/sampleSnapshot.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

class SoftKeyLabels : public testing::Test {
protected:
    // Each label is preceded by a bar and the first bar is cut off, so an empty key stays visible:
    // "|Clear" is an empty key and then Clear. The min keeps substr from throwing when there are
    // no keys.
    std::string in(AppearanceState state, bool secondPage = false) {
        setCall(snapshot, 0, state);
        std::string labels;
        for (const D_SOFTKEY& key : softKeyRecords(controlsForCall(snapshot, 0, secondPage).keys, snapshot))
            labels += '|' + (key.nType == SOFTKEY_BACKLIGHT ? "light" : toUtf8(textOf(key.labelId) + key.label));
        return labels.substr(std::min<size_t>(1, labels.size()));
    }

    TemporarySettings settings;
    PhoneSnapshot snapshot = sampleSnapshot();
};

TEST_F(SoftKeyLabels, FollowTheStateOfTheCall) {
    const std::pair<AppearanceState, const char*> CASES[] = {
        {CS_IDLE, "|Send All||light"},
        {CS_DIALING, "|Clear"},
        {CS_ALERTING, "Answer|To VMail|Ignore"},
        {CS_ACTIVE, "Hold|Conf|Transfer|Drop"},
        {CS_CONFERENCE, "Hold|Add|Drop||Send All|Transfer"},
        {CS_HELD, "Resume|Send All"},
        {CS_CONF_DIALING, "History|Contacts|Clear|Cancel"},
        {CS_CONF_SETUP, "Join|Drop|Hold|Cancel"},
        {CS_XFER_SETUP, "Complete|Drop|Hold|Cancel"},
        {CS_BRIDGED, "|Bridge"},
    };
    for (const auto& [state, labels] : CASES)
        EXPECT_EQ(in(state), labels) << state;
    // A second call that is active splits Answer in two: hold that call or drop it.
    setCall(snapshot, 1, CS_ACTIVE);
    EXPECT_EQ(in(CS_ALERTING), "Ans Hold|Ans Drop|To VMail|Ignore");
}

TEST_F(SoftKeyLabels, OfferOnlyWhatTheButtonsAllow) {
    // Button 3 is Send All. While it is lit its key has a check mark, and a ringing call is not
    // offered To VMail.
    snapshot.buttons[3].lamps = LampState::active;
    EXPECT_EQ(in(CS_HELD), "Resume|SendAll✓");
    EXPECT_EQ(in(CS_ALERTING), "Answer||Ignore");
    snapshot.buttons[3] = {};
    EXPECT_EQ(in(CS_CONFERENCE), "Hold|Add|Drop|Transfer");
    addFeature(snapshot, FEATURE_CONFERENCE_DISPLAY, u"Conf Display");
    snapshot.buttons[0].nativeCode = NATIVE_FULL_CONFERENCE;
    EXPECT_EQ(in(CS_CONFERENCE), "Hold||Drop|Details||Transfer");
}

TEST_F(SoftKeyLabels, MakeRoomForTheEmergencyKey) {
    snapshot.hasRedials = true;
    setSetting<eDATA_PHNEMERGNUM>("112");
    setSetting<eDATA_TIMERSTAT>(1);
    EXPECT_EQ(in(CS_IDLE), "Redial|Send All|Emerg.|More");
    EXPECT_EQ(in(CS_IDLE, true), "Timer On||light|More");
    // On a locked station the emergency key stays while Redial, the timer and the light go, even
    // if the second page is asked for.
    snapshot.stationLocked = true;
    EXPECT_EQ(in(CS_IDLE, true), "|Send All|Emerg.");
}

TEST_F(SoftKeyLabels, AreTheAdministratorsChoice) {
    // ABSENT is a feature that no button has.
    enum { FORWARD = FEATURE_FORWARD, PARK = 45, ABSENT = 46 };
    snapshot.hasRedials = true;
    addFeature(snapshot, FORWARD, u"Call Forwarding").lamps = LampState::active;
    addFeature(snapshot, PARK, u"Park");
    addFeature(snapshot, FEATURE_TEAM_BUTTON, u"Ben");
    // Neither entry gives a key, so the usual keys remain.
    setSetting<eDATA_IDLEFEATURES>({FEATURE_TEAM_BUTTON, ABSENT});
    EXPECT_EQ(in(CS_IDLE), "Redial|Send All||light");
    // Repeated entries give one key each. "Call Forwarding" is cut to eight characters before its
    // check mark.
    setSetting<eDATA_IDLEFEATURES>({FORWARD, 1000, 1000, FORWARD, PARK, 1200});
    EXPECT_EQ(in(CS_IDLE), "Call For✓|Redial|Park|Log Out");

    setSetting<eDATA_DIALFEATURES>({PARK, 1000, FORWARD});
    EXPECT_EQ(in(CS_DIALING), "Park|Clear|Redial|Call For✓");
    // The emergency key takes the third place and pushes the last key out.
    setSetting<eDATA_PHNEMERGNUM>("112");
    EXPECT_EQ(in(CS_DIALING), "Park|Clear|Emerg.|Redial");

    setSetting<eDATA_TALKFEATURES>({ABSENT, PARK});
    snapshot.buttons[0].nativeCode = NATIVE_TALKING;
    EXPECT_EQ(in(CS_ACTIVE), "Hold|Conf|Transfer|Park");
}

TEST_F(SoftKeyLabels, OfAnAgentLeaveOutWhatIsForbiddenToHim) {
    snapshot.agent = {.loggedIn = true, .greetings = {{.name = u"Hello"}}};
    addFeature(snapshot, FEATURE_RELEASE, u"Release");
    EXPECT_EQ(in(CS_ALERTING), "Answer");
    EXPECT_EQ(in(CS_ACTIVE), "Hold|Greeting|Release|More");
    EXPECT_EQ(in(CS_ACTIVE, true), "Hold|Conf|Transfer|More");
    // Without Hold the remaining four keys fit on one page, so More disappears.
    setSetting<eDATA_CCBTNSTAT>(0);
    setSetting<eDATA_HOLDSTAT>(0);
    EXPECT_EQ(in(CS_ACTIVE), "Greeting|Release|Transfer|Conf");
    EXPECT_EQ(in(CS_CONF_SETUP), "Join|Drop||Cancel");
}

}  // namespace
