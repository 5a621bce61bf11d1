// The font in which a task measures and draws texts. Its family depends on the phone's language, which all tasks share.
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

    // `language` is a LanguageFont::name, such as "Korean". Any other name selects the default font.
    static void selectLanguage(std::string_view language);  // changes the language of all tasks
    void borrowLanguage(std::string_view language);         // changes that of this task, until release()
    void release();                                         // restores the language of all tasks

    void setSize(int code);       // a FontSizeCode, or pixels. The font "Large" ignores it
    void setPixelSize(int size);  // also changes the size of the font "Large"
    // Shrinks the font until a line fits into the height, and then until the text fits into the width, but only as far
    // as it stays readable: the text may still be too wide.
    void fit(int height, std::u16string_view text, int width);
    int pixelSize() const { return m_pixelSize; }
    // True for the fonts "Large" and "Quicktouch", whose lines have no space above the capital letters.
    bool isLarge() const { return m_language->isLarge(); }

    // In pixels. Independent of the script, so that lines keep their positions when the language changes.
    int ascent() const;  // from the top of a line to its baseline
    int lineHeight() const;

    // `letterSpacing`: extra pixels between letters. Copy the font to keep it: later calls for this task change it.
    const QFont& font(int letterSpacing = 0);
    int textWidth(std::u16string_view text);  // in pixels, without extra letter spacing

private:
    TaskFont();

    void adopt(const LanguageFont& language);

    static inline std::string_view s_language;  // of all tasks
    static inline unsigned s_changes = 0;       // the number of changes of s_language

    const LanguageFont* m_language;
    unsigned m_adoptedChange = 0;  // the value of s_changes that this task has adopted
    bool m_borrowed = false;       // borrowLanguage() is in effect
    int m_pixelSize;
    int m_letterSpacing = 0;
    QFont m_font;
    const FontSizes* m_fontSizes = nullptr;  // with which m_font was created; nullptr if m_font is outdated
};
