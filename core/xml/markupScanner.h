// Reads the text of an XML document: the words inside a tag, and where a tag or another node ends.
#pragma once

#include <string>
#include <string_view>

namespace XML {

struct Token {
    size_t start = 0;
    std::wstring_view text;  // without its quotes
    bool quoted = false;

    explicit operator bool() const { return quoted || !text.empty(); }
    bool is(wchar_t character) const { return !quoted && text.size() == 1 && text[0] == character; }
};

class MarkupScanner {
public:
    static constexpr size_t NOT_FOUND = std::wstring_view::npos;

    MarkupScanner(std::wstring_view document, size_t position) : m_document(document), m_position(position) {}

    // A quoted string, a word, or one of the characters that end a word; false at the end.
    Token next();

    // Behind the tag that the position is in; NOT_FOUND when it never ends.
    size_t tagEnd();

    // Behind the comment, CDATA section, processing instruction or document type declaration that begins here.
    size_t nodeEnd();

private:
    size_t behind(std::wstring_view terminator) const;
    size_t declarationEnd();

    std::wstring_view m_document;
    size_t m_position;
};

// Texts as they stand in a document, and back.
std::wstring escapeText(std::wstring_view text);
std::wstring escapeAttribute(std::wstring_view text);
std::wstring unescape(std::wstring_view text);

}  // namespace XML
