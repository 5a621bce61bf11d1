// The list of ring tones. The phone plays each tone to which the user moves.
//
// Ring tones are numbered as in the setting PERSONALWAV: 1 to 8 are the classic ones, the others the rich ones.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CPersonalRinging : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void onSelection() override;  // plays the tone
    // When the phone starts, a user logs in or a restore ends: applies AUDASYS, the stored ring volume and the style of
    // the classic tones.
    void reloadSettings() override;

    static void choose(int ringTone);  // stores the ring tone, and tells the call server

private:
    int firstShown() const;
    void showList(bool classic);
    void save();

    bool m_classicShown = false;  // false: the list shows the rich tones
    int m_ringTone = 0;           // the marked tone: at first the stored tone, then the tone heard last
    bool m_changed = false;       // the user has heard a tone that is not the stored one, and may save
};
