// The available languages of the display, and the current one.
//
// English is built in. The settings LANG1FILE to LANG4FILE name the files of the languages that the user can choose.
// LANGSYS names the system language, which is the default for users who have not chosen one. The files are read again
// whenever a language is chosen.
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
    static constexpr int BUILT_IN = 255;  // an index for English, as is any other invalid index

    enum TextDirection { NO_LANGUAGE_YET = 0, LEFT_TO_RIGHT = 1, RIGHT_TO_LEFT = 2 };

    static CMultiLingual* getInstance();

    // --- The current language ---
    // Returns the text in English if the language lacks it, and an empty one for an unknown id.
    std::u16string getText(int textId) const;
    std::u16string nativeName() const;  // the name of the language in the language itself
    TextDirection textDirection() const;
    std::string languageFileName() const;     // empty for English
    bool isCurrentLanguageDefault() const;    // returns whether it is the system language
    bool hasLargeFontFile() const;            // returns whether there is a file with short texts for the large font
    bool isLargeFontLanguageCurrent() const;  // returns whether that file is in the current language
    // Displays this text from left to right even if the current language is written from right to left: the page that
    // offers another language has a prompt in that language. An empty text clears it.
    void setLeftToRightSample(const std::u16string& text);

    // --- To choose a language ---
    // Texts that are displayed by id change immediately. For all others, the tasks of the phone screen, the options,
    // the contacts and the status screens get LANGUAGE_CHANGED.

    // Chooses a language by its index, from 0 to languageCount() - 1, or BUILT_IN for English. Does not store it as the
    // user's language.
    void setLanguage(int index);
    // Chooses a language by its code, name or file name, and stores it as the user's. Falls back to the system language
    // if there is no such language. Always returns 0.
    int applyLanguage(std::string_view code);
    // Chooses the language in this setting: NVLANGUSER for the user's, NVLANGFILE for the language shown last, and
    // LANGSYS for the system language, which is also the fallback.
    void onLanguageSetting(DATA_TAG tag);

    // --- The languages that the user can choose besides English, by an index from 0 ---
    int languageCount() const;
    std::u16string loadLanguageList(int index) const;     // the name, in the current language
    std::u16string languageDisplayName(int index) const;  // the name, in the language itself
    std::string languageFontName(int index) const;        // the font with the characters of the language
    std::u16string languageConfirmText(int index) const;  // "Are you sure?" in that language
    std::u16string languageYesText(int index) const;      // "Yes" in that language
    std::u16string languageNoText(int index) const;       // "No" in that language
    // Sets `name` to the name of the current language. Returns false and leaves `name` unchanged if that language is
    // not in this list.
    bool languageIndexFromName(std::u16string& name) const;

    // --- The languages that have a file: those above, and then the system language if it is not among them ---
    int installedCount() const;
    std::string languageFileName(int index) const;  // returns an empty string for an invalid index
    // `name` is the name, the code or the file name of a language. Also returns true for English, which has no file.
    bool isInstalled(std::u16string_view name) const;

private:
    struct Languages {
        std::vector<Language> selectable;
        std::optional<Language> system;     // the system language, if it is not among the selectable ones
        std::optional<Language> largeFont;  // short texts for the large font, in one of the languages
        Language current;
        bool isChosen = false;   // false until a language has been chosen after startup; `current` is then English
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
    void choose(Languages languages, const Language* chosen);  // nullptr for the system language
    void show();

    RecursiveMutex m_choiceMutex;  // held while the language changes
    mutable Mutex m_mutex;         // guards m_languages
    std::shared_ptr<const Languages> m_languages;
    std::u16string m_leftToRightSample;
};

int getLanguageCount();  // returns CMultiLingual::installedCount(), not languageCount()
// Returns the scripts that the phone can display, one bit for each, as sent to the call server.
uint32_t GetLanguageCharsetMask();
