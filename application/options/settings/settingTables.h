// The screens that are only a table of settings.
#pragma once

#include <memory>

#include "application/options/optScreen.h"

std::unique_ptr<COptScreen> makeCallSettings();
std::unique_ptr<COptScreen> makeApplicationSettings();
std::unique_ptr<COptScreen> makeScreenSound();
std::unique_ptr<COptScreen> makeAgcOptions();
