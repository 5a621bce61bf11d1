// Finds the picture of an icon. Applications name an icon by its id (iconIds.h); each display has its own picture for
// it.
#pragma once

#include <string>

namespace WML_UI {

// The results are names for CQTSurface::DrawImage, such as "res://5311/icon/icon_handset.jpg". `state` asks for the
// form of a selected line, or of something that is on.
//
// The result is empty for a number that is no icon id. For an icon without a picture, it is empty on the 320 x 240
// display, and names a blank picture on all others.
class CIconContainer {
public:
    static constexpr int ICONS = 290;  // ids run from 0 to ICONS - 1

    static CIconContainer* getInstance();  // not needed: every function is static

    static std::string get5311IconImageName(int iconId, bool state);  // for the 320 x 240 display
    // For all other displays, and for the small button module (ModuleKind::rvk12).
    static std::string getIconImageName(int iconId, bool state);
    static std::string getModuleIconImageName(int iconId, bool state);                  // for all other button modules
    static std::string getIconImageNameByType(int iconId, bool state, int layoutKind);  // for a DisplayLayout::Kind

    // Whether the icon stands for an alerting, active or held call or conference. The icon of a call that is held while
    // a transfer or a conference is set up does not count.
    static bool isCallState(int iconId);
};

}  // namespace WML_UI

using WML_UI::CIconContainer;
