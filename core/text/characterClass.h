// Tests and converts ASCII characters, in the same way in every locale. Any other character passes no test, and is
// returned unchanged by toAsciiUpper() and toAsciiLower().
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
constexpr bool isAsciiPunct(unsigned character) {  // the grave accent does not count
    return character > ' ' && character < 127 && character != '`' && !isAsciiAlnum(character);
}
constexpr unsigned toAsciiUpper(unsigned character) {
    return isAsciiLower(character) ? character - 32 : character;
}
constexpr unsigned toAsciiLower(unsigned character) {
    return isAsciiUpper(character) ? character + 32 : character;
}
