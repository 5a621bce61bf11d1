// The positions of everything on the display: a fixed layout for each phone model and screen style.
#pragma once

#include <array>

#include "manager/graphics/display/geometry.h"

// All values are in pixels unless their names say otherwise. Coordinates are relative to the display, but those of
// `softKey` to softKeyBar, and those of `lineWidget` to lineWidgetArea.
struct DisplayLayout {
    static constexpr int MAX_LINES = 8;
    static constexpr int MAX_SOFT_KEYS = 4;
    static constexpr int LINE_KEYS_PER_SIDE = 4;  // on a phone with line keys on both sides of its display

    enum Kind {
        small = 3,            // 181 x 120, black and white
        medium = 4,           // 320 x 240
        large = 12,           // 480 x 272
        largeAlternate = 15,  // 480 x 272, for the model with larger text
    };
    struct Margins {  // at both ends of a line
        int left = 0;
        int right = 0;
        bool operator==(const Margins&) const = default;
    };

    int kind = small;     // a Kind
    bool colour = false;  // false for a black-and-white display
    int width = 0;
    int height = 0;

    CRect topLine;  // the status line, which covers the top of every panel
    CRect panel;    // the whole display
    CRect titleLine;
    CRect promptLine;     // equal to titleLine in styles without a prompt line
    CRect infoLine;       // equal to titleLine in styles without an information line
    Margins lineMargins;  // of the title, prompt and information lines

    // The list. Its lines are numbered down the first column, then down the second.
    CRect listArea;         // all lines, without the scroll bar
    int listLineCount = 0;  // in all columns
    int listColumns = 1;
    std::array<CRect, MAX_LINES> listLine;
    std::array<CRect, MAX_LINES> listBox;  // the lines of a web page, equal to listLine
    Margins rowMargins;                    // of the lines of a list
    int scrollBarLeft = 0;                 // the first and the last pixel column of the scroll bar
    int scrollBarRight = 0;
    CRect webImage;       // the visible part of a web page
    CRect symbolOverlay;  // the symbol picker

    // The phone's own screens (localPanel.h), for example during startup: a logo with lines below it.
    int localLineCount = 0;
    std::array<CRect, MAX_LINES> localLine;
    Margins localMargins;

    CRect softKeyBar;
    int softKeyCount = 0;
    std::array<CRect, MAX_SOFT_KEYS> softKey;

    // The line widgets (auxWidget.h). Currently unused: the count is 0.
    CRect lineWidgetArea;
    int lineWidgetCount = 0;
    std::array<CRect, MAX_LINES> lineWidget;

    CRect lcdTest;  // the test pattern

    // The number of cells in the level bar of each setting.
    int brightnessLevels = 0;
    int contrastLevels = 0;
    int volumeLevels = 0;

    bool isLarge() const { return kind == large || kind == largeAlternate; }
    bool operator==(const DisplayLayout&) const = default;
};

enum class ScreenStyle {
    ordinary,              // the prompt is on the title line
    twoColumns,            // like ordinary, but in two columns, except on a large display
    callCentre,            // with an information line below the title
    callCentreTwoColumns,  // like callCentre, but in two columns, except on a large display
    smallOffice,           // with a prompt line below the title
    eightLines,            // like smallOffice, but in two columns of four lines
    styles,                // the number of styles
};

// `modelType` is a ModelTypeNumber, such as MODELTYPE5311; an unknown one gets the layout of the large display. The
// layouts are never destroyed.
const DisplayLayout& displayLayout(int modelType, ScreenStyle style);
const DisplayLayout& ordinaryLayout();  // of this phone, in the ordinary style
