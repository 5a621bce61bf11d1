#include "manager/graphics/surface/taskFont.h"

#include <QFontMetrics>
#include <QGuiApplication>
#include <algorithm>
#include <array>

#include "core/modelType.h"

namespace {

struct Sizes {
    int text;
    int small;   // code -3
    int medium;  // code -2
    int clock;   // code -1
    int large;   // the "Large" font
    int largeStretch;
    int largeWordSpacing;
    bool smooth = true;  // edges in shades of grey
};

constexpr Sizes SIZES_5308 = {11, 11, 11, 11, 13, 100, 0, false};
constexpr Sizes SIZES_5311 = {15, 15, 15, 15, 32, 85, -2};
constexpr Sizes SIZES_5321 = {21, 17, 21, 37, 32, 100, 0};
constexpr Sizes SIZES_OTHER = {20, 17, 20, 35, 32, 100, 0};

const Sizes& sizes() {
    switch (eModelType) {
        case MODELTYPE5308:
        case MODELTYPE5308G:
            return SIZES_5308;
        case MODELTYPE5311:
            return SIZES_5311;
        case MODELTYPE5321:
            return SIZES_5321;
        default:
            return SIZES_OTHER;
    }
}

int sizeOf(int code) {
    switch (code) {
        case -1:
            return sizes().clock;
        case -2:
            return sizes().medium;
        case -3:
            return sizes().small;
        case -5:
            return 20;
        case -7:
            return sizes().medium + 3;
        default:
            return code > 0 ? code : sizes().text;
    }
}

// Latin, Greek and Cyrillic always come from the first family. The second serves the language; the others stand in for
// names and texts in another script than that of the language.
const QStringList& families(int family) {
    static const std::array<const char*, 8> own = {"Noto Sans CJK SC", "Noto Sans CJK SC", "Noto Sans CJK JP",
                                                   "Noto Sans CJK KR", "Noto Sans Thai",   "Noto Sans Hebrew",
                                                   "Noto Sans Arabic", "Noto Sans CJK SC"};
    // Never destroyed: tasks may still end while the process does.
    static const auto& lists = *[] {
        auto& all = *new std::array<QStringList, own.size()>;
        for (size_t i = 0; i < own.size(); ++i)
            all[i] = {"Noto Sans",       own[i], "Noto Sans Thai", "Noto Sans Hebrew", "Noto Sans Arabic",
                      "Noto Sans CJK SC"};
        for (QStringList& list : all)
            list.removeDuplicates();
        return &all;
    }();
    return lists[family];
}

}  // namespace

TaskFont::Language TaskFont::s_language;
unsigned TaskFont::s_changes = 0;

TaskFont::TaskFont() : m_pixelSize(sizes().text) {}

TaskFont& TaskFont::ofCaller() {
    static thread_local TaskFont font;
    if (!font.m_borrowed && font.m_seen != s_changes) {
        font.m_seen = s_changes;
        font.adopt(s_language);
    }
    return font;
}

TaskFont::Language TaskFont::languageByName(std::string_view name) {
    if (name == "Chinese")
        return {Language::chinese};
    if (name == "Japanese")
        return {Language::japanese};
    if (name == "Korean")
        return {Language::korean};
    if (name == "Thai")
        return {Language::thai};
    if (name == "Hebrew")
        return {Language::hebrew};
    if (name == "Arabic")
        return {Language::arabic};
    if (name == "Large")
        return {Language::large, sizes().large, true};
    if (name == "Quicktouch")
        return {Language::large, 20};
    return {};
}

void TaskFont::selectLanguage(std::string_view language) {
    s_language = languageByName(language);
    ++s_changes;
}

void TaskFont::borrowLanguage(std::string_view language) {
    m_borrowed = true;
    adopt(languageByName(language));
}

void TaskFont::release() {
    if (!m_borrowed)
        return;
    m_borrowed = false;
    adopt(s_language);
}

void TaskFont::adopt(const Language& language) {
    if (language.fixedSize > 0)
        m_pixelSize = language.fixedSize;
    else if (isLarge())
        m_pixelSize = sizes().text;
    m_language = language;
    m_fontStale = true;
}

void TaskFont::setSize(int code) {
    setPixelSize(m_language.keepsSize ? m_language.fixedSize : sizeOf(code));
}

void TaskFont::setPixelSize(int size) {
    m_fontStale |= size != m_pixelSize;
    m_pixelSize = size;
}

void TaskFont::fit(int height, std::u16string_view text, int width) {
    setPixelSize(std::min(m_pixelSize, height * 4 / 5));
    const int least = m_pixelSize * 4 / 5;
    while (m_pixelSize > least && textWidth(text.data(), static_cast<int>(text.size())) > width)
        setPixelSize(m_pixelSize - 1);
}

bool TaskFont::isLarge() const {
    return m_language.family == Language::large;
}

int TaskFont::ascent() const {
    return m_pixelSize;
}

int TaskFont::lineHeight() const {
    return m_pixelSize + (m_pixelSize + 2) / 4;
}

const QFont& TaskFont::font(int letterSpacing) {
    if (!m_fontStale && letterSpacing == m_letterSpacing)
        return m_font;
    QFont font;
    font.setFamilies(families(m_language.family));
    font.setPixelSize(m_pixelSize);
    font.setLetterSpacing(QFont::AbsoluteSpacing, letterSpacing);
    if (!sizes().smooth) {
        font.setStyleStrategy(QFont::NoAntialias);
        font.setHintingPreference(QFont::PreferFullHinting);
    }
    if (isLarge()) {
        font.setStretch(sizes().largeStretch);
        font.setWordSpacing(sizes().largeWordSpacing);
    }
    m_font = font;
    m_letterSpacing = letterSpacing;
    m_fontStale = false;
    return m_font;
}

int TaskFont::textWidth(const char16_t* text, int length) {
    if (length <= 0 || !qGuiApp)
        return 0;
    return QFontMetrics(font()).horizontalAdvance(QString::fromUtf16(text, length));
}
