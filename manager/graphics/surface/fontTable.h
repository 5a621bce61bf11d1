// Which installed family stands for each language, and how large texts are on each model.
#pragma once

#include <QStringList>
#include <string_view>

struct LanguageFont {
    enum Size { OF_THE_TASK, LARGE_FOR_GOOD, TOUCH_AT_FIRST };

    std::string_view name;
    const char* family;
    Size size = OF_THE_TASK;

    bool isLarge() const { return size != OF_THE_TASK; }
    QStringList families() const;  // its own, and those for names and texts in other scripts
};

// A name without a font of its own ("English") stands for the default one. Lives as long as the process.
const LanguageFont& languageFont(std::string_view name);

// What is measured and drawn for a text, unit for unit: the pointers of the prompts are mere dashes in these families.
QString inLegibleForms(std::u16string_view text);

// In pixels.
struct FontSizes {
    static constexpr int TOUCH = 20;

    int text;
    int small;
    int medium;
    int clock;
    int large;  // the "Large" font
    int largeStretch;
    int largeWordSpacing;
    bool smooth;  // edges in shades of grey

    int ofCode(int code) const;  // a FontSizeCode
};

const FontSizes& fontSizes();  // of this phone
