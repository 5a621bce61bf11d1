#include "application/uimgr/services/language/languageFile.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <stdexcept>

#include "core/process/fileStore.h"
#include "core/text/characterClass.h"
#include "core/text/convertUtf.h"
#include "manager/resources/texts/textIds.h"
#include "platform/files/phonePath.h"

namespace {

constexpr const char* FOLDER = "/VelorDir/customerdata/lang";
constexpr size_t MAX_BYTES = 1024 * 1024;

void checkName(const std::string& fileName) {
    if (!isLanguageFileName(fileName))
        throw std::runtime_error("it has no proper file name");
}

// Reads one byte more than allowed, so that parse() can reject files that are too large.
std::string readFile(const std::string& fileName) {
    checkName(fileName);
    std::ifstream file(phonePath(std::string(FOLDER) + "/" + fileName), std::ios::binary);
    if (!file)
        throw std::runtime_error("it cannot be opened");
    std::string bytes(MAX_BYTES + 1, '\0');
    file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    bytes.resize(file.gcount());
    return bytes;
}

std::u16string decode(std::string_view bytes) {
    std::u16string text(bytes.size(), u'\0');
    const char* source = bytes.data();
    UNICODE_CHAR* target = text.data();
    if (ConvertUTF8toUTF16(source, source + bytes.size(), target, target + text.size(), strictConversion) !=
        conversionOK)
        throw std::runtime_error("it is not UTF-8 text");
    text.resize(target - text.data());
    return text;
}

int textIdOf(std::string_view symbol) {
    static const auto ids = [] {
        std::map<std::string_view, int> all;
        for (int id = 0; id < TEXT_ID_COUNT; ++id)
            if (textSymbol(id))
                all[textSymbol(id)] = id;
        return all;
    }();
    const auto found = ids.find(symbol);
    return found == ids.end() ? -1 : found->second;
}

// Removes the next line from the rest of the file, and returns it without its line end.
std::string_view takeLine(std::string_view& rest) {
    const size_t end = rest.find('\n');
    std::string_view line = rest.substr(0, end);
    rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
    if (line.ends_with('\r'))
        line.remove_suffix(1);
    return line;
}

void parseEntry(Language& language, std::string_view key, std::string_view value) {
    if (key == "FONT") {
        language.fontName = value;
    } else if (key == "CODE") {
        language.code = value;
    } else if (key == "NATIVE") {
        language.nativeName = decode(value).substr(0, Language::NAME_LENGTH);
    } else if (const int id = textIdOf(key); id >= 0) {
        language.texts[id] = decode(value).substr(0, Language::TEXT_LENGTH);
    }
}

Language parse(std::string_view rest) {
    constexpr std::string_view BYTE_ORDER_MARK = "\xef\xbb\xbf";
    if (rest.size() > MAX_BYTES)
        throw std::runtime_error("it is larger than a megabyte");
    if (rest.starts_with(BYTE_ORDER_MARK))
        rest.remove_prefix(BYTE_ORDER_MARK.size());
    Language language;
    language.name = decode(takeLine(rest)).substr(0, Language::NAME_LENGTH);
    if (language.name.empty() || language.name.find(u'=') != language.name.npos)
        throw std::runtime_error("its first line is not the name of a language");
    language.code.clear();
    language.nativeName.clear();
    language.texts.resize(TEXT_ID_COUNT);
    for (int number = 2; !rest.empty(); ++number) {
        const std::string_view line = takeLine(rest);
        const size_t equals = line.find('=');
        if (equals != line.npos)
            parseEntry(language, line.substr(0, equals), line.substr(equals + 1));
        else if (!line.empty())
            throw std::runtime_error("line " + std::to_string(number) + " has no \"=\"");
    }
    if (std::ranges::all_of(language.texts, &std::u16string::empty))
        throw std::runtime_error("it has no texts");
    if (language.nativeName.empty())
        language.nativeName = language.texts[NAME_IN_NATIV].empty() ? language.name : language.texts[NAME_IN_NATIV];
    return language;
}

}  // namespace

std::u16string Language::text(int textId) const {
    if (textId >= 0 && textId < static_cast<int>(texts.size()) && !texts[textId].empty())
        return texts[textId];
    const UNICODE_CHAR* english = englishText(textId);
    return english ? english : u"";
}

bool Language::isCalled(std::u16string_view wanted) const {
    if (wanted.empty())
        return false;
    const auto isEqual = [&](const std::string& text) { return std::ranges::equal(text, wanted); };
    return wanted == name || wanted == nativeName || isEqual(code) || isEqual(fileName);
}

bool isLanguageFileName(std::string_view name) {
    return !name.empty() && name[0] != '.' && std::ranges::all_of(name, [](unsigned char character) {
        return isAsciiAlnum(character) || character == '-' || character == '_' || character == '.';
    });
}

std::optional<Language> readLanguageFile(const std::string& fileName, std::string& problem) {
    try {
        Language language = parse(readFile(fileName));
        language.fileName = fileName;
        return language;
    } catch (const std::runtime_error& error) {
        problem = error.what();
        return std::nullopt;
    }
}

bool storeLanguageFile(const std::string& fileName, std::string_view content, std::string& problem) {
    try {
        checkName(fileName);
        parse(content);
        if (make_directory(FOLDER) != 0 || TFFS::Save(fileName, content) != 0)
            throw std::runtime_error("it cannot be stored");
        return true;
    } catch (const std::runtime_error& error) {
        problem = error.what();
        return false;
    }
}
