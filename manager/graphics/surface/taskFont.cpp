/*
 * Keeps a font for each thread and brings it up to date lazily. A change of the shared language
 * only raises a counter, which each thread compares with its own when it next calls ofCaller(). A
 * borrowed language suspends this until release(). The QFont is built on demand and reused until
 * size, language, letter spacing or display sizes change.
 */
#include "manager/graphics/surface/taskFont.h"

#include <QFontMetrics>
#include <QGuiApplication>
#include <algorithm>

TaskFont::TaskFont() : m_language(&languageFont({})), m_pixelSize(fontSizes().text) {}

TaskFont& TaskFont::ofCaller() {
    static thread_local TaskFont font;
    if (!font.m_borrowed && font.m_adoptedChange != s_changes) {
        font.m_adoptedChange = s_changes;
        font.adopt(languageFont(s_language));
    }
    return font;
}

void TaskFont::selectLanguage(std::string_view language) {
    // Stores the name from the font table, since the characters of the argument may not outlive
    // the call.
    s_language = languageFont(language).name;
    ++s_changes;
}

void TaskFont::borrowLanguage(std::string_view language) {
    m_borrowed = true;
    adopt(languageFont(language));
}

void TaskFont::release() {
    if (!m_borrowed)
        return;
    m_borrowed = false;
    adopt(languageFont(s_language));
}

// isLarge() still refers to the previous font here, so m_language must be assigned last. A change
// between two ordinary fonts thus keeps the size, while leaving a large one resets it.
void TaskFont::adopt(const LanguageFont& language) {
    if (language.size == LanguageFont::ALWAYS_LARGE)
        m_pixelSize = fontSizes().large;
    else if (language.size == LanguageFont::TOUCH_BY_DEFAULT)
        m_pixelSize = FontSizes::TOUCH;
    else if (isLarge())
        m_pixelSize = fontSizes().text;
    m_language = &language;
    m_fontSizes = nullptr;
}

void TaskFont::setSize(int code) {
    setPixelSize(m_language->size == LanguageFont::ALWAYS_LARGE ? fontSizes().large : fontSizes().ofCode(code));
}

void TaskFont::setPixelSize(int size) {
    if (size != m_pixelSize)
        m_fontSizes = nullptr;
    m_pixelSize = size;
}

void TaskFont::fit(int height, std::u16string_view text, int width) {
    while (m_pixelSize > 1 && lineHeight() > height)
        setPixelSize(m_pixelSize - 1);
    // The width may shrink the font to four fifths of the ordinary size, or of the current size if
    // that is smaller. With an ordinary size of 20, a font of 30 stops at 16, and one of 15 at 12.
    // The height has no such limit.
    const int least = std::min(m_pixelSize, fontSizes().text) * 4 / 5;
    while (m_pixelSize > std::max(least, 1) && textWidth(text) > width)
        setPixelSize(m_pixelSize - 1);
}

// The large font has no space above its capital letters, since it must fit into lines for the ordinary one.
int TaskFont::ascent() const {
    return isLarge() ? m_pixelSize * 4 / 5 + 1 : m_pixelSize;
}

// At 20 pixels, an ordinary line is 20 + 5 = 25 high, and a large one 17 + 5 = 22.
int TaskFont::lineHeight() const {
    return ascent() + (m_pixelSize + 2) / 4;
}

const QFont& TaskFont::font(int letterSpacing) {
    const FontSizes& sizes = fontSizes();
    // The sizes are compared by address, so another set of sizes also causes a rebuild.
    if (m_fontSizes == &sizes && letterSpacing == m_letterSpacing)
        return m_font;
    m_font = QFont();
    m_font.setFamilies(m_language->families());
    m_font.setPixelSize(m_pixelSize);
    m_font.setLetterSpacing(QFont::AbsoluteSpacing, letterSpacing);
    if (!sizes.smooth) {
        m_font.setStyleStrategy(QFont::NoAntialias);
        m_font.setHintingPreference(QFont::PreferFullHinting);
    }
    if (m_language->size == LanguageFont::ALWAYS_LARGE) {
        m_font.setStretch(sizes.largeStretch);
        // The word spacing is meant for the full large size, and shrinks in proportion when fit()
        // has reduced the font.
        m_font.setWordSpacing(sizes.largeWordSpacing * m_pixelSize / sizes.large);
    }
    m_letterSpacing = letterSpacing;
    m_fontSizes = &sizes;
    return m_font;
}

int TaskFont::textWidth(std::u16string_view text) {
    // Font metrics need a running GUI application; without one, every text has width 0.
    if (text.empty() || !qGuiApp)
        return 0;
    return QFontMetrics(font()).horizontalAdvance(inLegibleForms(text));
}
