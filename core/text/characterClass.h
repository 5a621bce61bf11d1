// Classifies and converts ASCII characters independently of the locale. For all other characters, the tests return
// false, and toAsciiUpper() and toAsciiLower() return them unchanged.
#pragma once

constexpr bool isDecDigit(unsigned character) {
    return character >= '0' && character <= '9';
}
constexpr bool isAsciiLower(unsigned character) {
    return character >= 'a' && character <= 'z';
}
constexpr bool isAsciiUpper(unsigned character) {
    return character >= 'A' && character <= 'Z';
}
constexpr bool isAsciiLetter(unsigned character) {
    return isAsciiLower(character) || isAsciiUpper(character);
}
constexpr bool isAsciiAlnum(unsigned character) {
    return isAsciiLetter(character) || isDecDigit(character);
}
constexpr bool isHexDigit(unsigned character) {
    return isDecDigit(character) || (character >= 'a' && character <= 'f') || (character >= 'A' && character <= 'F');
}
constexpr bool isAsciiSpace(unsigned character) {
    return character == ' ' || character == '\r' || character == '\t' || character == '\n';
}
constexpr bool isAsciiPunct(unsigned character) {  // false for the grave accent
    return character > ' ' && character < 127 && character != '`' && !isAsciiAlnum(character);
}
constexpr unsigned toAsciiUpper(unsigned character) {
    return isAsciiLower(character) ? character - 32 : character;
}
constexpr unsigned toAsciiLower(unsigned character) {
    return isAsciiUpper(character) ? character + 32 : character;
}
