// MLS: lists all texts of the phone in the current language, each below its symbol, so that authors of language files
// can check them on the phone.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class TextViewer : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;  // left and right scroll a text that is too long for the display
};
