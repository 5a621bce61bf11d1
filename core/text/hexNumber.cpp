#include "core/text/hexNumber.h"

#include <cctype>
#include <cstdint>

namespace {

int hexDigit(char byte) {
    return byte <= '9' ? byte - '0' : std::tolower(byte) - 'a' + 10;
}

}  // namespace

int hex_to_int(const char* text) {
    uint32_t value = 0;
    for (; text && *text; ++text)
        if (std::isxdigit(static_cast<unsigned char>(*text)))
            value = value << 4 | static_cast<uint32_t>(hexDigit(*text));
    return static_cast<int>(value);
}
