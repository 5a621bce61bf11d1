// Downloads the tuning patch that the setting TUNING_FILE names, and keeps a copy on the flash. The setting
// NVTUNING_FILE holds the name under which the copy was downloaded.
#pragma once

#include <optional>

#include "manager/audio/tuning/tuningFiles.h"

// Downloads the patch if TUNING_FILE has another file name than before, or if there is no copy. Returns the decrypted
// patch, or the former one if the new one cannot be had. None: there is neither, or TUNING_FILE names no file, or one
// of the phone's own. An empty TUNING_FILE also deletes the copy.
std::optional<std::string> FetchPatchFile(const TuningDownload& download);

void removePatchFile();  // deletes the copy; call it before NVTUNING_FILE is reset
