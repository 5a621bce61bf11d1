// Reads a display message of the server into the characters and escape sequences that it consists of.
#pragma once

#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace display {

struct Character {
    // In the first place of a line, a unit up to MAX_CAFB may be the number of a call appearance: do not convert it.
    char16_t unit;
    bool isDcpCode;  // true: dcpCharToUnicode() converts `unit`; false: it is UTF-16 already
};
// Erases a part of the line. Except with toEnd, the cursor then goes to the start.
enum class Erase {
    toEnd,     // from the cursor to the end
    toCursor,  // from the start to the cursor, whose place is erased, too
    all        // the whole line
};
struct MoveCursor {
    size_t place;  // counted from 0
};
struct PrivateNumber {};  // the number of the other party must not be shown
// Where name and number of the other party stand in the line, whose places count from 0.
struct CallerInfo {
    size_t nameStart, nameLength, numberStart, numberLength;
    bool answered;  // the call counts as one that the user has answered
};
struct EndOfText {};  // an escape sequence that means nothing to this phone: the text ends there

using Command = std::variant<Character, Erase, MoveCursor, PrivateNumber, CallerInfo, EndOfText>;

// Reads as far as the message makes sense, and no further than to a PrivateNumber, CallerInfo or EndOfText. `utf8`: the
// text is in UTF-8, and not in the codes of dcpCharacters.h. `merged`: the setting DBMERGESTAT is on. The server then
// moves the cursor to places that do not fit this line, and they are corrected.
std::vector<Command> readCommands(OctetView message, bool utf8, bool merged);

}  // namespace display
