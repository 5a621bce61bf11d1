/*
 * Computes the window's geometry in pixels from the layout of the phone's display. The display is
 * placed first, since the soft keys below it and the line keys beside it are measured from its
 * rectangle. The blocks of fixed keys follow, then the handset, the hint and the window's size,
 * which depend on where the blocks end. Keys and lamps go into separate lists, even where a lamp
 * stands on a key.
 */
#include "manager/graphics/desk/deskLayout.h"

#include <algorithm>

#include "manager/graphics/display/displayLayout.h"

namespace {

// Blocks of keys below the display, each a grid of its own.
enum Block { FUNCTIONS, AUDIO, NAVIGATION, DIAL_PAD };

// The column and row count from 0 within the block's own grid. pcKeyName stays empty where the
// label already tells the PC's key, as on the digits and arrows.
struct KeyRow {
    KeyCode code;
    Block block;
    int column;
    int row;
    const char* label;
    const char* letters;
    int pcKey;
    const char* pcKeyName;
    int led;  // -1: it has none
};

// clang-format off: a row a line
constexpr KeyRow KEYS[] = {
    {KEY_Phone, FUNCTIONS, 0, 0, "Phone", "", Qt::Key_Escape, "Esc", -1},
    {KEY_A_MENU, FUNCTIONS, 1, 0, "Menu", "", Qt::Key_M, "M", -1},
    {KEY_Contacts, FUNCTIONS, 0, 1, "Contacts", "", Qt::Key_C, "C", -1},
    {KEY_CallLog, FUNCTIONS, 1, 1, "History", "", Qt::Key_H, "H", LAMP_HISTORY},
    {KEY_Msg, FUNCTIONS, 0, 2, "Message", "", Qt::Key_E, "E", LAMP_MESSAGE},
    {KEY_Forward, FUNCTIONS, 1, 2, "Forward", "", Qt::Key_F, "F", LAMP_FORWARD},
    {KEY_Mute, AUDIO, 0, 0, "Mute", "", Qt::Key_U, "U", LAMP_MUTE},
    {KEY_VolDn, AUDIO, 1, 0, "Vol \u2212", "", Qt::Key_Minus, "\u2212", -1},
    {KEY_VolUp, AUDIO, 2, 0, "Vol +", "", Qt::Key_Plus, "+", -1},
    {KEY_Headset, AUDIO, 3, 0, "Headset", "", Qt::Key_D, "D", LAMP_HEADSET},
    {KEY_Speaker, AUDIO, 4, 0, "Speaker", "", Qt::Key_S, "S", LAMP_SPEAKER},
    {KEY_NavUp, NAVIGATION, 1, 0, "\u25B2", "", Qt::Key_Up, "", -1},
    {KEY_NavLeft, NAVIGATION, 0, 1, "\u25C0", "", Qt::Key_Left, "", -1},
    {KEY_NavOk, NAVIGATION, 1, 1, "OK", "", Qt::Key_Return, "Enter", -1},
    {KEY_NavRight, NAVIGATION, 2, 1, "\u25B6", "", Qt::Key_Right, "", -1},
    {KEY_NavDown, NAVIGATION, 1, 2, "\u25BC", "", Qt::Key_Down, "", -1},
    {KEY_NavUpPage, NAVIGATION, 2, 0, "Page \u25B2", "", Qt::Key_PageUp, "", -1},
    {KEY_NavDownPage, NAVIGATION, 2, 2, "Page \u25BC", "", Qt::Key_PageDown, "", -1},
    {KEY_NUM_1, DIAL_PAD, 0, 0, "1", "", Qt::Key_1, "", -1},
    {KEY_NUM_2, DIAL_PAD, 1, 0, "2", "ABC", Qt::Key_2, "", -1},
    {KEY_NUM_3, DIAL_PAD, 2, 0, "3", "DEF", Qt::Key_3, "", -1},
    {KEY_NUM_4, DIAL_PAD, 0, 1, "4", "GHI", Qt::Key_4, "", -1},
    {KEY_NUM_5, DIAL_PAD, 1, 1, "5", "JKL", Qt::Key_5, "", -1},
    {KEY_NUM_6, DIAL_PAD, 2, 1, "6", "MNO", Qt::Key_6, "", -1},
    {KEY_NUM_7, DIAL_PAD, 0, 2, "7", "PQRS", Qt::Key_7, "", -1},
    {KEY_NUM_8, DIAL_PAD, 1, 2, "8", "TUV", Qt::Key_8, "", -1},
    {KEY_NUM_9, DIAL_PAD, 2, 2, "9", "WXYZ", Qt::Key_9, "", -1},
    {KEY_Star, DIAL_PAD, 0, 3, "*", "", Qt::Key_Asterisk, "", -1},
    {KEY_NUM_0, DIAL_PAD, 1, 3, "0", "", Qt::Key_0, "", -1},
    {KEY_Pound, DIAL_PAD, 2, 3, "#", "", Qt::Key_NumberSign, "", -1},
};
// clang-format on

constexpr int MARGIN = 16;
constexpr int GAP = 6;
constexpr int KEY_HEIGHT = 38;
constexpr int TOP = 32;  // the name of the model, and the lamp that everybody sees
constexpr int LAMP = 8;
constexpr int LINE_KEY_WIDTH = 54;
constexpr int SOFT_KEY_HEIGHT = 28;
constexpr int HANDSET_WIDTH = 92;
constexpr int HINT_HEIGHT = 22;

// Cells repeat every keyWidth + GAP pixels across and every 44 down. On the dial pad, column 2 and
// row 3 (the # key) lie 124 and 132 pixels from the corner.
struct Grid {
    QPoint corner;
    int keyWidth;
    QRect cell(int column, int row) const {
        return {corner.x() + column * (keyWidth + GAP), corner.y() + row * (KEY_HEIGHT + GAP), keyWidth, KEY_HEIGHT};
    }
};

constexpr int FUNCTION_WIDTH = 80;
constexpr int NAVIGATION_WIDTH = 50;
constexpr int DIAL_WIDTH = 56;
constexpr int BLOCK_GAP = 24;
// Two columns of function keys and the gap after them: 2 * 80 + 6 + 24 = 190. The navigation block
// then ends at 352, and the dial pad at 556.
constexpr int FUNCTIONS_TO_NAVIGATION = 2 * FUNCTION_WIDTH + GAP + BLOCK_GAP;
constexpr int LEFT_BLOCKS = FUNCTIONS_TO_NAVIGATION + 3 * NAVIGATION_WIDTH + 2 * GAP;
constexpr int ALL_BLOCKS = LEFT_BLOCKS + BLOCK_GAP + 3 * DIAL_WIDTH + 2 * GAP;
// Five keys and four gaps span both left blocks: (352 - 24) / 5 gives 65, which leaves 3 pixels
// over.
constexpr int AUDIO_WIDTH = (LEFT_BLOCKS - 4 * GAP) / 5;

Grid gridOf(Block block, QPoint corner) {
    switch (block) {
        case FUNCTIONS:
            return {corner, FUNCTION_WIDTH};
        case AUDIO:
            // Below the three rows of the left blocks, level with the dial pad's fourth row.
            return {corner + QPoint(0, 3 * (KEY_HEIGHT + GAP)), AUDIO_WIDTH};
        case NAVIGATION:
            return {corner + QPoint(FUNCTIONS_TO_NAVIGATION, 0), NAVIGATION_WIDTH};
        case DIAL_PAD:
            break;
    }
    return {corner + QPoint(LEFT_BLOCKS + BLOCK_GAP, 0), DIAL_WIDTH};
}

Lamp::Colour colourOf(int led) {
    // A lamp number used in this layout needs its entry in phoneLamps(), since the found one is
    // dereferenced directly.
    return std::ranges::find(phoneLamps(), led, &Lamp::led)->colour;
}

// At the right of its key, below the label.
DeskLamp lampOn(const QRect& key, int led) {
    return {led, colourOf(led), {key.right() - LAMP - 4, key.bottom() - LAMP - 4, LAMP, LAMP}};
}

// The first or the second of two at the right of their key.
DeskLamp lampOnLineKey(const QRect& key, int led, int place) {
    // right() is the last column inside the key. Place 0 begins 21 pixels before it and place 1
    // begins 12 before it, so the two lamps stand one pixel apart.
    const int left = key.right() - 3 - (2 - place) * (LAMP + 1);
    return {led, colourOf(led), {left, key.top() + (key.height() - LAMP) / 2, LAMP, LAMP}};
}

// Each beside its line on the display, four on either side.
void addLineKeys(DeskLayout& layout, const DisplayLayout& display) {
    // The first half stands at the left and the second at the right, both going down the same
    // lines of the display. The codes of the line keys and the numbers of their lamps must be
    // consecutive, as they are computed from i.
    for (int i = 0; i < 2 * DisplayLayout::LINE_KEYS_A_SIDE; ++i) {
        const CRect& line = display.listLine[i % DisplayLayout::LINE_KEYS_A_SIDE];
        const int left = i < DisplayLayout::LINE_KEYS_A_SIDE ? layout.display.left() - 2 * GAP - LINE_KEY_WIDTH
                                                             : layout.display.right() + 1 + 2 * GAP;
        const int height = std::min(line.height() - 1, KEY_HEIGHT);
        const int top = layout.display.top() + line.top + (line.height() - height) / 2;
        const QRect place(left, top, LINE_KEY_WIDTH, height);
        layout.keys.push_back({KeyCode(KEY_La1 + i), place, "", "", Qt::Key_F5 + i, QString("F%1").arg(5 + i)});
        layout.lamps.push_back(lampOnLineKey(place, LAMP_FIRST_LINE_RED + i, 0));
        layout.lamps.push_back(lampOnLineKey(place, LAMP_FIRST_LINE_GREEN + i, 1));
    }
}

void addSoftKeys(DeskLayout& layout, const DisplayLayout& display) {
    const int top = layout.display.bottom() + 1 + 2 * GAP;
    for (int i = 0; i < display.softKeyCount; ++i) {
        const CRect& label = display.softKey[i];
        const QRect place(layout.display.left() + label.left + GAP / 2, top, label.width() - GAP, SOFT_KEY_HEIGHT);
        // These take F1 onwards while the line keys begin at F5, so more than four soft keys would
        // claim the same PC keys.
        layout.keys.push_back({KeyCode(KEY_Sk1 + i), place, "", "", Qt::Key_F1 + i, QString("F%1").arg(1 + i)});
    }
}

void addBlocks(DeskLayout& layout, QPoint corner) {
    for (const KeyRow& row : KEYS) {
        const QRect place = gridOf(row.block, corner).cell(row.column, row.row);
        layout.keys.push_back(
            {row.code, place, QString::fromUtf8(row.label), row.letters, row.pcKey, QString::fromUtf8(row.pcKeyName)});
        if (row.led >= 0)
            layout.lamps.push_back(lampOn(place, row.led));
    }
}

}  // namespace

DeskLayout deskLayout(const DisplayLayout& display) {
    const int left = 2 * MARGIN + HANDSET_WIDTH;
    // The wider of the upper part and the blocks counts, and the narrower is centred. A display
    // 480 wide needs 480 + 2 * 66 = 612; one 320 wide needs only 452, so the blocks' 556 decides.
    const int width = std::max(display.width + 2 * (LINE_KEY_WIDTH + 2 * GAP), ALL_BLOCKS);

    DeskLayout layout;
    layout.display = {left + (width - display.width) / 2, MARGIN + TOP, display.width, display.height};
    addSoftKeys(layout, display);
    addLineKeys(layout, display);

    // bottom() is the last row inside the display, hence the + 1. With a display 240 high this is
    // 48 + 240 + 12 + 28 + 16 = 344, and the blocks end at 514.
    const int blocksTop = layout.display.bottom() + 1 + 2 * GAP + SOFT_KEY_HEIGHT + MARGIN;
    addBlocks(layout, {left + (width - ALL_BLOCKS) / 2, blocksTop});
    const int bottom = blocksTop + 4 * KEY_HEIGHT + 3 * GAP;
    layout.lamps.push_back({LAMP_RINGER, colourOf(LAMP_RINGER), {left + width - 90, MARGIN, 90, 14}});

    layout.handset = {MARGIN, MARGIN + TOP, HANDSET_WIDTH, bottom - MARGIN - TOP};
    layout.hint = {MARGIN, bottom + GAP, left + width - MARGIN, HINT_HEIGHT};
    layout.size = {left + width + MARGIN, layout.hint.bottom() + 1 + GAP};
    return layout;
}
