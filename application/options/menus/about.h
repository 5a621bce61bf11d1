// The name of the product and its release.
#pragma once

#include "application/options/optScreen.h"

class CAbout : public COptScreen {
public:
    OptionPage buildLines() override;
};
