// A language and the file it comes from.
//
// A language file is UTF-8 text. Its first line is the name of the language in English; each of the others gives one
// text by its symbol (manager/resources/texts/texts.def) or says something of the language:
//
//     German
//     NATIVE=Deutsch
//     CODE=de
//     FONT=Default
//     SK_BACK=Zurück
//
// Texts that it lacks stay English, and symbols that this phone does not know are skipped.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Language {
    static constexpr size_t NAME_LENGTH = 24;
    static constexpr size_t TEXT_LENGTH = 255;

    std::string fileName;  // empty: English, which needs none
    std::u16string name = u"English";
    std::u16string nativeName = u"English";
    std::string code = "en";
    std::string fontName = "Default";
    std::vector<std::u16string> texts;  // by text id; empty: English

    std::u16string text(int textId) const;
    bool isRightToLeft() const { return name == u"Hebrew" || name == u"Arabic"; }
    bool isCalled(std::u16string_view wanted) const;  // by one of its names, its code or its file
};

// Names come from settings files and servers: letters, digits, "-", "_" and ".", but no dot first.
bool isLanguageFileName(std::string_view name);

// Reads a file of the phone's language folder. Nothing when it is broken; the problem says why.
std::optional<Language> readLanguageFile(const std::string& fileName, std::string& problem);
// Puts one there, unless it is broken.
bool storeLanguageFile(const std::string& fileName, std::string_view content, std::string& problem);
