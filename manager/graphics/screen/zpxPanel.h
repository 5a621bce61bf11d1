// The lists of the remote application (application/53xx/phone/remoteApp). The small-office call server ("ZPX") provides
// their content and, except in forms, defines the fields of each line. The prompt has its own line below the title.
#pragma once

#include "manager/graphics/screen/scrollPanel.h"
#include "platform/delegates/delegate.h"

// Implemented by the remote application. Returns whether the selected line of its form has room for another character.
// Also true if no form is open.
inline Delegate<bool()> hasRoomInLabel{"hasRoomInLabel", true};

class CScrollPanel_ZPX : public CScrollPanel {
public:
    // For the arguments see CScrollPanel.
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    // Passes a pressed key to text entry. Returns a CPanel::EditResult, which is EDIT_NO_ROOM also if hasRoomInLabel()
    // returns false.
    int handleEditKey(int key, bool repaint = true) override;

protected:
    WidgetPointer<CAppLine> createLineWidget(int slot) override;
};

// The same list in two columns of four half-width lines. Its layout must be ScreenStyle::eightLines.
class CScrollPanel_8Lines_ZPX : public CScrollPanel_ZPX {
public:
    using CScrollPanel_ZPX::CScrollPanel_ZPX;
};
