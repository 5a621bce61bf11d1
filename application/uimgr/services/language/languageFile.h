// A language of the display, and the file from which the phone reads it.
//
// A language file is UTF-8 text. Its first line is the English name of the language. Each other line has a text by its
// symbol (manager/resources/texts/texts.def), or a property of the language:
//
//     German
//     NATIVE=Deutsch
//     CODE=de
//     FONT=Default
//     SK_BACK=Zurück
//
// Texts that the file lacks are shown in English. Unknown symbols are ignored.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Language {
    // In UTF-16 code units. Longer names and texts in a file are truncated.
    static constexpr size_t NAME_LENGTH = 24;
    static constexpr size_t TEXT_LENGTH = 255;

    std::string fileName;  // empty for English, which is built in
    std::u16string name = u"English";
    std::u16string nativeName = u"English";  // the name of the language in the language itself
    std::string code = "en";
    std::string fontName = "Default";
    std::vector<std::u16string> texts;  // by text id; empty ones are shown in English

    std::u16string text(int textId) const;  // returns the English text if the file lacks it
    bool isRightToLeft() const { return name == u"Hebrew" || name == u"Arabic"; }
    // Returns whether `wanted` is one of the two names, the code or the file name, and not empty. Case-sensitive.
    bool isCalled(std::u16string_view wanted) const;
};

// Returns true if the name consists of letters, digits, "-", "_" and ".", and does not start with a dot. File names
// come from settings and servers, and must not escape the language folder.
bool isLanguageFileName(std::string_view name);

// These read or write a file in the language folder. On failure they return std::nullopt or false, and `problem` says
// why. A malformed file is not written.
std::optional<Language> readLanguageFile(const std::string& fileName, std::string& problem);
bool storeLanguageFile(const std::string& fileName, std::string_view content, std::string& problem);
