#include "manager/graphics/surface/fontTable.h"

#include <algorithm>

#include "core/product/modelType.h"
#include "manager/graphics/surface/fontSizeCode.h"

namespace {

constexpr const char* LATIN = "Noto Sans";  // also has Greek and Cyrillic

// clang-format off
constexpr LanguageFont LANGUAGE_FONTS[] = {
    {"Default",    LATIN},
    {"Chinese",    "Noto Sans CJK SC"},
    {"Japanese",   "Noto Sans CJK JP"},
    {"Korean",     "Noto Sans CJK KR"},
    {"Thai",       "Noto Sans Thai"},
    {"Hebrew",     "Noto Sans Hebrew"},
    {"Arabic",     "Noto Sans Arabic"},
    {"Large",      LATIN, LanguageFont::ALWAYS_LARGE},
    {"Quicktouch", LATIN, LanguageFont::TOUCH_BY_DEFAULT},
};

//                                text small medium clock large stretch words smooth
constexpr FontSizes SIZES_5308  = {12,  12,   12,    12,   13,   100,     0,   false};
constexpr FontSizes SIZES_5311  = {15,  15,   15,    15,   32,    85,    -2,   true};
constexpr FontSizes SIZES_5321  = {21,  17,   21,    37,   32,   100,     0,   true};
constexpr FontSizes SIZES_OTHER = {20,  17,   20,    35,   32,   100,     0,   true};
// clang-format on

}  // namespace

// Latin letters and digits look the same in every language.
QStringList LanguageFont::families() const {
    QStringList list = {LATIN, family};
    for (const LanguageFont& other : LANGUAGE_FONTS)
        list.push_back(other.family);
    list.removeDuplicates();
    return list;
}

const LanguageFont& languageFont(std::string_view name) {
    const auto found = std::ranges::find(LANGUAGE_FONTS, name, &LanguageFont::name);
    return found != std::end(LANGUAGE_FONTS) ? *found : LANGUAGE_FONTS[0];
}

QString inLegibleForms(std::u16string_view text) {
    QString legible = QStringView(text).toString().replace(u'◄', u'◀').replace(u'►', u'▶');
    // Without antialiasing, a row of "*" would look like a line.
    return fontSizes().smooth ? legible : legible.replace(u'*', u'∗');
}

int FontSizes::ofCode(int code) const {
    switch (code) {
        case FONT_CLOCK:
            return clock;
        case FONT_MEDIUM:
            return medium;
        case FONT_SMALL:
            return small;
        case FONT_TOUCH:
            return TOUCH;
        case FONT_ABOVE_MEDIUM:
            return medium + 3;
        default:
            return code > 0 ? code : text;
    }
}

const FontSizes& fontSizes() {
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
