// The base class for tests of whole screens, with the phone model as the parameter. If DISPLAY_PICTURES=directory is
// set in the environment, the pictures are saved there.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/shownTexts.h"
#include "manager/graphics/widget/cursorTask.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

// Deletes every panel and waits for the tasks that the panels have started, which must not run during exit.
inline void endScreens() {
    CursorTask::getInstance()->stop();
    CViewManager::getInstance()->reset();
    for (int task = 0; (task = taskNameToId("tScreensaver")) > 0;)
        taskJoin(task, WAIT_FOREVER);
}

class ScreenTest : public testing::TestWithParam<int> {
protected:
    ScreenTest() { setPhoneRoot(root.path()); }
    ~ScreenTest() override {
        endScreens();
        setPhoneRoot("");
    }

    QImage look(const std::string& name) {
        if (const char* directory = std::getenv("DISPLAY_PICTURES"))
            display.save(std::string(directory) + "/" + name + "-" + std::to_string(GetParam()) + ".png");
        return display.paint().copy();
    }
    static QImage part(const QImage& picture, const CRect& place) {
        return picture.copy(place.left, place.top, place.width(), place.height());
    }

    TemporaryRoot root;  // for the log and the settings
    DisplayPicture display{GetParam()};
    const DisplayLayout& layout = displayLayout(GetParam(), ScreenStyle::ordinary);
    CViewManager& views = *CViewManager::getInstance();
};

inline const auto THREE_DISPLAYS = testing::Values(MODELTYPE5308, MODELTYPE5311, MODELTYPE5341);
inline const auto ONE_DISPLAY = testing::Values(MODELTYPE5311);
