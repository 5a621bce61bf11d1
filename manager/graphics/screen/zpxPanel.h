// The lists of the remote application (application/53xx/phone/remoteApp). The call server for small offices ("ZPX")
// fills them and, except in forms, describes the fields of each line. The prompt has a line of its own under the title.
#pragma once

#include "manager/graphics/screen/scrollPanel.h"
#include "platform/delegates/delegate.h"

// The remote application answers whether the selected line of its form can take another character. True also when no
// form is open.
inline Delegate<bool()> hasRoomInLabel{"hasRoomInLabel", true};

class CScrollPanel_ZPX : public CScrollPanel {
public:
    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h). `capacity`:
    // memory for so many lines is taken at once; the list may become longer.
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    // Gives a pressed key to the text entry. The result is a CPanel::EditResult: EDIT_NO_ROOM also when
    // hasRoomInLabel() refuses another character.
    int handleEditKey(int key, bool repaint = true) override;

protected:
    WidgetPointer<CAppLine> createLineWidget(int place) override;
};

// Such a list in two columns of four half-width lines. The view manager gives it the layout for that
// (ScreenStyle::eightLines).
class CScrollPanel_8Lines_ZPX : public CScrollPanel_ZPX {
public:
    using CScrollPanel_ZPX::CScrollPanel_ZPX;
};
