/*
 * Finds the characters that repeated taps on a dial-pad key step through. Keys 0 and 1, star,
 * pound and the digit row do not depend on the input method and are answered first. Only the
 * letter keys 2 to 9 reach the tables that are built at compile time from multiTap.def.
 */
#include "manager/graphics/line/multiTapTable.h"

#include <array>

namespace {

constexpr int KEYS = 12;
constexpr int FIRST_LETTER_KEY = 2;

using LetterKeys = std::array<std::u16string_view, 8>;

struct InputMethod {
    LetterKeys upper;
    LetterKeys lower;
};

// Each METHOD entry becomes one assignment. A method that the file leaves out has empty texts for
// its letter keys, and a number beyond INPUT_METHODS does not compile.
constexpr std::array<InputMethod, INPUT_METHODS> METHODS = [] {
    std::array<InputMethod, INPUT_METHODS> methods;
#define UPPER(...)  \
    LetterKeys {    \
        __VA_ARGS__ \
    }
#define LOWER(...)  \
    LetterKeys {    \
        __VA_ARGS__ \
    }
#define METHOD(number, upper, lower) methods[number] = {upper, lower};
#include "manager/graphics/line/multiTap.def"
#undef METHOD
#undef LOWER
#undef UPPER
    return methods;
}();

constexpr std::array<std::u16string_view, KEYS> DIGITS = {u"0", u"1", u"2", u"3", u"4", u"5",
                                                          u"6", u"7", u"8", u"9", u"*", u"#"};

constexpr std::array<std::u16string_view, KEYS> ASCII = {u" 0",      u"1@.!\"#$%&'()*+,-/:;<=>?[\\]^_`{|}~",
                                                         u"abcABC2", u"defDEF3",
                                                         u"ghiGHI4", u"jklJKL5",
                                                         u"mnoMNO6", u"pqrsPQRS7",
                                                         u"tuvTUV8", u"wxyzWXYZ9",
                                                         u"*",       u"#"};

}  // namespace

std::u16string_view multiTapCharacters(int inputMethod, int key, int row) {
    if (key < 0 || key >= KEYS || row < MULTITAP_UPPER || row > MULTITAP_DIGITS)
        return {};
    if (row != MULTITAP_DIGITS && key == 0)
        return u" 0";
    if (row != MULTITAP_DIGITS && key == 1)
        return u"1.,@-";
    // Star and pound give their own sign in every row. Handling them here also keeps the index
    // into the eight letter keys below within 0 to 7.
    if (row == MULTITAP_DIGITS || key > 9)
        return DIGITS[key];
    const InputMethod& method = METHODS[inputMethod >= 0 && inputMethod < INPUT_METHODS ? inputMethod : 0];
    // Key 2 is entry 0 and key 9 is entry 7.
    return (row == MULTITAP_UPPER ? method.upper : method.lower)[key - FIRST_LETTER_KEY];
}

std::u16string_view asciiTapCharacters(int key) {
    return key >= 0 && key < KEYS ? ASCII[key] : std::u16string_view();
}
