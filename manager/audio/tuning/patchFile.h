// Downloads the tuning patch that the setting TUNING_FILE names, and keeps a copy in flash. The setting NVTUNING_FILE
// holds the name under which the copy was downloaded.
#pragma once

#include <optional>

#include "manager/audio/tuning/tuningFiles.h"

// Downloads the patch if TUNING_FILE has a new file name, or if there is no copy. Returns the decrypted patch, or the
// previous one if the new one is not available. Returns std::nullopt if there is neither, or if TUNING_FILE names no
// file or one of the phone's own files. An empty TUNING_FILE also deletes the copy.
std::optional<std::string> FetchPatchFile(const TuningDownload& download);

void removePatchFile();  // deletes the copy; call before resetting NVTUNING_FILE
