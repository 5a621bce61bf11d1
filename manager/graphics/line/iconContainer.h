// Finds the picture of an icon. Applications name an icon by its id (iconIds.h); each display has its own picture for
// it.
#pragma once

#include <string>

namespace WML_UI {

// The results are names for CQTSurface::DrawImage, such as "res://5311/icon/icon_handset.jpg". Empty: there is no
// picture. `state` asks for the form of a selected line, or of something that is on.
class CIconContainer {
public:
    static constexpr int ICONS = 290;  // ids run from 0 to one below

    static CIconContainer* getInstance();  // not needed: every function is static

    static std::string get5311IconImageName(int iconId, bool state);  // for the 320 x 240 display
    // For all other displays, and for the small button module (ModuleKind::rvk12).
    static std::string getIconImageName(int iconId, bool state);
    static std::string getModuleIconImageName(int iconId, bool state);                  // for all other button modules
    static std::string getIconImageNameByType(int iconId, bool state, int layoutKind);  // for a DisplayLayout::Kind

    static bool isCallState(int iconId);  // an alerting, active or held call or conference, but not a soft-held one
};

}  // namespace WML_UI

using WML_UI::CIconContainer;
