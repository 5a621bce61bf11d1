// The font for each language, and the text sizes for each model.
#pragma once

#include <QStringList>
#include <string_view>

struct LanguageFont {
    // The text size in this font. Each task chooses a size for what it draws (TaskFont::setSize).
    enum Size {
        CHOSEN_BY_TASK,
        ALWAYS_LARGE,      // regardless of the size that the task chooses
        TOUCH_BY_DEFAULT,  // 20 pixels until the task chooses another size
    };

    // The name by which a language file chooses its font, such as "Default" or "Korean". The phone itself chooses
    // "Large" for a user who wants large texts.
    std::string_view name;
    const char* family;  // the installed font family
    Size size = CHOSEN_BY_TASK;

    // True for "Large" and "Quicktouch", whose lines have no space above the capital letters (TaskFont::ascent).
    bool isLarge() const { return size != CHOSEN_BY_TASK; }
    // For QFont::setFamilies: the family for Latin letters, then `family`, then those of all other languages, for
    // names in other scripts.
    QStringList families() const;
};

// Returns the font of a language. A name that is not in the table, such as "English", gets the default font.
const LanguageFont& languageFont(std::string_view name);

// Replaces the arrowheads ◄ and ►, which these fonts draw badly, with ◀ and ▶, and on the smallest display also the
// asterisk. The length stays the same. Use this for every text that Qt measures or draws on the display.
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

    bool smooth;  // antialiased

    int ofCode(int code) const;  // returns pixels. `code` is a FontSizeCode, or a positive number of pixels
};

const FontSizes& fontSizes();  // of this phone's model
