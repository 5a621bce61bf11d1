// Two screens: the equalization of the handset, and the signals that the phone sends to a wireless headset.
#pragma once

#include "application/uimgr/services/pages/settingsScreen.h"

// The values of the settings USER_HSEQUAL and LP_HSEQUAL.
inline constexpr MenuSetting::Choice EQUALIZATIONS[] = {
    {0, SK_DEFAULT}, {1, PROMPT_AUDIO_OPT}, {2, PROMPT_HAC_OPT}, {3, TEXT_AMPLIFIED}};

class CHandsetEqualization : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void reloadSettings() override;  // applies the stored choice

private:
    void save();

    int m_choice = 0;
    bool m_changed = false;  // there is a choice to save
};

class CHeadsetSignaling : public MenuScreen {
public:
    MenuPage buildLines() override;
    void open() override;
    void reloadSettings() override;  // applies the stored choice

private:
    void save();
};
