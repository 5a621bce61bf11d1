// The font for each language, and the sizes of texts on each model.
#pragma once

#include <QStringList>
#include <string_view>

struct LanguageFont {
    enum Size {
        OF_THE_TASK,     // texts have the size that the drawing task has chosen
        LARGE_FOR_GOOD,  // texts are always large, whatever size the task chooses
        TOUCH_AT_FIRST,  // texts have 20 pixels until the task chooses another size
    };

    std::string_view name;  // of the language, or "Default", "Large" and "Quicktouch"
    const char* family;     // the installed font family
    Size size = OF_THE_TASK;

    bool isLarge() const { return size != OF_THE_TASK; }
    // The families to draw with, the preferred one first. Further ones serve texts in other scripts, such as names.
    QStringList families() const;
};

// The font of a language. A name that the table lacks, such as "English", gets the default font.
const LanguageFont& languageFont(std::string_view name);

// Replaces characters that these fonts draw badly by similar ones, for example the pointers in prompts. The result has
// the same length. Use it for everything that is measured or drawn.
QString inLegibleForms(std::u16string_view text);

struct FontSizes {
    static constexpr int TOUCH = 20;

    // In pixels
    int text;
    int small;
    int medium;
    int clock;
    int large;  // of the font "Large"

    // Of the font "Large"
    int largeStretch;      // the width of its letters, in percent
    int largeWordSpacing;  // pixels added to each blank

    bool smooth;  // edges have shades of grey

    int ofCode(int code) const;  // the pixels for a FontSizeCode
};

const FontSizes& fontSizes();  // of this phone's model
