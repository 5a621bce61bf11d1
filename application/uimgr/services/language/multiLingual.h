// The languages of the phone: which there are, and which one the display speaks.
//
// English is built in; the others are files in the phone's language folder, named by the settings LANG1FILE to
// LANG4FILE. Choosing a language reads the files again, so new ones count from then on.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "application/uimgr/services/language/languageFile.h"
#include "manager/data/dataTag.h"
#include "platform/tasks/mutex.h"

class CMultiLingual {
public:
    static constexpr int BUILT_IN = 255;  // the index of English; so is every other that no language has

    enum TextDirection { NO_LANGUAGE_YET = 0, LEFT_TO_RIGHT = 1, RIGHT_TO_LEFT = 2 };

    static CMultiLingual* getInstance();

    // --- The current language ---
    std::u16string getText(int textId) const;  // 0 to 1263; empty for an id without a text
    TextDirection textDirection() const;
    std::string languageFileName() const;     // empty for English
    bool isCurrentLanguageDefault() const;    // whether it is that of the phone
    bool hasLargeFontFile() const;            // whether there are texts for the large font
    bool isLargeFontLanguageCurrent() const;  // and whether they are in this language
    // Drawn left to right even now: the question in the language that is offered.
    void setLeftToRightSample(const std::u16string& text);

    // --- Choosing one. Every text on the display changes at once, and the applications hear LANGUAGE_CHANGED. ---
    void setLanguage(int index);
    int applyLanguage(std::string_view code);  // for the user: that language, or the phone's; 0
    // The language that a setting names: LANGSYS the phone's, NVLANGUSER the user's, NVLANGFILE the last one shown.
    void onLanguageSetting(DATA_TAG tag);

    // --- Those to choose from, by index ---
    int languageCount() const;
    std::u16string loadLanguageList(int index) const;     // name in the current language
    std::u16string languageDisplayName(int index) const;  // name in itself
    std::string languageFontName(int index) const;
    std::u16string languageConfirmText(int index) const;  // "Are you sure?", "Yes" and "No" in that language
    std::u16string languageYesText(int index) const;
    std::u16string languageNoText(int index) const;
    bool languageIndexFromName(std::u16string& name) const;  // whether the current one is among them, and its name

    // --- All that have a file: those to choose from, then the phone's own if it is not among them ---
    int installedCount() const;
    std::string languageFileName(int index) const;  // empty beyond them
    bool isInstalled(std::u16string_view name) const;

private:
    struct Languages {
        std::vector<Language> selectable;
        std::optional<Language> system;     // LANGSYS, when it is not among them
        std::optional<Language> largeFont;  // short texts for the large font, in the language of its name
        Language current;
        bool chosen = false;     // else it is English for want of a choice
        bool largeText = false;  // the texts of largeFont show

        const Language& shown() const { return largeText ? *largeFont : current; }
        bool largeFontIsCurrent() const { return largeFont && largeFont->name == current.name; }
        const Language* find(std::u16string_view name) const;
    };

    CMultiLingual();
    std::shared_ptr<const Languages> languages() const;
    Language language(int index) const;
    static Languages readFiles();
    static Language systemLanguage(const Languages& languages);
    static const Language* lastShown(Languages& languages);
    void choose(Languages languages, const Language* chosen);  // null: the phone's language
    void show();

    RecursiveMutex m_choosing;  // one choice at a time
    mutable Mutex m_mutex;
    std::shared_ptr<const Languages> m_languages;
    std::u16string m_leftToRightSample;
};

int getLanguageCount();             // all that have a file
uint32_t GetLanguageCharsetMask();  // the scripts of the installed languages, as registration reports them
