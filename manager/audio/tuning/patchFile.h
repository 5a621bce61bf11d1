// Downloads the tuning patch that the setting TUNING_FILE names, and keeps a copy on the flash. The setting
// NVTUNING_FILE names the patch of that copy.
#pragma once

#include <optional>

#include "manager/audio/tuning/tuningFiles.h"

// Downloads a patch of another name than the copy's. Answers the plain text of the patch that is to be used: the former
// one while the new one cannot be had. None: no patch is wanted, or there is none.
std::optional<std::string> FetchPatchFile(const TuningDownload& download);

void removePatchFile();  // when the phone forgets its settings
