// What only models have that the desk cannot play.
#include <gtest/gtest.h>

#include "application/53xx/phone/screen/dialInterrupted.h"
#include "application/53xx/phone/screen/sidePanel.h"
#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/phone.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/iconIds.h"
#include "tests/application/53xx/phone/sampleFacts.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

TEST(SidePanel, ShowsOneOfTwoPagesOfButtons) {
    const TemporarySettings settings;
    eModelType = MODELTYPE5341;
    setSetting<eDATA_PHNQUICKPANEL>(2);
    setSetting<eDATA_TEAMBTNDISPLAY>(1);
    PhoneFacts facts = sampleFacts();
    facts.model.number = 5350;
    facts.buttons[12] = {.kind = ButtonFacts::featureButton,
                         .feature = FEATURE_TEAM_BUTTON,
                         .label = u"Ben",
                         .statusRate = LampRate::steady,
                         .selectRate = LampRate::steady};
    SidePanel panel(facts);
    EXPECT_EQ(panel.PanelPosition(12), -1);
    panel.TogglePanelPage();
    EXPECT_EQ(panel.PanelPosition(12), 1);
    EXPECT_EQ(panel.buttonOfKey(2), 13);
    EXPECT_EQ(panel.lines()[1].value, ICON_TEAM_BUSY_FORWARDED);
    facts.relabelling = true;
    EXPECT_EQ(panel.lines()[1].value, ICON_NONE);
    EXPECT_EQ(std::u16string(panel.lines()[1].label), u"Ben");
}

TEST(DialInterrupted, DialsTheNumberOnceThatItHasKept) {
    const int queue = msgQCreate(2);
    setTaskMsgQId(TASK_PHONE, queue);
    CphintrptScreen& notice = CphintrptScreen::GetInstance();
    notice.setPending(u"Ben", u"202");
    notice.show(CphintrptScreen::Reason::handsetNeeded);
    EXPECT_TRUE(notice.asksForHandset());
    notice.close();
    notice.dialPending();
    notice.dialPending();
    ASSERT_EQ(msgQNumMsgs(queue), 1);
    EXPECT_EQ(TaskMessage::receive(queue, 1s)->get(AUTO_DIAL)->digits, u"202");
    setTaskMsgQId(TASK_PHONE, 0);
    msgQDelete(queue);
}

}  // namespace
