// Tests features of models that the simulator does not offer.
#include <gtest/gtest.h>

#include "application/53xx/phone/screen/sidePanel.h"
#include "core/messages/to/parser.h"
#include "core/messages/to/phone.h"
#include "core/product/modelType.h"
#include "manager/audio/audio/audioStatus.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"
#include "tests/application/53xx/phone/runningPhone.h"
#include "tests/application/53xx/phone/sampleSnapshot.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

TEST(SidePanel, ShowsOneOfTwoPagesOfButtons) {
    // Declared first, so it is destroyed last, after the panel and the snapshot.
    const TemporarySettings settings;
    eModelType = MODELTYPE5341;
    setSetting<eDATA_PHNQUICKPANEL>(2);
    setSetting<eDATA_TEAMBTNDISPLAY>(1);
    PhoneSnapshot snapshot = sampleSnapshot();
    snapshot.model.number = 5350;
    snapshot.buttons[12] = {.kind = ButtonSnapshot::featureButton,
                            .feature = FEATURE_TEAM_BUTTON,
                            .label = u"Ben",
                            .statusRate = LampRate::steady,
                            .selectRate = LampRate::steady};
    SidePanel panel(snapshot);
    // -1 means that the button is not on the page in view.
    EXPECT_EQ(panel.PanelPosition(12), -1);
    panel.TogglePanelPage();
    EXPECT_EQ(panel.PanelPosition(12), 1);
    // Button 12 has position 1, so key 2 on the same page belongs to button 13.
    EXPECT_EQ(panel.buttonOfKey(2), 13);
    EXPECT_EQ(panel.lines()[1].value, ICON_TEAM_BUSY_FORWARDED);
    // The panel reads the snapshot anew for its lines, so this change takes effect at once: the
    // icon goes and the label stays.
    snapshot.relabelling = true;
    EXPECT_EQ(panel.lines()[1].value, ICON_NONE);
    EXPECT_EQ(std::u16string(panel.lines()[1].label), u"Ben");
}

// The 5310 has no speaker.
TEST(DialInterrupted, DialsTheNumberOnceWhenTheHandsetIsLifted) {
    RunningPhone phone;
    {
        // The lock ends with these braces, before messages are sent to the phone task.
        CallUpdateLock lock;
        callModel().buttons.model = TerminalModel::named("5310");
        CCallMgr::SetButtonFeature(0, FBID_PRIMCA);
    }
    // Counts the button requests that one message causes. received() empties the queue, so earlier
    // ones do not count again.
    const auto linesTakenAfter = [&](const TaskMessage& message) {
        sendToTask(TASK_PHONE, message);
        // The task may send itself a request.
        EXPECT_TRUE(waitForQueuedMessages(TASK_PHONE) && waitForQueuedMessages(TASK_PHONE));
        return phone.received(TASK_PPARSE, BUTTON_REQUEST).size();
    };
    // With no speaker and the handset down, the number waits and no line is taken. Lifting the
    // handset takes one; doing so again takes none, since the number has been used.
    EXPECT_EQ(linesTakenAfter({AUTO_DIAL, {.digits = u"202"}}), 0);
    audioStatus.transducer = Transducer::handset;
    EXPECT_EQ(linesTakenAfter(WENT_OFF_HOOK), 1);
    EXPECT_EQ(linesTakenAfter(WENT_OFF_HOOK), 0);
    // audioStatus is shared by the whole program, so the next test would otherwise start with a
    // lifted handset.
    audioStatus.transducer = Transducer::none;
}

}  // namespace
