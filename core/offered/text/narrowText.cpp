#include "core/offered/text/narrowText.h"

#include <algorithm>
#include <cctype>
#include <cstring>
#include <string_view>

namespace {

bool isWhite(char byte) {
    return byte == ' ' || (byte >= '\t' && byte <= '\r');
}

}  // namespace

const char* strnstr(const char* text, const char* wanted, int count) {
    if (!text || !*wanted)
        return text;
    const std::string_view searched(text, strnlen(text, std::max(count, 0)));
    const size_t position = searched.find(wanted);
    return position == std::string_view::npos ? nullptr : text + position;
}

void strtrim_left(char* text, int length) {
    if (!text || length <= 0)
        return;
    char* end = text + length;
    char* first = std::find_if_not(text, end, isWhite);
    if (first == text || first == end || !*first)
        return;
    std::fill(std::copy(first, end, text), end, '\0');
}

void strtrim_right(char* text, int length) {
    if (!text)
        return;
    while (length > 0 && isWhite(text[length - 1]))
        --length;
    if (length > 0 && text[length - 1])
        text[length] = '\0';
}

void strcollapse_spaces_n(const char* source, char* destination, int count) {
    if (!source || count <= 0)
        return;
    *std::unique_copy(source, source + count, destination, [](char a, char b) { return isWhite(a) && isWhite(b); }) =
        '\0';
}

void strremove_spaces(const char* source, char* destination, int count) {
    if (!source || count <= 0)
        return;
    *std::remove_copy_if(source, source + count, destination,
                         [](unsigned char byte) { return std::isspace(byte) != 0; }) = '\0';
}

char* strReverse(char* text) {
    std::reverse(text, text + std::strlen(text));
    return text;
}

char* strReverseTokens(char* text, const char* separators, char* out) {
    char* rest = nullptr;
    char* end = out;
    for (char* token = strtok_r(text, separators, &rest); token; token = strtok_r(nullptr, separators, &rest))
        end = stpcpy(stpcpy(end, strReverse(token)), separators);
    return out;
}
