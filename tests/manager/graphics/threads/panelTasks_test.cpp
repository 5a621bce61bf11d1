// Creates and deletes panels, some of which have their own task, while the GUI paints.
#include <gtest/gtest.h>

#include <atomic>
#include <cstdlib>
#include <functional>

#include "core/keys/keyCodes.h"
#include "core/product/modelType.h"
#include "manager/data/setting.h"
#include "manager/graphics/offered/softKeyTemplates.h"
#include "manager/graphics/panel/idlePanel.h"
#include "manager/graphics/panel/localPanel.h"
#include "manager/graphics/panel/screenSaver.h"
#include "manager/graphics/panel/webPanel.h"
#include "manager/graphics/screen/guiTask.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/displayWindow.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/widget/cursorTask.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/pictureDrive.h"
#include "tests/support/displayPicture.h"
#include "tests/support/soon.h"

namespace {

constexpr auto TIMEOUT = 30s;

// Returns whether a good part of the display has approximately this colour.
bool displayShows(QColor colour) {
    // CLOSE limits the summed differences of red, green and blue, MANY is the number of points
    // needed. A point of 250, 5, 0 differs from pure red by 10 and counts.
    constexpr int CLOSE = 16, MANY = 1000;
    const QImage picture = Scene::instance().picture();
    int found = 0;
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x) {
            const QColor point = picture.pixelColor(x, y);
            found += std::abs(point.red() - colour.red()) + std::abs(point.green() - colour.green()) +
                         std::abs(point.blue() - colour.blue()) <
                     CLOSE;
        }
    return found > MANY;
}

template <typename Panel>
WidgetPointer<Panel> shownPanel() {
    // The caller owns the panel, which stays on the display until the returned pointer is
    // destroyed. It is built before the surface gets it, so that no unfinished panel is painted.
    auto panel = makeWidget<Panel>(0, 0, displayLayout(eModelType, ScreenStyle::ordinary));
    panel->build();
    CQTSurface::getInstance()->AddItem(panel.get());
    panel->start();
    return panel;
}

class PanelTasks : public testing::Test, public PictureDrive {
protected:
    void SetUp() override {
        setenv("QT_QPA_PLATFORM", "offscreen", 1);
        // Set before the GUI task starts, since that task and the panels take their layout from
        // the model.
        eModelType = MODELTYPE5311;
        m_gui = taskSpawn("tQTGui", 240, 0, 0, [this] {
            static char name[] = "display", *arguments[] = {name, nullptr};
            return tQTGuiMain(1, arguments, m_ready);
        });
        // Nothing may be shown until the GUI task has reported that it is ready.
        ASSERT_EQ(semTake(m_ready, TIMEOUT), 0);
    }

    // The task of an animation ends when its widget is deleted.
    void TearDown() override {
        // Deleting the views also ends the screen saver. Both animation tasks have to be gone
        // before the window closes, as they would otherwise go on using it.
        views.reset();
        EXPECT_TRUE(soon([] { return taskNameToId("tScreensaver") == -1 && taskNameToId("tProgressBlocks") == -1; }));
        CursorTask::getInstance()->stop();
        closeDisplayWindow();
        EXPECT_EQ(taskJoin(m_gui, TIMEOUT), 0);
        // The GUI task was given this semaphore, so it is deleted only after that task has ended.
        semDelete(m_ready);
    }

    CViewManager& views = *CViewManager::getInstance();

private:
    const int m_ready = semBCreate(0, 0);
    int m_gui = 0;
};

TEST_F(PanelTasks, TheProgressBlocksMoveAfterTheyWereSwitchedOffAndOn) {
    const auto panel = shownPanel<CLocalPanel>();
    // Ends with switching on twice, so a repeated request is covered as well as a restart.
    for (const bool on : {true, false, true, true})
        panel->setProgressMode(on);
    // The panel is not touched any more, so any difference from this picture comes from the moving
    // blocks.
    const QImage first = Scene::instance().picture();
    EXPECT_TRUE(soon([&] { return Scene::instance().picture() != first; }));
}

TEST_F(PanelTasks, TheScreenSaverShowsTheLogoOrTheConfiguredPictureOrThoseOfADrive) {
    // Hiding the screen saver first makes it start anew, with the setting, file or drive that has
    // just changed.
    const auto showAgain = [&] {
        views.showScreenSaver(false);
        views.showScreenSaver(true);
    };
    setSetting<eDATA_SCREENSAVER>("own.jpg");
    showAgain();
    EXPECT_TRUE(soon([] { return !Scene::instance().picture().allGray(); })) << "the logo, while the file is missing";

    addPicture("/VelorDir/customerdata/lang/own.jpg", 900, 300, Qt::green);
    showAgain();
    // The green picture does not fill the display, so white must be visible beside it.
    EXPECT_TRUE(soon([] { return displayShows(Qt::green) && displayShows(Qt::white); }));

    addPicture("/run/mnt/h323_usb/Holiday/a.jpg", 200, 100, Qt::red);
    addPicture("/run/mnt/h323_usb/Holiday/b.jpg", 200, 100, Qt::blue);
    attach("\\Holiday");
    showAgain();
    bool red = false, blue = false;
    // The pictures of the drive may appear one after the other, so each colour is remembered once
    // seen. The single & evaluates both sides on every try, whereas && would not look for blue
    // until red had been found.
    EXPECT_TRUE(soon([&] { return (red |= displayShows(Qt::red)) & (blue |= displayShows(Qt::blue)); }));
    // The pictures of a drive are small and stand on black. Its disappearance below shows that the
    // screen saver is gone.
    EXPECT_TRUE(displayShows(Qt::black));

    views.showScreenSaver(false);
    EXPECT_FALSE(displayShows(Qt::black));
}

// --- Four tasks at once ---

void enterText(int round) {
    const auto panel = shownPanel<CPanel>();
    CSoftkeyPanel::Records keys;
    // The inner call fills the keys and returns their number before the panel receives them.
    panel->setSoftKeys(keys.data(), prepareSKTemplate(round % 109, keys.data(), CSoftkeyPanel::KEYS), true);
    panel->setTitle(u"Title", true);
    panel->getTitleLine()->setTitleIconType(round % 4);
    panel->setPrompt(round % 2 ? u"Prompt" : nullptr, ALIGN_LEFT, true);
    panel->setEditMode(1 + round % 6, round % 4, CAppLine::LIST_ROW, CSoftkeyPanel::EDIT_SET_SAVE);
    for (int tap = 0; tap < 10; ++tap) {
        // Three taps in a row go to the same digit, so candidates are stepped through before the
        // next key: round 0 taps 0, 0, 0, 1, 1, 1 and so on.
        panel->handleEditKey(KEY_NUM_0 + (round + tap / 3) % 10);
        panel->handleKey((round + tap) % 4);
        panel->handleEditKey(KEY_NavLeft + (round + tap) % 7);
    }
    taskDelay(10ms);
}

void showProgress(int round) {
    const auto panel = shownPanel<CLocalPanel>();
    panel->setLineLabel(1, u"Starting...", true);
    for (const bool on : {true, false, true})
        panel->setProgressMode(on);
    taskDelay(round % 50 == 0 ? 1010ms : 10ms);  // sometimes the panel is deleted just as the blocks move
}

void browse(int round) {
    // Two panels lie on the display at once. The web panel is made last and deleted first.
    const auto idle = shownPanel<CIdlePanel>();
    const auto panel = shownPanel<CWebPanel>();
    panel->setScrollPosition(round % 100, 96);
    panel->setTitleIconType(round % 4);
    panel->setEditModeForInput(CPanel::EDIT_LOWER, round % 4, round % 2, round % 3);
    panel->handleEditKey(KEY_NUM_0 + round % 10);
    taskDelay(10ms);
}

void saveScreen(int round) {
    const auto saver = makeWidget<CScreenSaver>(displayLayout(eModelType, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(saver.get());
    saver->start();
    // Every third round removes the drive and the others attach one, while the screen saver may be
    // loading its pictures. The delay of 0, 10 or 20 ms shifts the moment at which it is stopped.
    round % 3 ? PictureDrive::attach("") : CUsbPictures::getInstance()->driveRemoved();
    taskDelay(round % 3 * 10ms);
    // Restarted without a pause, so the new start can meet what the old one has not finished yet.
    saver->stop();
    saver->start();
    taskDelay(10ms);
}

// DISPLAY_TEST_SECONDS sets the duration, 2 seconds by default.
TEST_F(PanelTasks, FourTasksMakeAndDeletePanelsOfEveryKind) {
    constexpr void (*WORK[])(int) = {enterText, showProgress, browse, saveScreen};
    constexpr int TASKS = std::size(WORK);
    addPicture("/run/mnt/h323_usb/Pictures/a.jpg", 200, 100);

    std::atomic<bool> running{true};
    std::vector<int> tasks;
    for (int task = 0; task < TASKS; ++task)
        tasks.push_back(taskSpawn("tPanels" + std::to_string(task), 150, 0, 0, [&, task] {
            // Each task goes through the four kinds of work in turn, beginning at a different one,
            // and does each at least once even if the time is already over. Task 1 in round 5
            // calls browse with 1 + 5 / 4 = 2.
            for (int round = 0; running || round < TASKS; ++round)
                WORK[(task + round) % TASKS](task + round / TASKS);
            return 0;
        }));
    const char* seconds = std::getenv("DISPLAY_TEST_SECONDS");
    taskDelay((seconds ? std::atoi(seconds) : 2) * 1s);
    running = false;
    // The tasks refer to the flag on this stack, so the test waits for them before it returns.
    for (const int task : tasks)
        ASSERT_EQ(taskJoin(task, TIMEOUT), 0);
}

}  // namespace
