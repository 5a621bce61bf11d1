// Panels with a task of their own come and go while the GUI paints.
#include <gtest/gtest.h>

#include "manager/graphics/panel/localPanel.h"
#include "manager/graphics/panel/screenSaver.h"
#include "platform/taskLib.h"
#include "tests/support/displayPicture.h"

namespace {

TEST(PanelTasks, TheProgressBlocksEndWithTheirPanel) {
    DisplayPicture display(MODELTYPE5341);
    const DisplayLayout& layout = displayLayout(MODELTYPE5341, ScreenStyle::ordinary);
    for (int i = 0; i < 20; ++i) {
        auto panel = makeWidget<CLocalPanel>(0, 0, layout);
        panel->build();
        CQTSurface::getInstance()->AddItem(panel.get());
        panel->start();
        panel->setProgressMode(true);
        panel->setProgressMode(false);
        panel->setProgressMode(true);
        EXPECT_EQ(panel->setLineLabel(0, u"Starting...", true), -1);
        display.paint();
    }
    taskDelay(sysClkRateGet() / 4);
    EXPECT_EQ(taskNameToId("tProgressBlocks"), -1);
}

TEST(PanelTasks, TheScreenSaverShowsAgainAtOnceAfterItWasStopped) {
    DisplayPicture display(MODELTYPE5311);
    auto saver = makeWidget<CScreenSaver>(displayLayout(MODELTYPE5311, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(saver.get());
    const QImage blank = display.paint().copy();
    for (int i = 0; i < 20; ++i) {
        saver->start();
        EXPECT_TRUE(saver->isActive());
        saver->stop();
        EXPECT_FALSE(saver->isActive());
    }
    EXPECT_EQ(display.paint(), blank);
    saver->start();
    for (int tenth = 0; tenth < 50 && display.paint() == blank; ++tenth)
        taskDelay(sysClkRateGet() / 10);
    EXPECT_NE(display.paint(), blank);
    saver.reset();
    taskDelay(sysClkRateGet() / 4);
    EXPECT_EQ(taskNameToId("tScreensaver"), -1);
}

}  // namespace
