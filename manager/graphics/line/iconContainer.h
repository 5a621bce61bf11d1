// The picture of an icon id: a small number that applications use for call states, arrows, indicators and the like.
#pragma once

#include <string>

namespace WML_UI {

// These answer the full name ("res://..."), empty when there is none. State: selected or on.
class CIconContainer {
public:
    static constexpr int ICONS = 290;

    static CIconContainer* getInstance();

    static std::string get5311IconImageName(int iconId, bool state);    // the 320 x 240 display
    static std::string getIconImageName(int iconId, bool state);        // black and white
    static std::string getModuleIconImageName(int iconId, bool state);  // expansion module

    static bool isCallState(int iconId);  // alerting, active, held, conference, held conference

    // The set of a display: the first one for the medium one, else the second.
    static std::string getIconImageNameByType(int iconId, bool state, int layoutKind);
};

}  // namespace WML_UI

using WML_UI::CIconContainer;
