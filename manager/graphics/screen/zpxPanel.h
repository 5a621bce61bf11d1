// The lists of the remote application (application/53xx/phone/remoteApp). The call server for small offices fills them
// and describes the fields of each line. They have a separate line for the prompt.
#pragma once

#include "manager/graphics/screen/scrollPanel.h"
#include "platform/questions/question.h"

// The remote application answers whether the selected line of its form can take another character.
inline Question<bool()> hasRoomInLabel{"hasRoomInLabel", true};

class CScrollPanel_ZPX : public CScrollPanel {
public:
    CScrollPanel_ZPX(int viewIndex, int panelId, int capacity, const DisplayLayout& layout);

    int handleEditKey(int key, bool repaint = true) override;

protected:
    WidgetPointer<CAppLine> createLineWidget(int place) override;
};

// The same with two columns of four half-width lines. Its layout says so (ScreenStyle::eightLines).
class CScrollPanel_8Lines_ZPX : public CScrollPanel_ZPX {
public:
    using CScrollPanel_ZPX::CScrollPanel_ZPX;
};
