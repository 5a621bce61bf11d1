#include "manager/graphics/screen/zpxPanel.h"

#include "core/keys/keyCodes.h"
#include "manager/graphics/line/zpxLine.h"

CScrollPanel_ZPX::CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout)
    : CScrollPanel(viewIndex, panelId, capacity, layout) {
    m_name = "CScrollPanel_ZPX";
    m_bPromptOnTitle = false;
}

// The server limits the length of each value. At the end of the text, the right arrow key appends a space.
int CScrollPanel_ZPX::handleEditKey(int key, bool repaint) {
    const bool appendsSpace = key == KEY_NavRight && getCursor() == std::ssize(getEditText());
    const bool inserts = (keyClass(key) == KEY_CLASS_DIAL_PAD && !changesPendingCharacter(key)) || appendsSpace;
    if (inserts && isEditMode() > EDIT_OFF && !DisplayLock::heldByCaller() && !hasRoomInLabel())
        return EDIT_NO_ROOM;
    return CScrollPanel::handleEditKey(key, repaint);
}

WidgetPointer<CAppLine> CScrollPanel_ZPX::createLineWidget(int slot) {
    return makeWidget<CLine_ZPX>(slot, m_layout);
}
