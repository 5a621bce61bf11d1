#include "core/xml/markupScanner.h"

#include <algorithm>
#include <cwchar>

namespace XML {

namespace {

constexpr std::wstring_view WHITESPACE = L" \t\n\r";
constexpr std::wstring_view WORD_ENDS = L" \t\n\r<>=\\/?!";

struct Entity {
    wchar_t character;
    std::wstring_view text;
};
constexpr Entity entities[] = {
    {L'<', L"&lt;"}, {L'&', L"&amp;"}, {L'>', L"&gt;"}, {L'\'', L"&apos;"}, {L'"', L"&quot;"}};
constexpr size_t TEXT_ENTITIES = 3;  // the quotes are escaped in attributes only

std::wstring escape(std::wstring_view text, size_t entityCount) {
    std::wstring result;
    for (const wchar_t character : text) {
        const auto end = entities + entityCount;
        const auto entity =
            std::find_if(entities, end, [&](const Entity& each) { return each.character == character; });
        result += entity == end ? std::wstring_view(&character, 1) : entity->text;
    }
    return result;
}

// Reads a reference such as "&lt;" or "&#60;" at the beginning of the text. Returns its length, or 0 if there is none.
size_t readReference(std::wstring_view text, wchar_t& character) {
    for (const Entity& entity : entities) {
        if (text.starts_with(entity.text)) {
            character = entity.character;
            return entity.text.size();
        }
    }
    const size_t end = text.substr(0, 12).find(L';');
    if (!text.starts_with(L"&#") || end == text.npos)
        return 0;
    const bool hexadecimal = text[2] == L'x';
    const std::wstring digits(text.substr(hexadecimal ? 3 : 2, end - (hexadecimal ? 3 : 2)));
    wchar_t* rest = nullptr;
    const unsigned long code = std::wcstoul(digits.c_str(), &rest, hexadecimal ? 16 : 10);
    if (*rest || code == 0 || code > 0x10FFFF)
        return 0;
    character = static_cast<wchar_t>(code);
    return end + 1;
}

}  // namespace

Token MarkupScanner::next() {
    const size_t start = m_document.find_first_not_of(WHITESPACE, m_position);
    if (start == NOT_FOUND)
        return {};
    const wchar_t first = m_document[start];
    if (first == L'"' || first == L'\'') {
        const size_t end = std::min(m_document.find(first, start + 1), m_document.size());
        m_position = std::min(end + 1, m_document.size());
        return {start + 1, m_document.substr(start + 1, end - start - 1), true};
    }
    const size_t end = std::min(m_document.find_first_of(WORD_ENDS, start), m_document.size());
    m_position = std::max(end, start + 1);
    return {start, m_document.substr(start, m_position - start)};
}

size_t MarkupScanner::tagEnd() {
    while (const Token token = next())
        if (token.is(L'>'))
            return m_position;
    return NOT_FOUND;
}

size_t MarkupScanner::nodeEnd() {
    const std::wstring_view rest = m_document.substr(m_position);
    if (rest.starts_with(L"<?"))
        return endAfter(L"?>");
    if (rest.starts_with(L"<!["))
        return endAfter(L"]]>");
    if (rest.starts_with(L"<!-"))
        return endAfter(L"-->");
    return declarationEnd();
}

size_t MarkupScanner::endAfter(std::wstring_view terminator) const {
    const size_t found = m_document.find(terminator, m_position);
    return found == NOT_FOUND ? found : found + terminator.size();
}

// A document type declaration may contain other declarations in brackets, which also end with ">".
size_t MarkupScanner::declarationEnd() {
    int brackets = 0;
    while (const Token token = next()) {
        if (token.quoted)
            continue;
        brackets += static_cast<int>(std::count(token.text.begin(), token.text.end(), L'['));
        brackets -= static_cast<int>(std::count(token.text.begin(), token.text.end(), L']'));
        if (token.is(L'>') && brackets <= 0)
            return m_position;
    }
    return NOT_FOUND;
}

std::wstring escapeText(std::wstring_view text) {
    return escape(text, TEXT_ENTITIES);
}

std::wstring escapeAttribute(std::wstring_view text) {
    return escape(text, std::size(entities));
}

std::wstring unescape(std::wstring_view text) {
    std::wstring result;
    for (size_t i = 0; i < text.size();) {
        wchar_t character = text[i];
        const size_t length = character == L'&' ? readReference(text.substr(i), character) : 0;
        result += character;
        i += std::max<size_t>(length, 1);
    }
    return result;
}

}  // namespace XML
