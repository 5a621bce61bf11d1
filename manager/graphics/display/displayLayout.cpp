/*
 * Computes a layout for each pair of model and screen style on first use, from one set of measures
 * per display, and then hands out references to the results. makeLayout() stacks strips from the
 * top down, divides the remaining height among the rows of the list, and leaves what the division
 * cannot share out to the soft-key bar. Its steps depend on their order: each strip begins where
 * the last one ended, and the list must be placed before whatever is derived from it.
 */
#include "manager/graphics/display/displayLayout.h"

#include "core/product/modelType.h"

namespace {

// The heights of the lines from top to bottom, and other sizes in pixels. The rows of a list share the remaining
// height.
struct Measures {
    int kind;
    bool colour;
    int width;
    int height;
    int topLine;
    int titleLine;
    int extraLine;   // prompt line, in styles that have one
    int softKeyBar;  // minimum
    int rows;
    int callCentreInfoLine;  // replaces a row of the list
    int callCentreRows;
    int scrollBar;  // width
    DisplayLayout::Margins row;
    int localTop;  // the first line of a local screen (localPanel.h), below the logo
    int localLine;
    int localLines;
};

constexpr Measures SMALL = {DisplayLayout::small, false, 181, 120, 15, 15, 15, 16, 4, 18, 3, 5, {5, 4}, 62, 14, 4};
constexpr Measures MEDIUM = {DisplayLayout::medium, true, 320, 240, 22, 26, 24, 34, 4, 39, 3, 8, {7, 8}, 130, 34, 3};
constexpr Measures LARGE = {DisplayLayout::large, true, 480, 272, 24, 28, 26, 34, 6, 31, 5, 8, {10, 24}, 148, 30, 4};
constexpr Measures LARGE_ALTERNATE = {
    DisplayLayout::largeAlternate, true, 480, 272, 24, 28, 27, 34, 6, 31, 5, 8, {10, 24}, 148, 30, 4};

// In two columns, these four rows fill the MAX_LINES entries of listLine exactly.
constexpr int EIGHT_LINES_ROWS = 4;

bool isCallCentre(ScreenStyle style) {
    return style == ScreenStyle::callCentre || style == ScreenStyle::callCentreTwoColumns;
}

bool hasPromptLine(ScreenStyle style) {
    return style == ScreenStyle::smallOffice || style == ScreenStyle::eightLines;
}

int rowsOf(const Measures& measures, ScreenStyle style) {
    if (style == ScreenStyle::eightLines)
        return EIGHT_LINES_ROWS;
    return isCallCentre(style) ? measures.callCentreRows : measures.rows;
}

// Returns 2 for styles with half-width lines, unless that would exceed MAX_LINES, as it mostly does on a large display.
int columnsOf(ScreenStyle style, int rows) {
    // On the medium display, 2 * 4 rows make 8 lines, which fit. The large one would need 2 * 6 =
    // 12, or 2 * 5 = 10 in a call centre, and so keeps one column.
    const bool halfWidth = style == ScreenStyle::twoColumns || style == ScreenStyle::callCentreTwoColumns ||
                           style == ScreenStyle::eightLines;
    return halfWidth && 2 * rows <= DisplayLayout::MAX_LINES ? 2 : 1;
}

const Measures& measuresOf(int modelType) {
    switch (modelType) {
        case MODELTYPE5308:
        case MODELTYPE5308G:
            return SMALL;
        case MODELTYPE5311:
            return MEDIUM;
        case MODELTYPE5321:
            return LARGE_ALTERNATE;
        // Also serves MODELTYPE_NOTSET, whose layouts stand in for unknown models.
        default:
            return LARGE;
    }
}

void placeRows(DisplayLayout& layout, const CRect& area, int rows, int columns) {
    const int height = area.height() / rows;
    const int width = area.width() / columns;
    layout.listArea = area;
    layout.listColumns = columns;
    layout.listLineCount = rows * columns;
    for (int i = 0; i < layout.listLineCount; ++i)
        layout.listLine[i] = CRect::ofSize(area.left + i / rows * width, area.top + i % rows * height, width, height);
}

void placeSoftKeys(DisplayLayout& layout) {
    layout.softKeyCount = DisplayLayout::MAX_SOFT_KEYS;
    const int width = layout.width / layout.softKeyCount;
    for (int i = 0; i < layout.softKeyCount; ++i)
        layout.softKey[i] = CRect::ofSize(i * width, 0, width, layout.softKeyBar.height());
    // The last key takes the pixels lost by the division: 181 / 4 = 45 would end it at pixel 179,
    // but the display ends at 180.
    layout.softKey.back().right = layout.width - 1;
}

void placeLocalLines(DisplayLayout& layout, const Measures& measures) {
    layout.localMargins = {measures.width / 20, measures.width / 20};
    layout.localLineCount = measures.localLines;
    for (int i = 0; i < measures.localLines; ++i)
        layout.localLine[i] =
            CRect::ofSize(0, measures.localTop + i * measures.localLine, measures.width, measures.localLine);
}

DisplayLayout makeLayout(const Measures& measures, ScreenStyle style) {
    DisplayLayout layout;
    layout.kind = measures.kind;
    layout.colour = measures.colour;
    layout.width = measures.width;
    layout.height = measures.height;
    layout.panel = CRect::ofSize(0, 0, measures.width, measures.height);
    layout.lcdTest = layout.panel;
    layout.brightnessLevels = 5;
    layout.contrastLevels = 15;
    layout.volumeLevels = measures.kind == DisplayLayout::medium ? 16 : 8;  // one per volume step

    int top = 0;
    // Cuts the next full-width strip and moves `top` below it, so the calls must follow the order
    // of the lines on the display.
    auto strip = [&](int height) {
        top += height;
        return CRect::ofSize(0, top - height, measures.width, height);
    };
    layout.topLine = strip(measures.topLine);
    layout.titleLine = strip(measures.titleLine);
    // Both lines share the title's place unless the style gives one of them a strip of its own
    // below; no style does so for both.
    layout.promptLine = layout.titleLine;
    layout.infoLine = layout.titleLine;
    if (isCallCentre(style))
        layout.infoLine = strip(measures.callCentreInfoLine);
    else if (hasPromptLine(style))
        layout.promptLine = strip(measures.extraLine);

    // Without colours, a selected row would merge with the black lines around the list.
    const int gap = measures.colour ? 0 : 1;
    top += gap;
    const int rows = rowsOf(measures, style);
    // `top` already includes the gap above the list, so only the one below is subtracted here.
    // Small display, ordinary style: (120 - 31 - 1 - 16) / 4 = 18 pixels a row.
    const int rowHeight = (measures.height - top - gap - measures.softKeyBar) / rows;
    const CRect list = {measures.scrollBar, top, measures.width - 1, top + rows * rowHeight - 1};
    placeRows(layout, list, rows, columnsOf(style, rows));
    // A copy, so it has to follow placeRows().
    layout.listBox = layout.listLine;
    layout.webImage = list;
    layout.scrollBarLeft = 0;
    layout.scrollBarRight = measures.scrollBar - 1;
    // Starts at 0 rather than list.left, so that it covers the scroll bar too.
    layout.symbolOverlay = {0, list.top, list.right, list.bottom};

    layout.rowMargins = measures.row;
    layout.lineMargins = {2, 2};
    // Lines up the title with the text of the rows, which start to the right of the scroll bar: 8
    // + 7 = 15 pixels on the medium display.
    if (measures.colour)
        layout.lineMargins = {list.left + measures.row.left, measures.row.right};

    // Reaches to the bottom edge, and so absorbs the remainder of the rows. Medium display,
    // ordinary style: 158 / 4 = 39 leaves 2 pixels, and the bar is 36 high instead of 34.
    layout.softKeyBar = {0, list.bottom + 1 + gap, measures.width - 1, measures.height - 1};
    placeSoftKeys(layout);
    placeLocalLines(layout, measures);
    return layout;
}

}  // namespace

const DisplayLayout& displayLayout(int modelType, ScreenStyle style) {
    constexpr int STYLES = static_cast<int>(ScreenStyle::styles);
    // Built by the first call, which C++ makes thread-safe, and constant afterwards, so callers
    // can keep the references without a lock.
    static const auto layouts = [] {
        std::array<std::array<DisplayLayout, STYLES>, MODELTYPE_NOTSET + 1> all;
        for (int model = 0; model <= MODELTYPE_NOTSET; ++model)
            for (int i = 0; i < STYLES; ++i)
                all[model][i] = makeLayout(measuresOf(model), static_cast<ScreenStyle>(i));
        return all;
    }();
    // Guards the index into the table. `style` is not checked: it must be one of those before
    // ScreenStyle::styles.
    const bool known = modelType >= 0 && modelType <= MODELTYPE_NOTSET;
    return layouts[known ? modelType : MODELTYPE_NOTSET][static_cast<int>(style)];
}

const DisplayLayout& ordinaryLayout() {
    return displayLayout(eModelType, ScreenStyle::ordinary);
}
