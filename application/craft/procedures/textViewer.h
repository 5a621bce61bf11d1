// MLS: lists all texts of the phone in the current language, each below its symbol. With it, the author of a language
// file can check the file at the phone.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class TextViewer : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;  // left and right move through a text that is too long for the display
};
