/*
 * Checks the arithmetic of a scrolled list, without a display. ListPosition is given the number of
 * rows, and of columns if there are several, then the number of lines, and afterwards tells which
 * line is at the top and which is selected. One table tries the moves from a fixed start, the
 * other follows the lines into their places on a page with two columns.
 */
#include "manager/graphics/screen/listPosition.h"

#include <gtest/gtest.h>

#include <functional>
#include <vector>

namespace {

// Selecting a line outside the list changes nothing, whereas moving past an end stops at that end.
// A page moves both numbers by the four rows: from 2 and 5 to 6 and 9. Upwards the top stops at 0
// while the selection goes from 5 to 1.
TEST(ListPosition, MovesWithinTheListAndKeepsTheSelectionOnTheScreen) {
    struct Case {
        const char* what;
        std::function<void(ListPosition&)> move;
        int first;
        int selected;
    };
    // Starts at line 5 of ten, the last of the four lines on the screen.
    const std::vector<Case> cases = {
        {"next line", [](ListPosition& list) { list.moveSelection(1); }, 3, 6},
        {"line above the screen", [](ListPosition& list) { list.select(1); }, 1, 1},
        {"line on the screen", [](ListPosition& list) { list.select(3); }, 2, 3},
        {"line outside", [](ListPosition& list) { list.select(10); }, 2, 5},
        {"up past the start", [](ListPosition& list) { list.moveSelection(-20); }, 0, 0},
        {"page down", [](ListPosition& list) { list.turnPage(1); }, 6, 9},
        {"page up", [](ListPosition& list) { list.turnPage(-1); }, 0, 1},
        {"without a selection", [](ListPosition& list) { list.scrollRows(3); }, 5, 5},
        {"given page", [](ListPosition& list) { list.selectOnPage(9, 8); }, 8, 9},
        {"given page longer than the screen", [](ListPosition& list) { list.selectOnPage(7, 0); }, 4, 7},
        {"shorter list", [](ListPosition& list) { list.setLineCount(3); }, 0, 2},
        {"empty list", [](ListPosition& list) { list.setLineCount(0); }, 0, 0},
    };
    for (const Case& step : cases) {
        ListPosition list(4);
        // The count comes before the selection, because a line that the list does not have cannot
        // be selected.
        list.setLineCount(10);
        list.select(5);
        step.move(list);
        EXPECT_EQ(list.firstVisibleLine(), step.first) << step.what;
        EXPECT_EQ(list.selectedLine(), step.selected) << step.what;
    }
}

// The lamps beside the rows follow the same rule.
TEST(ListPosition, KeepsEveryLineInItsColumn) {
    struct Case {
        int rows, count, first;
        std::vector<int> lines;  // the left column from top to bottom, then the right
    };
    const std::vector<Case> cases = {
        {4, 24, 8, {8, 9, 10, 11, 12, 13, 14, 15}},
        {4, 10, 2, {2, 3, 8, 9, 6, 7, -1, -1}},
        {4, 13, 8, {8, 9, 10, 11, 12, -1, -1, -1}},
        {3, 8, 2, {2, 6, 7, 5, -1, -1}},
    };
    for (const Case& page : cases) {
        ListPosition list(page.rows, 2);
        list.setLineCount(page.count);
        // Selects the first line of the page and puts it at the top.
        list.selectOnPage(page.first, page.first);
        std::vector<int> lines;
        for (int slot = 0; slot < list.slotCount(); ++slot) {
            lines.push_back(list.lineAt(slot));
            // slotOf() has to undo lineAt(); an empty place holds -1, for which there is no slot.
            EXPECT_EQ(list.slotOf(lines.back()), lines.back() < 0 ? -1 : slot);
        }
        EXPECT_EQ(lines, page.lines);
        EXPECT_EQ(list.slotOf(0), -1);
    }
}

}  // namespace
