/*
 * Checks how a recorder attached to the surface turns drawing calls into the lines of text that
 * can still be seen. Each test passes its drawing to readAfter, which provides the painter, runs
 * the drawing under the display lock and returns the recorded lines.
 */
#include "manager/graphics/surface/textRecorder.h"

#include <gtest/gtest.h>

#include <QPainter>

#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/surface/qtSurface.h"
#include "tests/support/displayPicture.h"

namespace {

// Draws on a picture of 300 x 100 pixels as widgets do, and returns the visible texts.
template <typename Draw>
std::string readAfter(Draw draw) {
    DisplayPicture display(MODELTYPE5341);
    DisplayLock lock;
    CQTSurface& surface = *CQTSurface::getInstance();
    TextRecorder recorder;
    QImage picture(300, 100, QImage::Format_RGB32);
    QPainter painter(&picture);
    painter.setClipRect(picture.rect());
    surface.SetPainter(&painter);
    surface.setRecorder(&recorder);
    draw(surface, painter);
    // Recorder and painter are local, so the shared surface must let go of both before they are
    // destroyed.
    surface.setRecorder(nullptr);
    surface.SetPainter(nullptr);
    return recorder.lines();
}

void write(CQTSurface& surface, int x, int baseline, const char16_t* text) {
    surface.DrawText(x, baseline, -1, text, COLOUR_BLACK);
}

// The shift by 10 puts the name at a baseline of 30, close enough to 32 to share a line with the
// number. The order of drawing does not matter, and the space at the end of the line is dropped.
TEST(TextRecorder, ReadsLinesFromTheTopAndTextsFromTheLeft) {
    EXPECT_EQ(readAfter([](CQTSurface& surface, QPainter& painter) {
                  write(surface, 5, 80, u"Back");
                  write(surface, 150, 32, u" 4711 ");
                  painter.translate(0, 10);
                  write(surface, 5, 20, u"Zoë משה");
              }),
              "Zoë משה  4711\nBack\n");
}

TEST(TextRecorder, LeavesOutWhatIsCoveredOrCutOff) {
    EXPECT_EQ(readAfter([](CQTSurface& surface, QPainter& painter) {
                  write(surface, 5, 20, u"Under the menu");
                  write(surface, 5, 90, u"Beside it");
                  surface.FillRect(0, 0, 300, 60, COLOUR_NONE, COLOUR_WHITE);
                  write(surface, 5, 50, u"Menu");
                  surface.FillRect(0, 0, 300, 60, COLOUR_BLACK, COLOUR_NONE);  // a frame does not cover texts
                  painter.setClipRect(0, 0, 40 + surface.textWidth(u"Cut"), 100);
                  write(surface, 40, 20, u"Cut off here");
              }),
              "Cut\nMenu\nBeside it\n");
}

// The whole text is drawn again, but only within the width of one letter. It must neither appear
// twice nor be split.
TEST(TextRecorder, KeepsTheCharacterUnderACursorInItsText) {
    EXPECT_EQ(readAfter([](CQTSurface& surface, QPainter&) {
                  write(surface, 5, 20, u"Anna");
                  const int x = 5 + surface.textWidth(u"A");
                  surface.InvertText(5, 20, u"Anna", CRect::ofSize(x, 0, surface.textWidth(u"n"), 25), COLOUR_BLACK);
              }),
              "Anna\n");
}

}  // namespace
