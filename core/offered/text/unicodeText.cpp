#include "core/offered/text/unicodeText.h"

#include <algorithm>
#include <atomic>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

namespace {

using Units = std::char_traits<UNICODE_CHAR>;

// What to do with control characters other than TAB, LF and CR.
enum class Controls { Drop, Keep };

UNICODE_CHAR* decodeControl(unsigned char byte, Controls controls, UNICODE_CHAR* out) {
    const bool blank = byte == '\t' || byte == '\n' || byte == '\r';
    if (blank) {
        *out++ = ' ';
    } else if (controls == Controls::Keep) {
        std::fputs("Else part\n", stdout);
        *out++ = byte;
    }
    return out;
}

void decodeUtf8(std::string_view source, UNICODE_CHAR* out, Controls controls = Controls::Drop) {
    for (size_t i = 0; i < source.size();) {
        const auto byte = static_cast<unsigned char>(source[i]);
        if (byte < 0x80) {
            if (byte >= ' ')
                *out++ = byte;
            else
                out = decodeControl(byte, controls, out);
            ++i;
            continue;
        }
        const size_t length = std::countl_one(byte);
        if (length > 3) {  // too large for 16 bits: only this byte is skipped
            ++i;
            continue;
        }
        if (length > source.size() - i)  // truncated character
            break;
        uint16_t value = byte & (0xFF >> length);
        for (size_t k = 1; k < length; ++k)
            value = static_cast<uint16_t>(value << 6 | (source[i + k] & 0x3F));
        if (value >= ' ')
            *out++ = value;
        i += length;
    }
    *out = 0;
}

template <typename Keep>
void copyUnits(const UNICODE_CHAR* source, size_t count, UNICODE_CHAR* destination, Keep keep) {
    *std::copy_if(source, source + count, destination, keep) = 0;
}

}  // namespace

int ustrlen(const UNICODE_CHAR* text) {
    return static_cast<int>(Units::length(text));
}

UNICODE_CHAR* ustrcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source) {
    return Units::move(destination, source, Units::length(source) + 1);
}

UNICODE_CHAR* ustrncpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count) {
    int i = 0;
    for (; i < count && source[i]; ++i)
        destination[i] = source[i];
    ustrset(destination + i, 0, count - i);
    return destination;
}

UNICODE_CHAR* ustrlcpy(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count) {
    if (!destination || !source || count <= 0)
        return destination;
    ustrncpy(destination, source, count - 1);
    destination[count - 1] = 0;
    return destination;
}

UNICODE_CHAR* ustrcat(UNICODE_CHAR* destination, const UNICODE_CHAR* source) {
    ustrcpy(destination + ustrlen(destination), source);
    return destination;
}

UNICODE_CHAR* ustrncat(UNICODE_CHAR* destination, const UNICODE_CHAR* source, int count) {
    if (count <= 0)
        return destination;
    UNICODE_CHAR* end = destination + ustrlen(destination);
    for (; count > 0 && *source; --count)
        *end++ = *source++;
    *end = 0;
    return destination;
}

void ustrset(UNICODE_CHAR* destination, UNICODE_CHAR value, int count) {
    std::fill_n(destination, std::max(count, 0), value);
}

int ustrcmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b) {
    while (*a && *a == *b)
        ++a, ++b;
    return *a - *b;
}

int ustrncmp(const UNICODE_CHAR* a, const UNICODE_CHAR* b, int count) {
    for (; count > 0; --count, ++a, ++b)
        if (*a != *b || !*a)
            return *a - *b;
    return 0;
}

const UNICODE_CHAR* ustrchr(const UNICODE_CHAR* text, int unit) {
    for (;; ++text) {
        if (*text == unit)
            return text;
        if (!*text)
            return nullptr;
    }
}

const UNICODE_CHAR* ustrrchr(const UNICODE_CHAR* text, int unit) {
    if (!text)
        return nullptr;
    for (const UNICODE_CHAR* at = text + ustrlen(text); at != text;)
        if (*--at == unit)
            return at;
    return nullptr;
}

const UNICODE_CHAR* ustrnchr(const UNICODE_CHAR* text, int unit, int count) {
    for (; count > 0 && *text; --count, ++text)
        if (*text == unit)
            return text;
    return nullptr;
}

const UNICODE_CHAR* ustrnchr2(const UNICODE_CHAR* text, int unit, int count) {
    if (count <= 0 || !*text)
        return nullptr;
    const UNICODE_CHAR* end = text + count;
    const UNICODE_CHAR* found = std::find_if(text, end, [unit](UNICODE_CHAR each) { return each == unit; });
    return found == end ? nullptr : found;
}

const UNICODE_CHAR* ustrstr(const UNICODE_CHAR* text, const UNICODE_CHAR* wanted) {
    if (!text || !wanted || !*text)
        return nullptr;
    const size_t position = std::u16string_view(text).find(wanted);
    return position == std::u16string_view::npos ? nullptr : text + position;
}

const UNICODE_CHAR* ustrpbrk(const UNICODE_CHAR* text, const UNICODE_CHAR* set) {
    const size_t position = std::u16string_view(text).find_first_of(set);
    return position == std::u16string_view::npos ? nullptr : text + position;
}

int ustrspn(const UNICODE_CHAR* text, const UNICODE_CHAR* accepted) {
    const std::u16string_view all(text);
    return static_cast<int>(std::min(all.find_first_not_of(accepted), all.size()));
}

UNICODE_CHAR* ustrtok_r(UNICODE_CHAR* text, const UNICODE_CHAR* delimiters, UNICODE_CHAR** rest) {
    UNICODE_CHAR* token = text ? text : *rest;
    token += ustrspn(token, delimiters);
    if (!*token)
        return nullptr;
    const std::u16string_view remaining(token);
    const size_t length = std::min(remaining.find_first_of(delimiters), remaining.size());
    *rest = token + length;
    if (length < remaining.size())
        *(*rest)++ = 0;
    return token;
}

void ascii_to_ustr(const char* source, UNICODE_CHAR* destination) {
    if (!source)
        return;
    while (*source)
        *destination++ = static_cast<unsigned char>(*source++);
    *destination = 0;
}

UNICODE_CHAR* ascii_to_ustr_n(const char* source, UNICODE_CHAR* destination, int count) {
    if (count <= 0)
        return destination;
    for (; count > 1 && *source; --count)
        *destination++ = static_cast<unsigned char>(*source++);
    *destination = 0;
    return destination;
}

void ustr_to_ascii(const UNICODE_CHAR* source, char* destination) {
    if (!source)
        return;
    while (*source)
        *destination++ = static_cast<char>(*source++);
    *destination = 0;
}

char* ustr_to_ascii_n(const UNICODE_CHAR* source, char* destination, int count) {
    if (count <= 0)
        return destination;
    for (; count > 1 && *source; --count)
        *destination++ = static_cast<char>(*source++);
    *destination = 0;
    return destination;
}

void utf8_to_ustr(const char* source, UNICODE_CHAR* destination) {
    decodeUtf8(source ? source : "", destination);
}

void utf8n_to_ustr(const char* source, UNICODE_CHAR* destination, int count) {
    decodeUtf8(source && count > 0 ? std::string_view(source, count) : "", destination);
}

void utf8_to_ustr_verbose(const char* source, UNICODE_CHAR* destination) {
    decodeUtf8(source ? source : "", destination, Controls::Keep);
}

int uchar_is_space(UNICODE_CHAR unit) {
    return unit == ' ';
}

int uchar_is_newline(UNICODE_CHAR unit) {
    return unit == '\n';
}

int ustr_not_blank(const UNICODE_CHAR* text) {
    return text[ustrspn(text, u" ")] != 0;
}

void ustr_trim_left(const UNICODE_CHAR* source, UNICODE_CHAR* destination) {
    if (source && destination)
        ustrcpy(destination, source + ustrspn(source, u" "));
}

void ustr_remove_spaces_n(const UNICODE_CHAR* source, UNICODE_CHAR* destination, int count) {
    if (source && destination)
        copyUnits(source, std::clamp(count, 0, ustrlen(source)), destination,
                  [](UNICODE_CHAR unit) { return !uchar_is_space(unit); });
}

void ustr_remove_newlines(const UNICODE_CHAR* source, UNICODE_CHAR* destination) {
    if (source && destination)
        copyUnits(source, ustrlen(source), destination, [](UNICODE_CHAR unit) { return !uchar_is_newline(unit); });
}

void ustr_collapse_spaces(const UNICODE_CHAR* source, UNICODE_CHAR* destination) {
    static std::atomic<bool> loneSpaceWritten{false};
    if (!source) {
        loneSpaceWritten = false;
        return;
    }
    const std::u16string_view text(source);
    if (text == u" ") {
        if (!loneSpaceWritten.exchange(true))
            ustrcpy(destination, u" ");
        return;
    }
    loneSpaceWritten = false;
    if (text.empty())
        return;
    UNICODE_CHAR previous = ' ';
    UNICODE_CHAR* out = destination;
    for (UNICODE_CHAR unit : text) {
        if (unit != ' ' || previous != ' ')
            *out++ = unit;
        previous = unit;
    }
    if (out != destination && out[-1] == ' ')
        --out;
    *out = 0;
}

void ustr_fprint(const UNICODE_CHAR* text, FILE* file) {
    std::fputc('~', file);
    for (; *text; ++text)
        std::fprintf(file, *text >= 32 && *text <= 126 ? "%c" : "[%04X]", *text);
    std::fputs("~\n", file);
}
