// Lets the user start a backup or a restore of his data by hand.
#pragma once

#include "application/options/optScreen.h"

class CBackupRestore : public COptScreen {
public:
    OptionPage buildLines() override;
};
