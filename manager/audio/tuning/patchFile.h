// Downloads the tuning patch that the setting TUNING_FILE names, and keeps a copy on the flash. The setting
// NVTUNING_FILE holds the name under which the copy was downloaded.
#pragma once

#include <optional>

#include "manager/audio/tuning/tuningFiles.h"

// Downloads the patch if TUNING_FILE has another file name than before, or if there is no copy. Answers the plain text
// of the patch that is to be used: the former one while the new one cannot be had. None: TUNING_FILE is empty or
// refused, or neither can be had. `download` fetches a file by its name or URL.
std::optional<std::string> FetchPatchFile(const TuningDownload& download);

void removePatchFile();  // deletes the copy; call it before the phone forgets its settings
