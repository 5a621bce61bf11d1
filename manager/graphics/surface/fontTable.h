// The font for each language, and the sizes of texts on each model.
#pragma once

#include <QStringList>
#include <string_view>

struct LanguageFont {
    // How large texts in this font are. Each task chooses a size for what it draws (TaskFont::setSize).
    enum Size {
        OF_THE_TASK,     // texts have the size that the task has chosen
        LARGE_FOR_GOOD,  // texts are large, whatever size the task chooses
        TOUCH_AT_FIRST,  // texts have 20 pixels until the task chooses another size
    };

    // The name by which a language file chooses its font, such as "Default" or "Korean". The phone itself chooses
    // "Large" for a user who wants large texts.
    std::string_view name;
    const char* family;  // the installed font family
    Size size = OF_THE_TASK;

    // True for "Large" and "Quicktouch". Their lines leave no room above the capital letters (TaskFont::ascent).
    bool isLarge() const { return size != OF_THE_TASK; }
    // For QFont::setFamilies: the family for Latin letters, then `family`, then those of all other fonts, for names in
    // other scripts.
    QStringList families() const;
};

// The font of a language. A name that the table lacks, such as "English", gets the default font.
const LanguageFont& languageFont(std::string_view name);

// Replaces the arrowheads ◄ and ►, which these fonts draw badly, by ◀ and ▶. On the smallest display it also replaces
// the asterisk. The result has the same length. Use it for every text that Qt measures or draws on the display.
QString inLegibleForms(std::u16string_view text);

struct FontSizes {
    static constexpr int TOUCH = 20;  // pixels, on every model

    // In pixels
    int text;  // the ordinary size
    int small;
    int medium;
    int clock;
    int large;  // of the font "Large"

    // Of the font "Large"
    int largeStretch;      // the width of its letters, in percent
    int largeWordSpacing;  // pixels added to each blank

    bool smooth;  // edges have shades of grey

    int ofCode(int code) const;  // returns pixels; `code` is a FontSizeCode, or pixels already
};

const FontSizes& fontSizes();  // of this phone's model
