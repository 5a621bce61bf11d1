// The font in which a task measures and draws texts. Its family follows the phone's language, which all tasks share.
// Each task chooses its own size.
//
// Call everything under the display lock.
#pragma once

#include <QFont>
#include <string_view>

#include "manager/graphics/surface/fontTable.h"

class TaskFont {
public:
    static TaskFont& ofCaller();  // the font of the calling task

    // `language` is a LanguageFont::name, such as "Korean". Any other name means the default font.
    static void selectLanguage(std::string_view language);  // changes the language of all tasks
    void borrowLanguage(std::string_view language);         // another language for this task alone, until release()
    void release();                                         // returns to the language of all tasks

    void setSize(int code);       // a FontSizeCode, or pixels. In the font "Large", all give the same size
    void setPixelSize(int size);  // also changes the size of the font "Large"
    // Shrinks the font until a line fits into the height, and then until the text fits into the width. For the width it
    // shrinks only as far as the text stays readable: the text may still be too wide.
    void fit(int height, std::u16string_view text, int width);
    int pixelSize() const { return m_pixelSize; }
    // True for the fonts "Large" and "Quicktouch": their lines leave no room above the capital letters.
    bool isLarge() const { return m_language->isLarge(); }

    // In pixels. They are the same for every script, so that lines keep their places when the language changes.
    int ascent() const;      // from the top of a line to its base line
    int lineHeight() const;  // of a whole line

    // `letterSpacing`: extra pixels between letters. Copy the font to keep it: later calls for this task change it.
    const QFont& font(int letterSpacing = 0);
    int textWidth(std::u16string_view text);  // in pixels, with the usual letter spacing

private:
    TaskFont();

    void adopt(const LanguageFont& language);

    static inline std::string_view s_language;  // of all tasks
    static inline unsigned s_changes = 0;       // how often that has changed

    const LanguageFont* m_language;
    unsigned m_seen = 0;      // the last change that this task has followed
    bool m_borrowed = false;  // m_language is not that of all tasks
    int m_pixelSize;
    int m_letterSpacing = 0;
    QFont m_font;
    const FontSizes* m_madeFor = nullptr;  // the model for which m_font was made; null: it must be made anew
};
