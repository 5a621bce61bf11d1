/*
 * Follows one browser page on a single display from drawing to pixels. The test shows an empty web
 * panel and keeps its image, then draws rows and a picture, which must stay invisible until
 * showBrowserPage() hands the page over. After that it compares the images for different scroll
 * positions and for a row with and without focus.
 */
#include "manager/graphics/screen/browserPage.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "core/taskNumbers.h"
#include "manager/graphics/panel/webPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "tests/support/displayPicture.h"

namespace {

TEST(BrowserPage, IsDrawnRowByRowAndShownAsACopy) {
    DisplayPicture display(MODELTYPE5311);
    CViewManager& manager = *CViewManager::getInstance();
    // The unchecked cast relies on PANEL_WEB, which asks for a panel of this class.
    auto* panel = static_cast<CWebPanel*>(manager.getOrCreatePanel(TASK_WBMONITOR, 0, 0, PANEL_WEB));
    panel->setTitle(u"Canteen", false);
    manager.setCurrentScrollPanel(TASK_WBMONITOR, 0, 0);
    manager.showScreen(TASK_WBMONITOR);
    // Copied, so that later painting cannot change the image it is compared with.
    const QImage empty = display.paint().copy();

    ClearScreenArea(0xffffff);
    const std::u16string text = u"Today the canteen serves soup, เส้นก๋วยเตี๋ยว and 饺子 until two o'clock.";
    const int below = DrawBrowserTextRow({.text = text});
    EXPECT_EQ(below, 2);
    int line =
        DrawBrowserIconRow({.text = u"Call the kitchen", .line = below, .underlined = true, .textColour = 0x0000c0});
    line = DrawBrowserCheckRow({.text = u"Soup", .line = line}, true);
    line = DrawBrowserCheckRow({.text = u"Salad", .line = line}, false);
    line = DrawBrowserTextRow({.text = u"[4711]", .line = line, .alignment = 'C', .oneLine = true, .cursor = 5});
    const unsigned char chequered[] = {0xaa, 0x55, 0xaa, 0x55, 0xaa, 0x55, 0xaa, 0x55};
    CBrowserImage picture(8, 8, chequered);
    picture.firstLine = line;
    // A picture returns the last line it touches, while the row functions return the next free
    // one.
    EXPECT_EQ(picture.draw(line), line);
    EXPECT_EQ(DrawBrowserTextRow({.text = text, .line = BROWSER_LINES - 1}), BROWSER_LINES);  // cut at the end
    EXPECT_EQ(display.paint(), empty);                                                        // not yet handed over

    // Hands the page over before scrolling and painting, so each image includes what was drawn
    // since the last call. The pictures are saved only if DISPLAY_PICTURES names a directory.
    const auto show = [&](int firstLine, const char* name) {
        showBrowserPage();
        panel->setScrollPosition(firstLine, line + 1);
        if (const char* directory = std::getenv("DISPLAY_PICTURES"))
            display.save(std::string(directory) + "/" + name + ".png");
        return display.paint().copy();
    };
    const QImage top = show(0, "browser-top");
    EXPECT_NE(top, empty);
    DrawImageInverted(below, true, 0x0000c0, 0xffffff);
    EXPECT_NE(show(0, "browser-focus"), top);
    DrawImageInverted(below, false, 0x0000c0, 0xffffff);
    EXPECT_EQ(show(0, "browser-plain"), top);
    EXPECT_NE(show(4, "browser-below"), top);
    // The view manager is a singleton, so its panels would otherwise outlive the test.
    manager.reset();
}

}  // namespace
