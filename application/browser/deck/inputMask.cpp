#include "application/browser/deck/inputMask.h"

#include <algorithm>
#include <charconv>
#include <vector>

#include "core/text/characterClass.h"

namespace {

struct Token {
    static constexpr int ONE_OR_MORE = 0;

    char kind = 0;  // a letter of the format, or '\\' for a fixed character
    int count = 1;
    char16_t fixed = 0;
};

constexpr std::string_view KINDS = "AaNXxMmf";

bool accepts(char kind, char16_t unit) {
    switch (kind) {
        case 'A':
            return isAsciiUpper(unit) || isAsciiPunct(unit);
        case 'a':
            return isAsciiLower(unit) || isAsciiPunct(unit);
        case 'N':
            return isDecDigit(unit);
        case 'X':
            return isAsciiUpper(unit) || isAsciiPunct(unit) || isDecDigit(unit);
        case 'x':
            return isAsciiLower(unit) || isAsciiPunct(unit) || isDecDigit(unit);
        default:
            return kind == 'M' || kind == 'm';
    }
}

char16_t converted(char kind, char16_t unit) {
    return static_cast<char16_t>(kind == 'M' ? toAsciiUpper(unit) : kind == 'm' ? toAsciiLower(unit) : unit);
}

// Returns std::nullopt if the format is invalid.
std::optional<std::vector<Token>> readFormat(std::string_view format) {
    std::vector<Token> tokens;
    while (!format.empty()) {
        Token token;
        if (format.front() == '\\') {
            if (format.size() < 2)
                return std::nullopt;
            token = {'\\', 1, static_cast<unsigned char>(format[1])};
            format.remove_prefix(2);
            tokens.push_back(token);
            continue;
        }
        if (format.front() == '*') {
            token.count = Token::ONE_OR_MORE;
            format.remove_prefix(1);
        } else if (isDecDigit(format.front())) {
            const auto [end, error] = std::from_chars(format.data(), format.data() + format.size(), token.count);
            if (error != std::errc() || token.count == 0)
                return std::nullopt;
            format.remove_prefix(end - format.data());
        }
        if (format.empty() || KINDS.find(format.front()) == KINDS.npos)
            return std::nullopt;
        token.kind = format.front();
        format.remove_prefix(1);
        tokens.push_back(token);
    }
    return tokens;
}

}  // namespace

bool isValidFormat(std::string_view format) {
    return !format.empty() && readFormat(format);
}

std::optional<std::u16string> reformatString(std::u16string_view text, std::string_view format) {
    constexpr char16_t LAST_ASCII = 127;
    const auto tokens = readFormat(format);
    if (format.empty() || !tokens || std::ranges::any_of(text, [](char16_t unit) { return unit > LAST_ASCII; }))
        return std::u16string(text);
    std::u16string result;
    for (const Token& token : *tokens) {
        if (token.kind == '\\') {
            if (text.starts_with(token.fixed))
                text.remove_prefix(1);
            result += token.fixed;
            continue;
        }
        int accepted = 0;
        for (; !text.empty() && accepts(token.kind, text.front()); ++accepted) {
            if (token.count != Token::ONE_OR_MORE && accepted == token.count)
                break;
            result += converted(token.kind, text.front());
            text.remove_prefix(1);
        }
        if (accepted < std::max(token.count, 1))
            return std::nullopt;
    }
    return text.empty() ? std::optional(result) : std::nullopt;
}
