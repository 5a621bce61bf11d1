/*
 * Builds picture names from icon ids. Two tables indexed by id, one for colour and one for black
 * and white, are filled at compile time from the same list, icons.def. Each lookup checks the id
 * first, since the tables have no entries beyond ICONS. It then combines a folder, the name from a
 * table and the state. The names for the 320 x 240 display also depend on displayState and
 * isZpxMode, so they should be asked for again when those change.
 */
#include "manager/graphics/line/iconContainer.h"

#include <array>

#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"

namespace {

// With `state` true, BY_STATE, ALWAYS_ON and ON_ONLY add "_on". With `state` false, BY_STATE adds
// "_off", ALWAYS_ON still "_on", and ON_ONLY nothing. NONE never adds anything.
enum Suffix { BY_STATE, NONE, ALWAYS_ON, ON_ONLY };

struct ColourIcon {
    const char* selected = nullptr;
    const char* plain = nullptr;
};

// The defaults apply to ids that icons.def does not list, and give them the blank picture.
struct BlackAndWhiteIcon {
    const char* name = "icon_empty";
    Suffix suffix = BY_STATE;
};

template <typename Icon>
using Icons = std::array<Icon, CIconContainer::ICONS>;

// Evaluated by the compiler, so an id in icons.def that is not below ICONS stops the build.
constexpr Icons<ColourIcon> COLOUR_ICONS = [] {
    Icons<ColourIcon> icons;
#define ICON_5311(id, selected, plain) icons[id] = {selected, plain};
// Defined as nothing, so that this pass skips the black-and-white entries. The second table does
// the reverse.
#define ICON_BW(id, name, suffix)
#include "manager/graphics/line/icons.def"
#undef ICON_5311
#undef ICON_BW
    return icons;
}();

constexpr Icons<BlackAndWhiteIcon> BLACK_AND_WHITE_ICONS = [] {
    Icons<BlackAndWhiteIcon> icons;
#define ICON_5311(id, selected, plain)
#define ICON_BW(id, name, suffix) icons[id] = {name, suffix};
#include "manager/graphics/line/icons.def"
#undef ICON_5311
#undef ICON_BW
    return icons;
}();

constexpr int LAST_MODULE_ICON = 101;

bool isIconId(int iconId) {
    return iconId >= 0 && iconId < CIconContainer::ICONS;
}

std::string volumeName(int level) {
    const std::string folder = displayState.greyScale ? "BW/" : "";
    return "res://5311/common/topline/" + folder + "bar_topline_volume" + std::to_string(level) + "_gr.jpg";
}

std::string blackAndWhiteName(const std::string& folder, const BlackAndWhiteIcon& icon, bool state) {
    std::string suffix;
    if (icon.suffix == BY_STATE)
        suffix = state ? "_on" : "_off";
    else if (icon.suffix == ALWAYS_ON || (icon.suffix == ON_ONLY && state))
        suffix = "_on";
    return folder + icon.name + suffix + ".jpg";
}

}  // namespace

CIconContainer* CIconContainer::getInstance() {
    static CIconContainer container;
    return &container;
}

std::string CIconContainer::get5311IconImageName(int iconId, bool state) {
    if (!isIconId(iconId))
        return {};
    // These special cases come before the table, because their names depend on the volume level,
    // the grey scale or the mode. The id ICON_FIRST_VOLUME + 3, for example, gives
    // "bar_topline_volume3_gr.jpg".
    if (iconId >= ICON_FIRST_VOLUME && iconId <= ICON_LAST_VOLUME)
        return volumeName(iconId - ICON_FIRST_VOLUME);
    if (iconId == ICON_TITLE_DIVIDER)
        return std::string("res://5311/common/line/") + (displayState.greyScale ? "GS/" : "") + "titleline_divider.jpg";
    if (iconId == ICON_ARROWS_BOTH_WAYS && isZpxMode)
        return "res://5311/icon/icon_arrow_rightleft.jpg";
    const ColourIcon& icon = COLOUR_ICONS[iconId];
    // Only `plain` is tested, so an entry in icons.def must give both names or neither.
    return icon.plain ? std::string("res://5311/icon/") + (state ? icon.selected : icon.plain) : std::string();
}

std::string CIconContainer::getIconImageName(int iconId, bool state) {
    return isIconId(iconId) ? blackAndWhiteName("res://icons/53xx/bw/", BLACK_AND_WHITE_ICONS[iconId], state)
                            : std::string();
}

std::string CIconContainer::getModuleIconImageName(int iconId, bool state) {
    if (!isIconId(iconId))
        return {};
    // Id 101 still uses the table; from 102 on, the default gives "icon_empty_on.jpg" or
    // "icon_empty_off.jpg".
    const BlackAndWhiteIcon icon = iconId <= LAST_MODULE_ICON ? BLACK_AND_WHITE_ICONS[iconId] : BlackAndWhiteIcon{};
    return blackAndWhiteName("res://icons/RVK24/", icon, state);
}

bool CIconContainer::isCallState(int iconId) {
    return iconId == ICON_CALL_ALERTING || iconId == ICON_CALL_ACTIVE || iconId == ICON_CALL_HELD ||
           iconId == ICON_CONFERENCE_ACTIVE || iconId == ICON_CONFERENCE_HELD;
}

std::string CIconContainer::getIconImageNameByType(int iconId, bool state, int layoutKind) {
    return layoutKind == DisplayLayout::medium ? get5311IconImageName(iconId, state) : getIconImageName(iconId, state);
}
