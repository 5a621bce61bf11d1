// The font in which a task measures and draws.
//
// The family follows the phone's language, which all tasks share; the size is the task's own.
#pragma once

#include <QFont>
#include <string_view>

#include "manager/graphics/surface/fontTable.h"

class TaskFont {
public:
    // The calling task's font, in the language of the moment. Under the display lock.
    static TaskFont& ofCaller();

    static void selectLanguage(std::string_view language);  // for all tasks
    // For the caller until release().
    void borrowLanguage(std::string_view language);
    void release();

    void setSize(int code);
    void setPixelSize(int size);  // also of the large font
    // Smaller where a line of this height has no room for it, and for a text that is a little too wide.
    void fit(int height, std::u16string_view text, int width);
    int pixelSize() const { return m_pixelSize; }
    bool isLarge() const { return m_language->isLarge(); }

    // The same for every script, so that lines of text stand still when the language changes.
    int ascent() const;
    int lineHeight() const;

    const QFont& font(int letterSpacing = 0);
    int textWidth(std::u16string_view text);

private:
    TaskFont();

    void adopt(const LanguageFont& language);

    static inline std::string_view s_language;
    static inline unsigned s_changes = 0;

    const LanguageFont* m_language;
    unsigned m_seen = 0;
    bool m_borrowed = false;
    int m_pixelSize;
    int m_letterSpacing = 0;
    QFont m_font;
    const FontSizes* m_madeFor = nullptr;  // null while m_font is out of date
};
