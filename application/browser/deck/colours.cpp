#include "application/browser/deck/colours.h"

#include <QColor>
#include <string>

#include "core/text/characterClass.h"
#include "core/text/hexNumber.h"
#include "core/text/takeUntil.h"

namespace {

std::string lowercaseWithoutBlanks(std::string_view text) {
    std::string small;
    for (const unsigned char character : text)
        if (!isAsciiSpace(character))
            small += static_cast<char>(toAsciiLower(character));
    return small;
}

uint32_t parseColour(const std::string& value, uint32_t fallback) {
    constexpr uint32_t RGB_MASK = 0xffffff;
    if (value.starts_with('#'))
        return static_cast<uint32_t>(hex_to_int(value.c_str())) & RGB_MASK;
    const QColor named(QString::fromStdString(value));
    return named.isValid() ? named.rgb() & RGB_MASK : fallback;
}

}  // namespace

WBColours parseColours(std::string_view style, const WBColours& inherited) {
    WBColours colours = inherited;
    const std::string text = lowercaseWithoutBlanks(style);
    for (std::string_view rest = text; !rest.empty();) {
        const std::string_view declaration = takeUntil(rest, ';');
        const size_t colon = declaration.find(':');
        if (colon == declaration.npos)
            break;
        const std::string_view name = declaration.substr(0, colon);
        const std::string value(declaration.substr(colon + 1));
        if (name == "color")
            colours.text = parseColour(value, WBColours::BLACK);
        else if (name == "background-color")
            colours.background = value == "transparent" ? inherited.background : parseColour(value, WBColours::WHITE);
    }
    return colours;
}
