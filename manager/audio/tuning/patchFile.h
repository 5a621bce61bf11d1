// The copy of the tuning patch among the phone's data: NVTUNING_FILE names the one that is there.
#pragma once

#include <optional>

#include "manager/audio/tuning/tuningFiles.h"

// Brings the copy in line with TUNING_FILE, and answers its plain text.
std::optional<std::string> FetchPatchFile(const TuningDownload& download);

void removePatchFile();  // when the phone forgets its settings
