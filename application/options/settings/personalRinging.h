// Lets the user hear the classic and the rich ring tones, and choose his own.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CPersonalRinging : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void onSelection() override;
    void reloadSettings() override;

    static void choose(int pattern);  // as PERSONALWAV counts; the server hears of it

private:
    int firstShown() const;
    void showList(bool classic);
    void save();

    bool m_classicShown = false;
    int m_pattern = 0;  // the last one heard
    bool m_changed = false;
};
