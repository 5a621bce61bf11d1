// A display message of the server, read into the characters and escape sequences that it consists of.
#pragma once

#include <variant>
#include <vector>

#include "platform/octets/octetReader.h"

namespace display {

struct Character {
    char16_t unit;
    bool isDcpCode;  // still to be converted
};
enum class Erase { toEnd, toCursor, all };
struct MoveCursor {
    size_t place;
};
struct PrivateNumber {};
// Where name and number stand in the line.
struct CallerInfo {
    size_t nameStart, nameLength, numberStart, numberLength;
    bool answered;
};
struct EndOfText {};  // a sequence without a meaning here

using Command = std::variant<Character, Erase, MoveCursor, PrivateNumber, CallerInfo, EndOfText>;

// As far as it can be read. "merged": DBMERGESTAT, whose server means other places than it names.
std::vector<Command> readCommands(OctetView message, bool utf8, bool merged);

}  // namespace display
