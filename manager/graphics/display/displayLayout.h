// Where everything stands on the display: one fixed layout for each phone model and screen style.
#pragma once

#include <array>

#include "manager/graphics/display/geometry.h"

// Rectangles of widgets are relative to their parent. Panels fill the display, so their lines are in display pixels;
// soft keys are relative to the soft-key bar, cells to the line-widget area.
struct DisplayLayout {
    static constexpr int MOST_LINES = 8;
    static constexpr int MOST_SOFT_KEYS = 4;
    static constexpr int LINE_KEYS_A_SIDE = 4;

    enum Kind { small = 3, medium = 4, large = 12, largeAlternate = 15 };
    // Room beside the texts of a line.
    struct Margins {
        int left = 0;
        int right = 0;
        bool operator==(const Margins&) const = default;
    };

    int kind = small;  // 181 x 120, 320 x 240, 480 x 272, 480 x 272 with larger text
    bool colour = false;
    int width = 0;
    int height = 0;

    CRect topLine;  // the status line above every panel
    CRect panel;
    CRect titleLine;
    CRect promptLine;     // the title line where the style has no line of its own for it
    CRect infoLine;       // likewise
    Margins lineMargins;  // of these lines: in line with the rows, where there is room for that

    CRect listArea;         // all rows, without the scroll bar
    int listLineCount = 0;  // lines on the screen: down the first column, then down the second
    int listColumns = 1;
    std::array<CRect, MOST_LINES> listLine;
    std::array<CRect, MOST_LINES> listBox;  // equally high rows without gaps: the browser's page is drawn in them
    Margins rowMargins;
    int scrollBarLeft = 0;
    int scrollBarRight = 0;
    CRect webImage;
    CRect symbolOverlay;

    int localLineCount = 0;  // the phone's own screens: start-up, local procedures
    std::array<CRect, MOST_LINES> localLine;
    Margins localMargins;

    CRect softKeyBar;
    int softKeyCount = 0;
    std::array<CRect, MOST_SOFT_KEYS> softKey;

    CRect lineWidgetArea;
    int lineWidgetCount = 0;
    std::array<CRect, MOST_LINES> lineWidget;

    CRect lcdTest;
    int brightnessLevels = 0;  // longest level bars
    int contrastLevels = 0;
    int volumeLevels = 0;

    bool isLarge() const { return kind == large || kind == largeAlternate; }
    bool operator==(const DisplayLayout&) const = default;
};

enum class ScreenStyle {
    ordinary,    // the prompt stands on the title line
    twoColumns,  // half-width lines, as many in each column as there are rows
    callCentre,  // with an information line under the title
    callCentreTwoColumns,
    smallOffice,  // with a prompt line under the title
    eightLines,   // the same with two columns of four half-width lines
    styles,
};

// Of the given model; lives as long as the process.
const DisplayLayout& displayLayout(int modelType, ScreenStyle style);
const DisplayLayout& ordinaryLayout();  // of this phone
