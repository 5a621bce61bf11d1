// Converts text between UTF-8 (files and web), UTF-16 (the display) and UTF-32 (wide strings). utf8Text.h is easier to
// use for complete strings.
//
// `source` and `target` are advanced past the converted text. If a character stops the conversion, `source` points to
// it.
#pragma once

#include "core/text/unicodeChar.h"

enum ConversionResult {
    conversionOK = 0,
    sourceExhausted = 1,  // the source ends inside a character
    targetExhausted = 2,  // the next character does not fit
    sourceIllegal = 3
};

// Only matters for a UTF-16 source. An unpaired surrogate stops a strict conversion, and is copied by a lenient one. A
// high surrogate at the end of the source stops both.
enum ConversionFlags { strictConversion = 0, lenientConversion = 1 };

ConversionResult ConvertUTF8toUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                    UNICODE_CHAR* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF8toUTF32(const char*& source, const char* sourceEnd, wchar_t*& target, wchar_t* targetEnd,
                                    ConversionFlags flags);
ConversionResult ConvertUTF16toUTF8(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, char*& target,
                                    char* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF16toUTF32(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, wchar_t*& target,
                                     wchar_t* targetEnd, ConversionFlags flags);

// Converts a single character to one unit, or to U+FFFD if it needs two. For an empty source, returns conversionOK and
// writes nothing.
ConversionResult ConvertUTF8CharToUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                        UNICODE_CHAR* targetEnd);
