/*
 * Checks the table of screen layouts for each combination of model and style, including the value
 * for a model that is not set. The rectangles used together must not be empty, must lie within
 * their surroundings and must not overlap.
 */
#include "manager/graphics/display/displayLayout.h"

#include <gtest/gtest.h>

#include <vector>

#include "core/product/modelType.h"

namespace {

void expectApart(const std::vector<CRect>& places, const CRect& within) {
    // A place lies inside if cutting it to the surroundings leaves it unchanged. Comparing only
    // with earlier places covers each pair once.
    for (size_t i = 0; i < places.size(); ++i) {
        EXPECT_FALSE(places[i].isEmpty()) << i;
        EXPECT_EQ(places[i].intersected(within), places[i]) << i;
        for (size_t k = 0; k < i; ++k)
            EXPECT_TRUE(places[i].intersected(places[k]).isEmpty()) << i << " and " << k;
    }
}

TEST(DisplayLayout, NothingOverlapsOnAnyModelAndStyle) {
    for (int model = 0; model <= MODELTYPE_NOTSET; ++model)
        for (int style = 0; style < static_cast<int>(ScreenStyle::styles); ++style) {
            SCOPED_TRACE("model " + std::to_string(model) + ", style " + std::to_string(style));
            const DisplayLayout& layout = displayLayout(model, static_cast<ScreenStyle>(style));
            std::vector<CRect> places = {layout.topLine, layout.titleLine, layout.softKeyBar};
            // A prompt or info line with the same rectangle as the title is left out, as it would
            // count as overlapping it.
            for (const CRect& extra : {layout.promptLine, layout.infoLine})
                if (extra != layout.titleLine)
                    places.push_back(extra);
            places.push_back(
                {layout.scrollBarLeft, layout.listLine[0].top, layout.scrollBarRight, layout.listLine[0].bottom});
            for (int i = 0; i < layout.listLineCount; ++i)
                places.push_back(layout.listLine[i]);
            expectApart(places, layout.panel);
            // Soft keys are placed relative to their bar, so the surroundings start at 0, 0.
            expectApart({layout.softKey.begin(), layout.softKey.end()},
                        CRect::ofSize(0, 0, layout.softKeyBar.width(), layout.softKeyBar.height()));
            // Checked on their own and not against the rows of the list.
            expectApart({layout.localLine.begin(), layout.localLine.begin() + layout.localLineCount}, layout.panel);
        }
}

}  // namespace
