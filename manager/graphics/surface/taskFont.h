// The font in which a task measures and draws.
//
// The family follows the phone's language, which all tasks share; the size is the task's own.
#pragma once

#include <QFont>
#include <string_view>

class TaskFont {
public:
    // The calling task's font, in the language of the moment. Under the display lock.
    static TaskFont& ofCaller();

    // For all tasks; a name without a font of its own ("English") stands for the default one.
    static void selectLanguage(std::string_view language);
    // For the caller until release().
    void borrowLanguage(std::string_view language);
    void release();

    void setSize(int code);
    // Smaller where a line of this height has no room for it, and for a text that is a little too wide.
    void fit(int height, std::u16string_view text, int width);
    int pixelSize() const { return m_pixelSize; }
    bool isLarge() const;

    // The same for every script, so that lines of text stand still when the language changes.
    int ascent() const;
    int lineHeight() const;

    const QFont& font(int letterSpacing = 0);
    int textWidth(const char16_t* text, int length);

private:
    TaskFont();

    struct Language {
        enum Family { normal, chinese, japanese, korean, thai, hebrew, arabic, large };
        Family family = normal;
        int fixedSize = 0;       // 0: the size that the task has
        bool keepsSize = false;  // sizes chosen later have no effect
    };
    static Language languageByName(std::string_view name);
    static Language s_language;
    static unsigned s_changes;

    void setPixelSize(int size);

    void adopt(const Language& language);

    Language m_language;
    unsigned m_seen = 0;
    bool m_borrowed = false;
    int m_pixelSize;
    int m_letterSpacing = 0;
    QFont m_font;
    bool m_fontStale = true;
};
