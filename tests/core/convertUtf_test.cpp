#include "core/text/convertUtf.h"

#include <gtest/gtest.h>

#include <string>

namespace {

TEST(ConvertUtf, CarriesEveryScriptThereAndBack) {
    const std::string text = "Aé€Жあ한😀";
    const char* source = text.data();
    UNICODE_CHAR units[16];
    UNICODE_CHAR* unitsEnd = units;
    ASSERT_EQ(ConvertUTF8toUTF16(source, source + text.size(), unitsEnd, units + 16, lenientConversion), conversionOK);
    EXPECT_EQ(std::u16string(units, unitsEnd), u"Aé€Жあ한😀");

    const UNICODE_CHAR* from = units;
    wchar_t wide[16];
    wchar_t* wideEnd = wide;
    ASSERT_EQ(ConvertUTF16toUTF32(from, unitsEnd, wideEnd, wide + 16, lenientConversion), conversionOK);
    EXPECT_EQ(std::wstring(wide, wideEnd), L"Aé€Жあ한😀");

    from = units;
    char bytes[32];
    char* bytesEnd = bytes;
    ASSERT_EQ(ConvertUTF16toUTF8(from, unitsEnd, bytesEnd, bytes + 32, strictConversion), conversionOK);
    EXPECT_EQ(std::string(bytes, bytesEnd), text);
}

TEST(ConvertUtf, StopsAtTheCharacterThatDoesNotConvert) {
    const struct {
        std::string source;
        int room;
        ConversionResult result;
        int read;
    } cases[] = {
        {"a\xE2\x82", 9, sourceExhausted, 1},         {"a\x80", 9, sourceIllegal, 1},
        {"a\xED\xA0\x80", 9, sourceIllegal, 1},       {"a\xC1\xBF", 9, sourceIllegal, 1},
        {"a\xF4\x90\x80\x80", 9, sourceIllegal, 1},   {"ab", 1, targetExhausted, 1},
        {"a\xF0\x9F\x98\x80", 2, targetExhausted, 1},
    };
    for (const auto& each : cases) {
        const char* source = each.source.data();
        UNICODE_CHAR units[9];
        UNICODE_CHAR* end = units;
        EXPECT_EQ(ConvertUTF8toUTF16(source, source + each.source.size(), end, units + each.room, lenientConversion),
                  each.result);
        EXPECT_EQ(source - each.source.data(), each.read);
    }
}

TEST(ConvertUtf, PassesUnpairedSurrogatesOnWhenLenient) {
    const std::u16string lone = {u'a', 0xDC00, u'b'}, atEnd = {0xD800};
    char bytes[9];
    const auto convert = [&](const std::u16string& text, ConversionFlags flags) {
        const UNICODE_CHAR* source = text.data();
        char* end = bytes;
        return ConvertUTF16toUTF8(source, source + text.size(), end, bytes + 9, flags);
    };
    EXPECT_EQ(convert(lone, strictConversion), sourceIllegal);
    EXPECT_EQ(convert(lone, lenientConversion), conversionOK);
    EXPECT_EQ(convert(atEnd, lenientConversion), sourceExhausted);
}

TEST(ConvertUtf, ConvertsOneCharacterAtATime) {
    const std::string text = "€😀a";
    const char* source = text.data();
    UNICODE_CHAR units[3];
    UNICODE_CHAR* end = units;
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(ConvertUTF8CharToUTF16(source, text.data() + text.size(), end, units + 3), conversionOK);
    EXPECT_EQ(std::u16string(units, end), u"€\uFFFDa");
    source = text.data();
    EXPECT_EQ(ConvertUTF8CharToUTF16(source, source + 2, end, units + 3), sourceExhausted);
    EXPECT_EQ(ConvertUTF8CharToUTF16(source, source + 3, end, units + 3), targetExhausted);
    EXPECT_EQ(source, text.data());
}

}  // namespace
