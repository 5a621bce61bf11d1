// The lists of the remote application, which the small-office call server fills: with a prompt line of their own, and
// with lines that describe their fields themselves.
#pragma once

#include "manager/graphics/screen/scrollPanel.h"
#include "platform/questions/question.h"

// Asked of the remote application: whether the selected line of its form takes another character.
inline Question<bool()> hasRoomInLabel{"hasRoomInLabel", true};

class CScrollPanel_ZPX : public CScrollPanel {
public:
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    int handleEditKey(int key, bool repaint = true) override;

protected:
    WidgetPointer<CAppLine> createLineWidget(int place) override;
};

// Two columns of four half-width lines, which its layout gives it.
class CScrollPanel_8Lines_ZPX : public CScrollPanel_ZPX {
public:
    using CScrollPanel_ZPX::CScrollPanel_ZPX;
};
