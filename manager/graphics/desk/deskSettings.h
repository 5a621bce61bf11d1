// Settings as somebody at a desk reads and writes them: texts, whatever their type.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

std::string shownSetting(DATA_TAG tag);  // secrets masked

// Server lists take servers with commas between them. False when the setting refuses the value.
bool changeSetting(DATA_TAG tag, std::string_view text);
