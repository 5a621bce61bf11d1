// The tokenizer of CMarkup: splits XML tags into tokens, and finds the ends of tags, comments and other nodes.
#pragma once

#include <string>
#include <string_view>

namespace XML {

struct Token {
    size_t start = 0;        // the position of `text` in the document
    std::wstring_view text;  // without quotes
    bool quoted = false;

    explicit operator bool() const { return quoted || !text.empty(); }  // false at the end of the document
    bool is(wchar_t character) const { return !quoted && text.size() == 1 && text[0] == character; }
};

class MarkupScanner {
public:
    static constexpr size_t NOT_FOUND = std::wstring_view::npos;

    MarkupScanner(std::wstring_view document, size_t position) : m_document(document), m_position(position) {}

    // Returns the next token of a tag: a quoted string, a word, or a single character such as "=" or ">". A quoted
    // string without a closing quote extends to the end of the document.
    Token next();

    // Returns the position after the tag that the scanner is in, or NOT_FOUND if the tag does not end.
    size_t tagEnd();

    // Returns the same for the comment, CDATA section, processing instruction or document type declaration that begins
    // at the scanner's position.
    size_t nodeEnd();

private:
    size_t endAfter(std::wstring_view terminator) const;
    size_t declarationEnd();

    std::wstring_view m_document;
    size_t m_position;
};

// Replace special characters such as "<" with entities such as "&lt;", and back. escapeAttribute also replaces quotes.
std::wstring escapeText(std::wstring_view text);
std::wstring escapeAttribute(std::wstring_view text);
std::wstring unescape(std::wstring_view text);

}  // namespace XML
