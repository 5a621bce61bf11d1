// Parses a display message of the server into characters and escape sequences.
#pragma once

#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace display {

struct Character {
    // At the start of a line, a value up to MAX_CAFB may be the number of a call appearance: do not convert it.
    char16_t unit;
    bool isDcpCode;  // convert `unit` with dcpCharToUnicode(). Otherwise it is UTF-16
};
// Erases part of the line. Except for toEnd, this also moves the cursor to the start.
enum class Erase {
    toEnd,     // from the cursor to the end
    toCursor,  // from the start to the cursor, inclusive
    all        // the whole line
};
struct MoveCursor {
    size_t column;  // counted from 0
};
struct PrivateNumber {};  // the number of the far end must not be shown
// The positions of the far end's name and number in the line, counted from 0.
struct CallerInfo {
    size_t nameStart, nameLength, numberStart, numberLength;
    bool answered;  // the call is logged as answered
};
struct EndOfText {};  // an unknown escape sequence, which ends the text

using Command = std::variant<Character, Erase, MoveCursor, PrivateNumber, CallerInfo, EndOfText>;

// Stops at malformed input, and after a PrivateNumber, CallerInfo or EndOfText. `utf8`: the text is in UTF-8, not in
// the character set of dcpCharacters.h. `merged`: the setting DBMERGESTAT is on. The server then moves the cursor to
// positions that do not fit this line, which are corrected.
std::vector<Command> readCommands(OctetView message, bool utf8, bool merged);

}  // namespace display
