// Maps icon ids (iconIds.h) to pictures. Each display has its own.
#pragma once

#include <string>

namespace WML_UI {

// The results are names for CQTSurface::DrawImage, such as "res://5311/icon/icon_handset.jpg". `state` selects the
// picture for a selected line, or for something that is on.
//
// The result is empty for an invalid id. For an icon without a picture, it is empty on the 320 x 240 display, and the
// name of a blank picture on all others.
class CIconContainer {
public:
    static constexpr int ICONS = 290;  // ids are below this

    static CIconContainer* getInstance();  // unnecessary, since all functions are static

    static std::string get5311IconImageName(int iconId, bool state);  // for the 320 x 240 display
    // For all other displays, and for the small button module (ModuleKind::rvk12).
    static std::string getIconImageName(int iconId, bool state);
    static std::string getModuleIconImageName(int iconId, bool state);                  // for all other button modules
    static std::string getIconImageNameByType(int iconId, bool state, int layoutKind);  // for a DisplayLayout::Kind

    // Returns whether the icon shows an alerting, active or held call or conference. Returns false for the icon of a
    // call that is held while a transfer or a conference is set up.
    static bool isCallState(int iconId);
};

}  // namespace WML_UI

using WML_UI::CIconContainer;
