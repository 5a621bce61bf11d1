// Every screen of the options that this phone has, and the one to which it leads back.
#pragma once

#include <memory>
#include <span>

#include "application/options/optScreen.h"

struct OptionScreenRow {
    OptionScreenId id;
    OptionScreenId parent;
    std::unique_ptr<COptScreen> (*make)();
};
std::span<const OptionScreenRow> optionScreens();
