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

    static void selectLanguage(std::string_view language);  // changes the language of all tasks
    void borrowLanguage(std::string_view language);         // another language for this task alone, until release()
    void release();

    void setSize(int code);       // a FontSizeCode, or pixels. The font "Large" keeps its size
    void setPixelSize(int size);  // changes the size of every font, also of "Large"
    // Makes the font as small as a line of this height needs. If the text is too wide, the font also shrinks for
    // it, but only as long as it is readable: the text may still be too wide.
    void fit(int height, std::u16string_view text, int width);
    int pixelSize() const { return m_pixelSize; }
    bool isLarge() const { return m_language->isLarge(); }  // LanguageFont::isLarge of this font

    // In pixels. They are the same for every script, so that lines keep their places when the language changes.
    int ascent() const;      // from the top of a line to its base line
    int lineHeight() const;  // of a whole line

    const QFont& font(int letterSpacing = 0);  // valid until the next call for this task
    int textWidth(std::u16string_view text);   // in pixels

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
