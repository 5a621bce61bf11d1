/*
 * Lets the user set a level for each display with the left and right arrow keys. One class,
 * LevelScreen, serves both brightness and contrast; a constant LevelKind gives it the texts, the
 * highest level, the settings and the function that applies a level. The levels are held in
 * m_levels, and changeValue() applies each step without storing it. open() and close() both read
 * the settings again and apply them, so a step that save() has not stored is undone on leaving.
 */
#include "application/options/settings/levelScreens.h"

#include <atomic>

#include "application/uimgr/services/idleTimer.h"
#include "core/keys/keyCodes.h"
#include "core/product/backlight.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/module/modMgr.h"
#include "manager/module/moduleKind.h"
#include "platform/board/board.h"

namespace {

constexpr int PHONE = 0;  // the number of the phone's display; those of the modules follow
constexpr int DISPLAYS = 1 + MODULE_PLACES;

// Negative until the first level is applied. It is atomic because chosenBacklight() may be called
// from other threads.
std::atomic<int> backlight{-1};

bool phoneHasContrast() {
    return (eModelType == MODELTYPE5308 || eModelType == MODELTYPE5308G) && !boardVariantFlag;
}

void set_backlight_level(int level) {
    // Recorded even while the backlight is idle: the display then stays as it is, but
    // chosenBacklight() already returns the new level.
    backlight = backlightOf(level);
    if (CIdleTimer::getInstance()->backLightIdle)
        return;
    GpioSetLcdBacklight(backlight);
    displayState.backlightOff = backlight == 0;  // hides the soft key that switches it off
}

// Holds what differs between brightness and contrast. The settings are indexed by display number,
// so the phone's must come first and those of the modules must follow in order.
struct LevelKind {
    int subTitle;
    int prompt;
    int lineMode;
    int highest;
    SettingOf<USHORT_DATA> settings[DISPLAYS];
    bool (*phoneHasIt)();
    void (*apply)(int level, int display);
};

void applyBrightness(int level, int display) {
    // Modules count from 1, so the display number is passed on as the module number.
    if (display == PHONE)
        set_backlight_level(level);
    else
        modmgr_set_module_brightness(level, display);
}

void applyContrast(int level, int display) {
    if (display == PHONE)
        LcdContrastSet(level);
    else
        modmgr_set_contrast(level, display);
}

constexpr LevelKind BRIGHTNESS = {
    TEXT_BRIGHTNESS,
    PROMPT_USE_TO_ADJUST_BRIGHTNESS,
    LINE_BRIGHTNESS,
    5,
    {eDATA_NVBRIGHTNESS, eDATA_RVK24BRIGHTNESS1, eDATA_RVK24BRIGHTNESS2, eDATA_RVK24BRIGHTNESS3},
    [] { return true; },
    applyBrightness,
};

constexpr LevelKind CONTRAST = {
    TEXT_CONTRAST,
    PROMPT_USE_TO_ADJUST_CONTRAST,
    LINE_CONTRAST,
    15,
    {eDATA_NVCONTRAST, eDATA_RVK24CONTRAST1, eDATA_RVK24CONTRAST2, eDATA_RVK24CONTRAST3},
    phoneHasContrast,
    applyContrast,
};

class LevelScreen : public MenuScreen {
public:
    explicit LevelScreen(const LevelKind& kind, int title = TEXT_VELOR_MENU) : m_kind(kind), m_title(title) {}

    MenuPage buildLines() override {
        const MenuAction saves = [this] { save(); };
        MenuPage page{.title = m_title,
                      .subTitle = menuText(m_kind.subTitle),
                      .prompt = menuText(m_kind.prompt),
                      .keys = {suggestedKey(SK_SAVE, saves), {}, {}, menuKey(SK_CANCEL, goesBack())},
                      .confirm = saves};
        for (const int display : displays())
            page.rows.push_back(rowOf(display));
        return page;
    }

    bool controlScreen(int key) override {
        // Rows are not display numbers: if the phone has no adjustable contrast, row 0 is module
        // 1. The row is therefore looked up in displays(). Without any rows, the key is left
        // unhandled.
        const std::vector<int> shown = displays();
        if ((key != KEY_NavLeft && key != KEY_NavRight) || selectedRow() >= std::ssize(shown))
            return false;
        changeValue(shown[selectedRow()], key == KEY_NavRight ? 1 : -1);
        return true;
    }

    void open() override { reloadSettings(); }
    void close() override { reloadSettings(); }

    void reloadSettings() override {
        // Reads the levels for all module places, even empty ones, but applies only those of the
        // displays that are shown.
        for (int display = 0; display < DISPLAYS; ++display)
            m_levels[display] = m_kind.settings[display].get();
        for (const int display : displays())
            m_kind.apply(m_levels[display], display);
    }

private:
    std::vector<int> displays() const {
        std::vector<int> found;
        // With two modules, this gives 0, 1 and 2, or just 1 and 2 if the phone lacks the
        // adjustment. The number of modules must not exceed MODULE_PLACES, because these numbers
        // index m_levels.
        for (int display = m_kind.phoneHasIt() ? PHONE : PHONE + 1; display <= modmgr_count_modules(); ++display)
            found.push_back(display);
        return found;
    }

    MenuRow rowOf(int display) const {
        // Field 0 holds the name; the arrows stand on either side of the level.
        enum { LESS = 1, LEVEL, MORE };
        const std::u16string name =
            display == PHONE ? menuText(TEXT_PHONE) : menuText(TEXT_MODULE) + u' ' + widened(std::to_string(display));
        MenuRow row = lineRow(m_kind.lineMode, {name + u':'});
        row.line.fields[LESS].value = ICON_ARROW_LEFT;
        row.line.fields[LEVEL].value = m_levels[display];
        row.line.fields[MORE].value = ICON_ARROW_RIGHT;
        return row;
    }

    void changeValue(int display, int step) {
        const int level = m_levels[display] + step;
        // The lowest level is 1, not 0. For brightness, a step up from 5 gives 6, which is refused
        // before the level or the display changes.
        if (level < 1 || level > m_kind.highest)
            return refuseKey();
        m_levels[display] = level;
        m_kind.apply(level, display);
    }

    void save() {
        // The levels must be stored before the screen closes, because close() reads the settings
        // again. Displays that are not shown keep their stored level.
        for (const int display : displays())
            m_kind.settings[display].set(m_levels[display]);
        showParentScreen();
    }

    // Refers to BRIGHTNESS or CONTRAST, which exist as long as the program runs.
    const LevelKind& m_kind;
    const int m_title;
    std::array<int, DISPLAYS> m_levels{};
};

}  // namespace

std::unique_ptr<MenuScreen> makeBrightnessOptions() {
    return std::make_unique<LevelScreen>(BRIGHTNESS);
}

std::unique_ptr<MenuScreen> makeContrastOptions() {
    return std::make_unique<LevelScreen>(CONTRAST);
}

std::unique_ptr<MenuScreen> makeContrastProcedure() {
    return std::make_unique<LevelScreen>(CONTRAST, TEXT_CONTRAST_PROCEDURE);
}

// Every module counts as adjustable, so a single one is enough.
bool hasAnyContrast() {
    return phoneHasContrast() || modmgr_count_modules() > 0;
}

int chosenBacklight() {
    return backlight;
}
