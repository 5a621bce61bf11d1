/*
 * Builds title lines for several phone models and checks which template they pick, what their icon
 * and divider fields hold, and when the title yields its room to the subtitle. The result depends
 * on the global displayState as well as on the line's own setters. Where a test needs an
 * application or call-centre state, it sets this before it builds the panel or line, and the
 * fixture clears it afterwards. The template and icon tests just read values back, while the last
 * test paints the picture first and then looks at the field rectangles.
 */
#include "manager/graphics/line/titleLine.h"

#include <gtest/gtest.h>

#include "core/messages/applicationIds.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"
#include "tests/support/displayPicture.h"

namespace {

class TitleLine : public testing::Test {
protected:
    // displayState is global and outlives the test, so a value left here would change the template
    // or icon that a later test gets. phoneScreenAll is cleared too, because the icon test sets it
    // directly.
    ~TitleLine() override {
        displayState.focusApplication = 0;
        displayState.callCentreStatus = displayState.phoneScreenAll = 0;
    }
    // Call this before constructing the panel or title line, so that the object finds the state in
    // place from its constructor on.
    static void enter(int application, bool callCentre) {
        displayState.focusApplication = application;
        displayState.callCentreStatus = callCentre ? 1 : 0;
    }
};

// Neighbouring rows differ in few inputs, so that a failing row points to the input that was
// misjudged. For example, Options in view 0 with the call centre on gives LINE_TITLE for
// ALIGN_CENTRE but LINE_TITLE_AGENT for -1, and view 1 gives the agent template even when centred.
// A subtitle at the left or right takes precedence over the agent template.
TEST_F(TitleLine, ChoosesItsTemplateByDisplayScreenAndSubTitle) {
    const struct {
        int model, application, view;
        bool callCentre;
        int alignment, expected;
    } cases[] = {
        {MODELTYPE5341, UIAPP_OPTIONS, 0, false, ALIGN_CENTRE, LINE_TITLE},
        {MODELTYPE5341, UIAPP_OPTIONS, 0, true, ALIGN_CENTRE, LINE_TITLE},
        {MODELTYPE5341, UIAPP_OPTIONS, 0, true, -1, LINE_TITLE_AGENT},
        {MODELTYPE5341, UIAPP_OPTIONS, 1, true, ALIGN_CENTRE, LINE_TITLE_AGENT},
        {MODELTYPE5341, UIAPP_CONTACTS, 0, true, -1, LINE_TITLE},
        {MODELTYPE5341, UIAPP_CONTACTS, 1, true, -1, LINE_TITLE_AGENT},
        {MODELTYPE5341, UIAPP_PHONE, 0, true, ALIGN_LEFT, LINE_TITLE_SUBTITLE_LEFT},
        {MODELTYPE5341, UIAPP_PHONE, 0, true, ALIGN_RIGHT, LINE_TITLE_SUBTITLE_RIGHT},
        {MODELTYPE5311, UIAPP_PHONE, 0, false, ALIGN_CENTRE, LINE_TITLE_MEDIUM},
        {MODELTYPE5311, UIAPP_PHONE, 0, true, ALIGN_CENTRE, LINE_TITLE_AGENT_MEDIUM},
        {MODELTYPE5311, UIAPP_CONTACTS, 0, true, ALIGN_CENTRE, LINE_TITLE_MEDIUM},
        {MODELTYPE5311, UIAPP_OPTIONS, 0, true, ALIGN_CENTRE, LINE_TITLE_MEDIUM},
        {MODELTYPE5311, UIAPP_PHONE, 0, true, ALIGN_RIGHT, LINE_TITLE_SUBTITLE_RIGHT_MEDIUM},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        // The rows have no names, so a failure is identified by its index, counted from 0.
        SCOPED_TRACE(i);
        const auto& [model, application, view, callCentre, alignment, expected] = cases[i];
        // Each row gets a display of its own model. It is declared ahead of the panel and so is
        // destroyed after it.
        DisplayPicture display(model);
        enter(application, callCentre);
        CPanel panel(view, 0, displayLayout(model, ScreenStyle::ordinary));
        // The alignment arrives after construction, so the template must not be fixed for good in
        // the constructor.
        panel.getTitleLine()->setSubTitleAlignment(alignment);
        EXPECT_EQ(panel.getTitleLine()->getLineType(), expected);
    }
}

TEST_F(TitleLine, ItsIconGivesWayToTheEditIndicator) {
    constexpr int ICON_FIELD = 4;
    DisplayPicture display(MODELTYPE5341);
    enter(UIAPP_OPTIONS, false);
    CTitleLine title(displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    title.setTitleIconType(CTitleLine::ARROWS_BOTH_WAYS);
    EXPECT_EQ(title.fieldValue(ICON_FIELD), ICON_ARROWS_BOTH_WAYS);
    // The indicator covers the title icon without erasing it: EDIT_OFF brings the arrows back,
    // although nobody sets them again.
    title.setEditIndicator(CPanel::EDIT_UPPER, false);
    EXPECT_EQ(title.fieldValue(ICON_FIELD), ICON_UPPER_CASE);
    title.setEditIndicator(CPanel::EDIT_OFF, false);
    EXPECT_EQ(title.fieldValue(ICON_FIELD), ICON_ARROWS_BOTH_WAYS);

    // The phone screen has no adjacent screens while it shows all its lines.
    displayState.phoneScreenAll = 1;
    // The focused application is still UIAPP_OPTIONS. What changes is the text id in the title
    // field and phoneScreenAll, and the same request for arrows now yields no icon.
    title.setFieldMLS(TEXT_PHONE, 0);
    title.setTitleIconType(CTitleLine::ARROWS_BOTH_WAYS);
    EXPECT_EQ(title.fieldValue(ICON_FIELD), ICON_NONE);
}

TEST_F(TitleLine, AnAgentsTitleHasTheEditIndicatorJustWhileSomebodyTypes) {
    constexpr int ICON_FIELD = 4;
    DisplayPicture display(MODELTYPE5341);
    enter(UIAPP_OPTIONS, true);
    CPanel panel(0, 0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    panel.setEditMode(CPanel::EDIT_CAPITALISED);
    // The new data arrives in the middle of editing and must not wipe out the indicator, which is
    // not set a second time.
    panel.setTitleLineData({.lineMode = LINE_TITLE_AGENT});  // the agent's work state has changed
    EXPECT_EQ(panel.getTitleLine()->fieldValue(ICON_FIELD), ICON_CAPITALISED);
    panel.setEditMode(CPanel::EDIT_OFF);
    // No title icon was requested in this test, so nothing takes the indicator's place when
    // editing ends.
    EXPECT_EQ(panel.getTitleLine()->fieldValue(ICON_FIELD), ICON_NONE);
}

TEST_F(TitleLine, ADividerStandsBetweenTitleAndSubTitle) {
    constexpr int DIVIDER_FIELD = 2;
    DisplayPicture display(MODELTYPE5311);
    CTitleLine title(displayLayout(MODELTYPE5311, ScreenStyle::ordinary));
    // With this model's template the title is field 0, the subtitle field 3, and the divider
    // between them field 2.
    title.setFieldText(u"Options", 0);
    title.setFieldText(u"Sounds", 3);
    title.repaint();
    EXPECT_EQ(title.fieldValue(DIVIDER_FIELD), ICON_TITLE_DIVIDER);
    title.setFieldText(u"", 3);
    title.repaint();
    EXPECT_EQ(title.fieldValue(DIVIDER_FIELD), ICON_NONE);
}

TEST_F(TitleLine, GivesWayToASubTitleThatHasNoRoomBehindIt) {
    DisplayPicture display(MODELTYPE5308);
    CTitleLine line(displayLayout(MODELTYPE5308, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(&line);
    line.start();
    // Sets both texts, paints, and reports whether the title still occupies any space. The
    // painting comes before the question so that the rectangles belong to the current texts. The
    // subtitle is field 2 here, not 3 as in the divider test, because the numbering differs
    // between the displays.
    const auto showsTitle = [&](const UNICODE_CHAR* title, const UNICODE_CHAR* subTitle) {
        line.setFieldText(title, 0);
        line.setFieldText(subTitle, 2);
        line.repaint();
        display.paint();
        return !line.fieldRect(0).isEmpty();
    };
    EXPECT_TRUE(showsTitle(u"Address", u"Phone"));
    EXPECT_TRUE(showsTitle(u"Address Procedures", u""));
    // Both texts are long now, and it is the title that has to go; the next check makes sure that
    // the subtitle did not vanish with it.
    EXPECT_FALSE(showsTitle(u"Address Procedures", u"Phone IP Address"));
    EXPECT_FALSE(line.fieldRect(2).isEmpty());
}

}  // namespace
