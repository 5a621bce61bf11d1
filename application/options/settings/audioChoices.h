// Two screens on which the user takes one of a few choices: the sound of the handset, and how a headset signals.
#pragma once

#include "application/options/optScreen.h"

class CHandsetEqualization : public COptScreen {
public:
    OptionPage buildLines() override;
    void open() override;
    void reloadSettings() override;

private:
    void save();

    int m_choice = 0;
    bool m_changed = false;
};

class CHeadsetSignaling : public COptScreen {
public:
    OptionPage buildLines() override;
    void open() override;
    void reloadSettings() override;

private:
    void save();
};
