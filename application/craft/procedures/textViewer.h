// MLS: every text of the phone in the present language, each below its name, to check a language file at the phone.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class TextViewer : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void close() override;
    bool controlScreen(int key) override;
};
