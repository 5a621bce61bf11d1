#include "core/text/convertUtf.h"

#include <algorithm>
#include <bit>
#include <cstddef>

namespace {

constexpr char32_t REPLACEMENT = 0xFFFD;

struct Character {
    ConversionResult result = conversionOK;
    char32_t code = 0;
    int length = 0;  // in units of the source
};

bool isBetween(char32_t value, char32_t low, char32_t high) {
    return low <= value && value <= high;
}

bool isLegalUTF8(const unsigned char* bytes, int length) {
    const unsigned char lead = bytes[0];
    if (length > 4 || isBetween(lead, 0x80, 0xC1) || lead > 0xF4)
        return false;
    if (!std::all_of(bytes + 1, bytes + length, [](unsigned char byte) { return isBetween(byte, 0x80, 0xBF); }))
        return false;
    switch (lead) {
        case 0xE0:
            return bytes[1] >= 0xA0;  // overlong
        case 0xED:
            return bytes[1] <= 0x9F;  // a surrogate
        case 0xF0:
            return bytes[1] >= 0x90;  // overlong
        case 0xF4:
            return bytes[1] <= 0x8F;  // above U+10FFFF
        default:
            return true;
    }
}

Character read(const char* source, const char* sourceEnd, ConversionFlags) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(source);
    const int length = std::clamp(std::countl_one(bytes[0]), 1, 6);
    if (sourceEnd - source < length)
        return {sourceExhausted};
    if (!isLegalUTF8(bytes, length))
        return {sourceIllegal};
    char32_t code = length == 1 ? bytes[0] : bytes[0] & (0x7F >> length);
    for (int i = 1; i < length; ++i)
        code = code << 6 | (bytes[i] & 0x3F);
    return {conversionOK, code, length};
}

Character read(const UNICODE_CHAR* source, const UNICODE_CHAR* sourceEnd, ConversionFlags flags) {
    const bool high = isBetween(source[0], 0xD800, 0xDBFF);
    if (high && sourceEnd - source < 2)
        return {sourceExhausted};
    if (high && isBetween(source[1], 0xDC00, 0xDFFF))
        return {conversionOK, 0x10000 + ((source[0] - 0xD800u) << 10) + (source[1] - 0xDC00u), 2};
    if (flags == strictConversion && isBetween(source[0], 0xD800, 0xDFFF))
        return {sourceIllegal};
    return {conversionOK, source[0], 1};
}

// These return the number of units written, or 0 if the character does not fit.
int write(char32_t code, wchar_t* target, ptrdiff_t room) {
    if (room < 1)
        return 0;
    *target = static_cast<wchar_t>(code);
    return 1;
}

int write(char32_t code, UNICODE_CHAR* target, ptrdiff_t room) {
    if (room < (code > 0xFFFF ? 2 : 1))
        return 0;
    if (code <= 0xFFFF) {
        target[0] = static_cast<UNICODE_CHAR>(code);
        return 1;
    }
    target[0] = static_cast<UNICODE_CHAR>(0xD800 + ((code - 0x10000) >> 10));
    target[1] = static_cast<UNICODE_CHAR>(0xDC00 + (code & 0x3FF));
    return 2;
}

int write(char32_t code, char* target, ptrdiff_t room) {
    const int length = code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
    if (room < length)
        return 0;
    for (int i = length - 1; i > 0; --i, code >>= 6)
        target[i] = static_cast<char>(0x80 | (code & 0x3F));
    target[0] = static_cast<char>(length == 1 ? code : (0xF0 << (4 - length)) | code);
    return length;
}

template <typename From, typename To>
ConversionResult convert(const From*& source, const From* sourceEnd, To*& target, To* targetEnd,
                         ConversionFlags flags) {
    while (source < sourceEnd) {
        const Character next = read(source, sourceEnd, flags);
        if (next.result != conversionOK)
            return next.result;
        const int written = write(next.code, target, targetEnd - target);
        if (written == 0)
            return targetExhausted;
        source += next.length;
        target += written;
    }
    return conversionOK;
}

}  // namespace

ConversionResult ConvertUTF8toUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                    UNICODE_CHAR* targetEnd, ConversionFlags flags) {
    return convert(source, sourceEnd, target, targetEnd, flags);
}

ConversionResult ConvertUTF8toUTF32(const char*& source, const char* sourceEnd, wchar_t*& target, wchar_t* targetEnd,
                                    ConversionFlags flags) {
    return convert(source, sourceEnd, target, targetEnd, flags);
}

ConversionResult ConvertUTF16toUTF8(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, char*& target,
                                    char* targetEnd, ConversionFlags flags) {
    return convert(source, sourceEnd, target, targetEnd, flags);
}

ConversionResult ConvertUTF16toUTF32(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, wchar_t*& target,
                                     wchar_t* targetEnd, ConversionFlags flags) {
    return convert(source, sourceEnd, target, targetEnd, flags);
}

ConversionResult ConvertUTF8CharToUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                        UNICODE_CHAR* targetEnd) {
    if (source >= sourceEnd)
        return conversionOK;
    const Character next = read(source, sourceEnd, strictConversion);
    if (next.result != conversionOK)
        return next.result;
    if (target >= targetEnd)
        return targetExhausted;
    *target++ = static_cast<UNICODE_CHAR>(next.code > 0xFFFF ? REPLACEMENT : next.code);
    source += next.length;
    return conversionOK;
}
