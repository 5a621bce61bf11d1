#include "manager/graphics/line/titleLine.h"

#include <gtest/gtest.h>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/panel.h"
#include "manager/graphics/screen/viewManager.h"
#include "tests/support/displayPicture.h"

namespace {

enum Application { PHONE = 4, CONTACTS = 6, CALL_LOG = 7, OPTIONS = 8, REMOTE_APPLICATION = 13 };

class TitleLine : public testing::Test {
protected:
    ~TitleLine() override {
        displayState.focusApplication = displayState.lastFocusInApplication = 0;
        displayState.callCentreStatus = displayState.phoneScreenAll = 0;
    }
    static void enter(int application, bool callCentre) {
        displayState.focusApplication = displayState.lastFocusInApplication = application;
        displayState.callCentreStatus = callCentre ? 1 : 0;
    }
};

TEST_F(TitleLine, ChoosesItsTemplateByDisplayScreenAndSubTitle) {
    const struct {
        int model, application, view;
        bool callCentre;
        int alignment, expected;
    } cases[] = {
        {MODELTYPE5341, OPTIONS, 0, false, ALIGN_CENTRE, 12},
        {MODELTYPE5341, OPTIONS, 0, true, ALIGN_CENTRE, 12},
        {MODELTYPE5341, OPTIONS, 0, true, -1, 13},
        {MODELTYPE5341, OPTIONS, 1, true, ALIGN_CENTRE, 13},
        {MODELTYPE5341, CONTACTS, 0, true, -1, 12},
        {MODELTYPE5341, CONTACTS, 1, true, -1, 13},
        {MODELTYPE5341, PHONE, 0, true, ALIGN_LEFT, 21},
        {MODELTYPE5341, PHONE, 0, true, ALIGN_RIGHT, 24},
        {MODELTYPE5311, PHONE, 0, false, ALIGN_CENTRE, 14},
        {MODELTYPE5311, PHONE, 0, true, ALIGN_CENTRE, 15},
        {MODELTYPE5311, CONTACTS, 0, true, ALIGN_CENTRE, 14},
        {MODELTYPE5311, PHONE, 0, true, ALIGN_RIGHT, 25},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        SCOPED_TRACE(i);
        const auto& [model, application, view, callCentre, alignment, expected] = cases[i];
        DisplayPicture display(model);
        enter(application, callCentre);
        CPanel panel(view, 0, displayLayout(model, ScreenStyle::ordinary));
        panel.getTitleLine()->setSubTitleAlignment(alignment);
        EXPECT_EQ(panel.getTitleLine()->getLineType(), expected);
    }

    // A greeting screen has the ordinary title once.
    DisplayPicture display(MODELTYPE5311);
    enter(PHONE, true);
    CTitleLine title(displayLayout(MODELTYPE5311, ScreenStyle::ordinary));
    CViewManager::setTitleMode(1);
    title.setSubTitleAlignment(ALIGN_CENTRE);
    EXPECT_EQ(title.getLineType(), 14);
    title.setSubTitleAlignment(ALIGN_CENTRE);
    EXPECT_EQ(title.getLineType(), 15);
}

TEST_F(TitleLine, ItsIconGivesWayToTheEditIndicator) {
    constexpr int ICON = 4, UPPER_CASE = 54, ARROWS = 34;
    DisplayPicture display(MODELTYPE5341);
    enter(OPTIONS, false);
    CTitleLine title(displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    title.setTitleIconType(1);
    EXPECT_EQ(title.fieldValue(ICON), ARROWS);
    title.setEditIndicator(CPanel::EDIT_UPPER, false);
    EXPECT_EQ(title.fieldValue(ICON), UPPER_CASE);
    title.setEditIndicator(CPanel::EDIT_OFF, false);
    EXPECT_EQ(title.fieldValue(ICON), ARROWS);

    // The phone screen has no neighbours while it shows all its lines.
    displayState.phoneScreenAll = 1;
    title.setFieldMLS(455, 0);
    title.setTitleIconType(1);
    EXPECT_EQ(title.fieldValue(ICON), -1);
}

TEST_F(TitleLine, ADividerStandsBetweenTitleAndSubTitle) {
    constexpr int DIVIDER_FIELD = 2, DIVIDER = 173;
    DisplayPicture display(MODELTYPE5311);
    CTitleLine title(displayLayout(MODELTYPE5311, ScreenStyle::ordinary));
    title.setFieldText(u"Options", 0);
    title.setFieldText(u"Sounds", 3);
    title.repaint();
    EXPECT_EQ(title.fieldValue(DIVIDER_FIELD), DIVIDER);
    title.setFieldText(u"", 3);
    title.repaint();
    EXPECT_EQ(title.fieldValue(DIVIDER_FIELD), -1);
}

}  // namespace
