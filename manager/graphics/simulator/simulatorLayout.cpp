/*
 * Computes where everything in the window lies, from the top down: display, keys around it,
 * keypad, hint. The display comes first because the soft keys and line keys are placed along its
 * edges, and its bottom edge sets the top of the keypad. Keypad keys come from the table KEYS,
 * which names a block and a cell, and GRIDS turns the cell into pixels. Keys and lamps are
 * collected in separate lists, each lamp with its own rectangle.
 */
#include "manager/graphics/simulator/simulatorLayout.h"

#include <algorithm>

#include "manager/graphics/display/displayLayout.h"
#include "platform/tables/rowFor.h"

namespace {

// Blocks of keys below the display, each a grid of its own.
enum Block { FUNCTIONS, AUDIO, NAVIGATION, DIAL_PAD };

// `column` and `row` count cells from 0 within the block, not within the whole keypad.
struct KeyRow {
    KeyCode code;
    Block block;
    int column;
    int row;
    const char* label;
    const char* letters;
    int pcKey;
    const char* pcKeyName;
    int led;  // -1 if the key has no lamp
};

// clang-format off: one row per line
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
    {KEY_NavUpPage, FUNCTIONS, 0, 3, "Page \u25B2", "", Qt::Key_PageUp, "PgUp", -1},
    {KEY_NavDownPage, FUNCTIONS, 1, 3, "Page \u25BC", "", Qt::Key_PageDown, "PgDn", -1},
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

constexpr int MARGIN = 22;
constexpr int GAP = 8;
constexpr int TOP = 52;  // room for the name of the model and the lamp at the top
constexpr int BEZEL = 16;
constexpr int LAMP = 8;
constexpr int LINE_KEY_WIDTH = 52, LINE_KEY_HEIGHT = 22;
constexpr int SOFT_KEY_HEIGHT = 24;
constexpr int HANDSET_WIDTH = 116;
constexpr int HINT_HEIGHT = 30;
constexpr int SMALL_DISPLAY = 200;  // maximum width

struct Grid {
    QPoint corner;  // relative to the keypad
    QSize key;
    int gap;
    SimulatorKey::Shape shape;

    // In FUNCTIONS, column 1 and row 3 begin at x = 84 + 8 = 92 and y = 3 * (34 + 8) = 126.
    QRect cell(int column, int row) const {
        return {corner + QPoint(column * (key.width() + gap), row * (key.height() + gap)), key};
    }
};

// Has to enclose all GRIDS: the dial pad ends at 378 + 3 * 74 + 2 * 8 = 616, the audio keys at 184
// + 44 = 228. A change of a grid may need a change here, as the window is sized by it.
constexpr QSize KEYPAD_SIZE{616, 228};
// clang-format off: one block per line
constexpr Grid GRIDS[] = {
    /* FUNCTIONS */ {{0, 0}, {84, 34}, GAP, SimulatorKey::PLAIN},
    /* AUDIO */ {{0, 184}, {64, 44}, GAP, SimulatorKey::PLAIN},
    /* NAVIGATION */ {{202, 5}, {50, 50}, 0, SimulatorKey::ARROW},
    /* DIAL_PAD */ {{378, 0}, {74, 51}, GAP, SimulatorKey::DIAL},
};
// clang-format on

SimulatorLamp lampAt(int led, const QRect& rect) {
    // The result of the search is used without a check, so `led` must be in phoneLamps().
    return {led, std::ranges::find(phoneLamps(), led, &Lamp::led)->colour, rect};
}

// The lamp of a key: a bar below the key's label.
SimulatorLamp lampOn(const QRect& key, int led) {
    constexpr QSize BAR{20, 4};
    // Leaves as much room below the bar as the bar is high. On a key from y = 0 to 33, it covers
    // 26 to 29.
    return lampAt(led, {{key.center().x() - BAR.width() / 2, key.bottom() - 2 * BAR.height() + 1}, BAR});
}

// Adds a key beside each row of the display, or on both sides if the display can show two columns.
void addLineKeys(SimulatorLayout& layout, const DisplayLayout& display) {
    const int rows = display.listLineCount;
    // With two sides the keys go down the left side first, then down the right. There may be at
    // most eight in all: for i = 8 the lamp numbers below would be those of LAMP_RINGER and
    // LAMP_FORWARD.
    const int sides = rows <= DisplayLayout::LINE_KEYS_PER_SIDE ? 2 : 1;
    for (int i = 0; i < sides * rows; ++i) {
        const CRect& row = display.listLine[i % rows];
        // Rows are measured in pixels of the phone's display, so they are scaled before the
        // display's position is added. A row at 20 with height 20 has its middle 60 window pixels
        // below the top at magnification 2.
        const int middle = layout.display.top() + (row.top + row.height() / 2) * layout.magnification;
        // QRect::right() is the last pixel inside, hence the 1 on this side only.
        const int left = i < rows ? layout.display.left() - BEZEL - LINE_KEY_WIDTH : layout.display.right() + 1 + BEZEL;
        const QRect rect(left, middle - LINE_KEY_HEIGHT / 2, LINE_KEY_WIDTH, LINE_KEY_HEIGHT);
        // The PC keys start at F5 because addSoftKeys() uses those from F1. Eight line keys end at
        // F12.
        layout.keys.push_back(
            {KeyCode(KEY_La1 + i), SimulatorKey::PLAIN, rect, "", "", Qt::Key_F5 + i, QString("F%1").arg(5 + i)});
        // The pair is centred on the key: 15 pixels remain free on each side, with 6 between the
        // lamps.
        const QRect red(rect.center().x() - LAMP - 2, middle - LAMP / 2, LAMP, LAMP);
        layout.lamps.push_back(lampAt(LAMP_FIRST_LINE_RED + i, red));
        layout.lamps.push_back(lampAt(LAMP_FIRST_LINE_GREEN + i, red.translated(LAMP + 6, 0)));
    }
}

// Puts a key below each label of the display, narrower by GAP at both ends. A label at 40 with
// width 40 gives, at magnification 2, a key 88 pixels from the left edge of the display and 64
// wide. More than four keys would run into F5, the first line key.
void addSoftKeys(SimulatorLayout& layout, const DisplayLayout& display) {
    for (int i = 0; i < display.softKeyCount; ++i) {
        const CRect& label = display.softKey[i];
        const QRect rect(layout.display.left() + label.left * layout.magnification + GAP,
                         layout.display.bottom() + 1 + BEZEL, label.width() * layout.magnification - 2 * GAP,
                         SOFT_KEY_HEIGHT);
        layout.keys.push_back(
            {KeyCode(KEY_Sk1 + i), SimulatorKey::PLAIN, rect, "", "", Qt::Key_F1 + i, QString("F%1").arg(1 + i)});
    }
}

void addKeypad(SimulatorLayout& layout, QPoint corner) {
    for (const KeyRow& row : KEYS) {
        const Grid& grid = rowFor(GRIDS, row.block);
        const QRect rect = grid.cell(row.column, row.row).translated(corner);
        // "OK" shares the grid of the arrows but has a shape of its own.
        layout.keys.push_back({row.code, row.code == KEY_NavOk ? SimulatorKey::ROUND : grid.shape, rect,
                               QString::fromUtf8(row.label), row.letters, row.pcKey, QString::fromUtf8(row.pcKeyName)});
        // A key without a lamp must not reach lampOn(), which would search for -1 in vain.
        if (row.led >= 0)
            layout.lamps.push_back(lampOn(rect, row.led));
    }
    const Grid& arrows = rowFor(GRIDS, NAVIGATION);
    // The rectangle around the first and last cell spans all nine, also the corners that hold no
    // key: 150 x 150 pixels.
    layout.navigationPad = (arrows.cell(0, 0) | arrows.cell(2, 2)).translated(corner);
}

}  // namespace

// For a display of 320 x 240 pixels, the column beside the handset starts at x = 160 and the
// display at 160 + (616 - 320) / 2 = 308. The keypad starts at y = 354 and ends at 582, and the
// window measures 798 x 620.
SimulatorLayout simulatorLayout(const DisplayLayout& display) {
    const int left = 2 * MARGIN + HANDSET_WIDTH;
    const int width = KEYPAD_SIZE.width();

    SimulatorLayout layout;
    layout.magnification = display.width <= SMALL_DISPLAY ? 2 : 1;
    const QSize picture = QSize(display.width, display.height) * layout.magnification;
    layout.display = {{left + (width - picture.width()) / 2, TOP}, picture};
    addSoftKeys(layout, display);
    addLineKeys(layout, display);

    // Must match the place of the soft keys in addSoftKeys(), which lie BEZEL below the display;
    // MARGIN then separates them from the keypad.
    const int keypadTop = layout.display.bottom() + 1 + BEZEL + SOFT_KEY_HEIGHT + MARGIN;
    addKeypad(layout, {left, keypadTop});
    const int bottom = keypadTop + KEYPAD_SIZE.height();
    // Lies at the right end of the strip that TOP keeps free above the display.
    layout.lamps.push_back(lampAt(LAMP_RINGER, {left + width - 90, 16, 90, 12}));

    layout.handset = {MARGIN, MARGIN, HANDSET_WIDTH, bottom - MARGIN};
    layout.hint = {left, bottom + GAP, width, HINT_HEIGHT};
    // The hint is the lowest item, so the window ends with it.
    layout.size = {left + width + MARGIN, layout.hint.bottom() + 1};
    return layout;
}
