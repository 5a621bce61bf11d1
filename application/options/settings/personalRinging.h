// The list of ring tones. The phone plays each tone that the user selects.
//
// Ring tones are numbered as in the setting PERSONALWAV: 1 to 8 are the classic ones, the others the rich ones.
#pragma once

#include "application/uimgr/services/pages/menuScreen.h"

class CPersonalRinging : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void onSelection() override;  // plays the tone
    // Applies the stored ring volume, the style of the classic tones, and AUDASYS, which sets whether the phone rings
    // and whether the user may silence it.
    void reloadSettings() override;

    static void setRingTone(int ringTone);  // stores the ring tone, and notifies the call server

private:
    int firstShown() const;
    void showList(bool classic);
    void save();

    bool m_classicShown = false;  // the list shows the classic tones, and not the rich ones
    int m_ringTone = 0;           // the marked tone: the stored one, or the last one played
    bool m_changed = false;       // a tone other than the stored one has been played, so "Save" is available
};
