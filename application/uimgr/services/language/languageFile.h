// A language of the display, and the file from which the phone reads it.
//
// A language file is UTF-8 text. Its first line is the name of the language in English. Each other line gives one text
// by its symbol (manager/resources/texts/texts.def), or a fact about the language:
//
//     German
//     NATIVE=Deutsch
//     CODE=de
//     FONT=Default
//     SK_BACK=Zurück
//
// Texts that the file lacks stay English. Symbols that this phone does not know are skipped.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Language {
    // In UTF-16 units. Longer names and texts of a file are cut.
    static constexpr size_t NAME_LENGTH = 24;
    static constexpr size_t TEXT_LENGTH = 255;

    std::string fileName;  // empty: English, which is built in
    std::u16string name = u"English";
    std::u16string nativeName = u"English";  // the name of the language in the language itself
    std::string code = "en";
    std::string fontName = "Default";
    std::vector<std::u16string> texts;  // by text id. Where a text is empty, the English one counts.

    std::u16string text(int textId) const;  // in English if the file lacks it
    bool isRightToLeft() const { return name == u"Hebrew" || name == u"Arabic"; }
    // Whether `wanted` is one of the two names, the code or the file name, and not empty. Upper and lower case differ.
    bool isCalled(std::u16string_view wanted) const;
};

// True for letters, digits, "-", "_" and ".", without a dot at the start. Names of files come from settings and
// servers, and must not lead out of the language folder.
bool isLanguageFileName(std::string_view name);

// Read a file of the language folder, or write one there. None or false: it has failed, and `problem` says why. A file
// that cannot be read as a language is not written.
std::optional<Language> readLanguageFile(const std::string& fileName, std::string& problem);
bool storeLanguageFile(const std::string& fileName, std::string_view content, std::string& problem);
