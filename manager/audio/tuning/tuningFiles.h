// The tuning of the handset, the headset and the speaker: four built-in files, and a patch from the file server that
// can override them.
#pragma once

#include <functional>
#include <memory>
#include <string>

struct CTuningDeviceSet;

// Returns the current tuning, never nullptr. The returned object does not change when another tuning is loaded.
std::shared_ptr<const CTuningDeviceSet> getAudioTuning();

// Loads only the built-in files. Call before initialising the audio adaptor.
void loadBuiltInTuning();

// Returns false if the content is not XML, or cannot be decrypted.
using TuningReader = std::function<bool(const std::string& content)>;
// Downloads the file and passes its content to `read`. Returns false if either fails.
using TuningDownload = std::function<bool(const std::string& nameOrUrl, const TuningReader& read)>;

// Loads the built-in files and the patch that the setting TUNING_FILE names. If the download fails, uses the last patch
// downloaded, regardless of its name. Returns false and keeps the current tuning if there is no patch, or if the
// setting is empty or names one of the phone's own files. Call the audio adaptor's InitializeAudioResources afterwards.
//
// A changed patch needs a new file name, not only a new folder: otherwise the phone continues to use its copy. A patch
// is plain XML, or encrypted by AES-128-CBC with the settings TUNING_FILE_KEY and TUNING_FILE_IV.
bool LoadPatchFile(const TuningDownload& download);
bool IsPatchLoaded();
