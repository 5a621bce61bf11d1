/*
 * Derives from a picture's name how it must be drawn, and provides the colours and blank images
 * that the drawing functions start from. Folders determine the type of display and the default
 * size, and endings the state.
 */
#include "tools/pictures/look.h"

#include <algorithm>
#include <map>
#include <stdexcept>

using std::string_view;

QColor colourNamed(string_view name) {
    static const std::map<string_view, QColor> colours = {
        {"dark", DARK},
        {"grey", {0x6B, 0x77, 0x83}},
        {"green", {0x1E, 0x7B, 0x34}},
        {"red", {0xC6, 0x28, 0x28}},
        {"blue", {0x15, 0x65, 0xC0}},
        {"orange", {0xC4, 0x5A, 0x00}},
        {"white", WHITE},
    };
    auto found = colours.find(name);
    if (found == colours.end())
        throw std::runtime_error("no colour is called " + std::string(name));
    return found->second;
}

// Looks in the same row for the counterpart of a state: for "a_on.jpg" it searches "a_off.jpg",
// and the reverse. Names with other endings have none.
static bool hasOtherState(string_view name, const PictureRow& row) {
    for (auto [state, other] : {std::pair("_on.jpg", "_off.jpg"), std::pair("_off.jpg", "_on.jpg")})
        if (name.ends_with(state))
            return std::ranges::count(row.names, std::string(name.substr(0, name.rfind('_'))) + other) > 0;
    return false;
}

Variant variantOf(string_view name, const PictureRow& row, bool large) {
    const bool shared = name.starts_with("icons/53xx/");
    const bool module = name.starts_with("icons/RVK24/");
    Variant variant;
    variant.blackAndWhite = (!large && (shared || name.starts_with("logo/") || name == "stored/idle.jpg")) || module;
    variant.grey = name.find("/GS/") != name.npos || name.find("/BW/") != name.npos;
    // The ending "_on.jpg" counts as selected only in the two icon folders checked above.
    variant.selected = name.ends_with("selected.jpg") || name.ends_with("_SEL.jpg") ||
                       ((shared || module) && name.ends_with("_on.jpg"));
    variant.isOnlyVariant = !hasOtherState(name, row);
    // The order matters: a large icon in icons/53xx/ gets 24 pixels, not 13.
    const int edge = large || name.starts_with("5341/") ? 24 : module ? 15 : shared ? 13 : 22;
    variant.iconSize = {edge, edge};
    return variant;
}

QImage blankImage(QSize size, const QColor& background) {
    // The format has an alpha channel, which transparent backgrounds need.
    QImage image(size, QImage::Format_ARGB32);
    image.fill(background);
    return image;
}
