/*
 * Operates the window of the simulated phone with artificial mouse, keyboard and focus events and
 * compares what reaches the board: keys read from the keypad, the lamps and the hook. The places
 * to click or to look at come from simulatorLayout, for the same display that the window is made
 * for. Every window needs a DisplayPicture of its model, which is created first. Events are sent
 * directly and not posted, so their effect can be checked on the next line.
 */
#include "manager/graphics/simulator/simulatorWindow.h"

#include <gtest/gtest.h>

#include <QFocusEvent>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QScreen>
#include <set>

#include "core/keys/keypadKeys.h"
#include "manager/graphics/simulator/benchCommands.h"
#include "platform/board/keypad.h"
#include "platform/files/phonePath.h"
#include "tests/support/displayPicture.h"
#include "tests/support/temporaryRoot.h"

namespace {

// The keypad is optional so that it can be created in the constructor's body, after the phone root
// points to the temporary one. As a plain member it would be built before that.
class SimulatorWindowTest : public testing::Test {
protected:
    SimulatorWindowTest() {
        setPhoneRoot(m_root.path());
        m_keypad.emplace();
    }
    ~SimulatorWindowTest() override { setPhoneRoot(""); }

    // Returns the keys that the keypad has reported since the last call. "5 -5" means that key 5 was pressed and
    // released.
    std::string events() {
        // A key event with a number that no key has is queued behind the real ones. Reading stops
        // there, so the loop knows that it has seen everything without having to wait for more.
        constexpr int END = 9999;
        simulateKey({END, true});
        std::string all;
        for (KeypadEvent event; m_keypad->read(event) && event.number != END;) {
            // The result is used unchecked, so each number that the keypad reports must be in
            // keypadKeys().
            const auto key = std::ranges::find(keypadKeys(), event.number, &KeypadKey::number);
            all += std::string(all.empty() ? "" : " ") + (event.pressed ? "" : "-") + key->name;
        }
        return all;
    }

    static void click(SimulatorWindow& window, QPoint place) {
        for (const QEvent::Type type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
            QMouseEvent event(type, place, window.mapToGlobal(place), Qt::LeftButton, Qt::LeftButton, Qt::NoModifier);
            QCoreApplication::sendEvent(&window, &event);
        }
    }

    // `place` is the scan code, that is, the physical key, whereas `key` is the character that Qt
    // derives from it. The two are given separately because shift changes only the second.
    static void type(SimulatorWindow& window, QEvent::Type type, int key, quint32 place, bool repeated = false) {
        QKeyEvent event(type, key, Qt::NoModifier, place, 0, 0, "", repeated);
        QCoreApplication::sendEvent(&window, &event);
    }

private:
    TemporaryRoot m_root;
    std::optional<Keypad> m_keypad;
};

// Clicks two opposite corners of every key, so that the whole rectangle has to respond. Both
// clicks should give the same text, such as "ok -ok", which the set keeps once. A corner that hits
// nothing adds an empty text and makes the comparison fail.
TEST_F(SimulatorWindowTest, HasEveryKeyOfThePhoneUnderTheMouse) {
    for (const int model : {MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341}) {
        DisplayPicture display(model);
        const DisplayLayout& screen = displayLayout(model, ScreenStyle::ordinary);
        const SimulatorLayout layout = simulatorLayout(screen);
        SimulatorWindow window(screen);
        std::set<std::string> clicked;
        for (const SimulatorKey& key : layout.keys) {
            EXPECT_FALSE(key.rect.intersects(layout.display)) << model << key.code;
            for (const QPoint corner : {key.rect.topLeft(), key.rect.bottomRight()}) {
                click(window, corner);
                clicked.insert(events());
            }
        }
        std::set<std::string> expected;
        // The handset is not among the layout's keys and has its own test. Large displays also do
        // without the seventh and eighth line key.
        for (const KeypadKey& key : keypadKeys())
            if (key.code != KEY_Handset && !(screen.isLarge() && (key.code == KEY_La7 || key.code == KEY_La8)))
                expected.insert(std::string(key.name) + " -" + key.name);
        EXPECT_EQ(clicked, expected) << model;
    }
}

// The key is placed in window pixels, and the row in those of the display. Subtracting the
// display's top and dividing by the magnification makes them comparable, and then the key must lie
// within its row.
TEST_F(SimulatorWindowTest, HasALineKeyBesideEachRow) {
    for (const int model : {MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341}) {
        const DisplayLayout& screen = displayLayout(model, ScreenStyle::ordinary);
        const SimulatorLayout layout = simulatorLayout(screen);
        for (int row = 0; row < screen.listLineCount; row++) {
            const QRect key = std::ranges::find(layout.keys, KEY_La1 + row, &SimulatorKey::code)->rect;
            EXPECT_GE((key.top() - layout.display.top()) / layout.magnification, screen.listLine[row].top) << model;
            EXPECT_LE((key.bottom() - layout.display.top()) / layout.magnification, screen.listLine[row].bottom);
        }
    }
}

TEST_F(SimulatorWindowTest, TakesTheKeyboard) {
    DisplayPicture display(MODELTYPE5341);
    SimulatorWindow window(displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    constexpr quint32 EIGHT = 17, UP = 111, ENTER = 104;

    // Shift and 8 are pressed as "*", but the release arrives as "8". The key that was pressed
    // must be released, so the window has to go by the scan code.
    type(window, QEvent::KeyPress, Qt::Key_Asterisk, EIGHT);
    type(window, QEvent::KeyRelease, Qt::Key_8, EIGHT);  // the shift key was released before
    EXPECT_EQ(events(), "* -*");

    // The repeated release and press of a key that is held down are ignored. "ok" is thus reported
    // once and stays pressed.
    type(window, QEvent::KeyPress, Qt::Key_Enter, ENTER);
    type(window, QEvent::KeyRelease, Qt::Key_Enter, ENTER, true);
    type(window, QEvent::KeyPress, Qt::Key_Enter, ENTER, true);
    type(window, QEvent::KeyPress, Qt::Key_Up, UP);
    EXPECT_EQ(events(), "ok up");

    // A window without focus gets no more releases, so it lets go of all pressed keys itself. The
    // release of "up" that comes later must not be reported a second time.
    QFocusEvent leaves(QEvent::FocusOut);
    QCoreApplication::sendEvent(&window, &leaves);
    type(window, QEvent::KeyRelease, Qt::Key_Up, UP);
    EXPECT_EQ(events(), "-ok -up");
}

TEST_F(SimulatorWindowTest, ShowsTheLampsOfTheBoard) {
    constexpr int CLIENT = 6, LINE_2_GREEN = LAMP_FIRST_LINE_GREEN + 1, ON = 1, FLASH = 4;
    DisplayPicture display(MODELTYPE5311);
    const DisplayLayout& screen = displayLayout(MODELTYPE5311, ScreenStyle::ordinary);
    SimulatorWindow window(screen);
    window.show();
    // Brings the window up to date, makes it paint at once by sending the update request itself,
    // and reads the colour in the middle of the lamp.
    const auto colourOf = [&, lamps = simulatorLayout(screen).lamps](int led) {
        window.showChanges();
        QEvent paint(QEvent::UpdateRequest);
        QCoreApplication::processEvents();
        QCoreApplication::sendEvent(&window, &paint);
        const QImage picture = window.screen()->grabWindow(window.winId()).toImage();
        return picture.pixelColor(std::ranges::find(lamps, led, &SimulatorLamp::led)->rect.center());
    };
    const QColor dark = colourOf(LAMP_MUTE);
    LedMgrPattern(CLIENT, LAMP_MUTE, ON);
    LedMgrPattern(CLIENT, LINE_2_GREEN, ON);
    // The colours are only compared roughly: a lamp counts as red if red is more than twice as
    // strong as green, and the other way round.
    EXPECT_GT(colourOf(LAMP_MUTE).red(), 2 * colourOf(LAMP_MUTE).green());
    EXPECT_GT(colourOf(LINE_2_GREEN).green(), 2 * colourOf(LINE_2_GREEN).red());

    LedMgrPattern(CLIENT, LINE_2_GREEN, FLASH);
    // The command names only the lamps that are not off, so the answer is empty once both have
    // been given pattern 0.
    EXPECT_EQ(serveSimulatorRequest({"lamps"}).content, "mute: on\nline2 green: flash\n");
    for (const int led : {int{LAMP_MUTE}, LINE_2_GREEN})
        LedMgrPattern(CLIENT, led, 0);
    EXPECT_EQ(colourOf(LAMP_MUTE), dark);
    EXPECT_EQ(serveSimulatorRequest({"lamps"}).content, "");
}

// Each click on the handset changes its state: the first lifts it and the second replaces it.
// Lifting reports a press and replacing a release, so two clicks give "handset -handset", where an
// ordinary key would report both with a single click.
TEST_F(SimulatorWindowTest, LiftsAndReplacesTheHandset) {
    DisplayPicture display(MODELTYPE5308);
    SimulatorWindow window(displayLayout(MODELTYPE5308, ScreenStyle::ordinary));
    const QPoint handset = simulatorLayout(displayLayout(MODELTYPE5308, ScreenStyle::ordinary)).handset.center();
    for (const HookState state : {HOOK_OFF, HOOK_ON}) {
        click(window, handset);
        window.showChanges();
        EXPECT_EQ(Hook_GetState(), state);
    }
    EXPECT_EQ(events(), "handset -handset");
}

}  // namespace
