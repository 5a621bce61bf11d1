// The languages of the display: which there are, and which one the phone shows now.
//
// English is built in. The settings LANG1FILE to LANG4FILE name the files of the languages that the user can choose;
// LANGSYS names the language of the phone, which counts for users who have not chosen one. The phone reads the files
// again whenever a language is chosen.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "application/uimgr/services/language/languageFile.h"
#include "manager/data/dataTag.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

class CMultiLingual {
public:
    static constexpr int BUILT_IN = 255;  // an index for English. Every index without a language means English, too.

    enum TextDirection { NO_LANGUAGE_YET = 0, LEFT_TO_RIGHT = 1, RIGHT_TO_LEFT = 2 };

    static CMultiLingual* getInstance();

    // --- The current language ---
    std::u16string getText(int textId) const;  // in English if the language lacks it; empty: no text has this id
    std::u16string nativeName() const;         // the name of the language in the language itself
    TextDirection textDirection() const;
    std::string languageFileName() const;     // empty for English
    bool isCurrentLanguageDefault() const;    // true: it is the language of the phone
    bool hasLargeFontFile() const;            // true: there is a file with short texts, for the large font
    bool isLargeFontLanguageCurrent() const;  // true: these short texts are in the current language
    // Makes this text run from left to right, even while the display's language runs from right to left. The page that
    // offers another language asks in that language. Empty: none.
    void setLeftToRightSample(const std::u16string& text);

    // --- To choose a language ---
    // Texts that the display knows by their id change at once. For all others, the tasks of the phone screen, the
    // options, the contacts and the status screens get LANGUAGE_CHANGED.
    // `index` counts the languageCount() languages from 0; BUILT_IN: English. Does not store it as the user's language.
    void setLanguage(int index);
    // Chooses a language by its code, name or file name, and stores it as the user's. If there is no such language,
    // chooses and stores that of the phone. Always returns 0.
    int applyLanguage(std::string_view code);
    // Chooses the language that this setting holds: NVLANGUSER the user's, NVLANGFILE the one that was shown last, and
    // LANGSYS the phone's. The phone's language also replaces one that is missing.
    void onLanguageSetting(DATA_TAG tag);

    // --- The languages that the user can choose besides English, by an index from 0 ---
    int languageCount() const;
    std::u16string loadLanguageList(int index) const;     // the name, in the current language
    std::u16string languageDisplayName(int index) const;  // the name, in the language itself
    std::string languageFontName(int index) const;        // the font that has the letters of the language
    std::u16string languageConfirmText(int index) const;  // "Are you sure?" in that language
    std::u16string languageYesText(int index) const;      // "Yes" in that language
    std::u16string languageNoText(int index) const;       // "No" in that language
    // Despite its name, writes the name of the current language into `name`. False: that language is not in this list,
    // and `name` stays as it is.
    bool languageIndexFromName(std::u16string& name) const;

    // --- The languages that have a file: those above, then that of the phone, if it is not among them ---
    int installedCount() const;
    std::string languageFileName(int index) const;  // empty if there is no such index
    // Takes the name, the code or the file name of a language. Also true for English, which has no file.
    bool isInstalled(std::u16string_view name) const;

private:
    struct Languages {
        std::vector<Language> selectable;
        std::optional<Language> system;     // the language of the phone, if it is not among the selectable ones
        std::optional<Language> largeFont;  // short texts for the large font, in one of the languages
        Language current;
        bool isChosen = false;   // false: nobody has chosen a language since the start, so it is English
        bool largeText = false;  // the display shows the texts of `largeFont`

        const Language& shown() const { return largeText ? *largeFont : current; }
        bool largeFontIsCurrent() const { return largeFont && largeFont->name == current.name; }
        const Language* find(std::u16string_view name) const;
    };

    friend class NeverDestroyed<CMultiLingual>;
    CMultiLingual();
    std::shared_ptr<const Languages> languages() const;
    Language language(int index) const;
    static Languages readFiles();
    static Language systemLanguage(const Languages& languages);
    static const Language* lastShown(Languages& languages);
    void choose(Languages languages, const Language* chosen);  // null: the language of the phone
    void show();

    RecursiveMutex m_choosing;  // held while a language is chosen
    mutable Mutex m_mutex;      // guards m_languages
    std::shared_ptr<const Languages> m_languages;
    std::u16string m_leftToRightSample;
};

int getLanguageCount();  // CMultiLingual::installedCount(), not languageCount()
// The scripts that the phone can show, a bit for each, as the phone tells the call server.
uint32_t GetLanguageCharsetMask();
