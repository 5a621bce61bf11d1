// The tuning of the handset, the headset and the speaker: four built-in files, and over them a patch from the file
// server.
#pragma once

#include <functional>
#include <memory>
#include <string>

struct CTuningDeviceSet;

// The tuning in force; never null. The caller's tuning stays as it is when another one comes into force.
std::shared_ptr<const CTuningDeviceSet> getAudioTuning();

// Puts the built-in files alone into force. Call it before the audio adaptor is initialised.
void loadBuiltInTuning();

using TuningReader = std::function<bool(const std::string& content)>;  // false: this is no XML, or cannot be decrypted
// Fetches the file and gives its content to `read`. False when it cannot be fetched or read.
using TuningDownload = std::function<bool(const std::string& nameOrUrl, const TuningReader& read)>;

// Puts the patch that the setting TUNING_FILE names into force, over the built-in files. If the download fails, the
// last patch that came is used, whatever its name. False: the tuning stays as it is, because there is no patch, or the
// setting is empty or names a file of the phone itself. Call the audio adaptor's InitializeAudioResources afterwards.
//
// A changed patch needs a new file name, even in another folder: otherwise the phone goes on using its copy. A patch is
// plain XML, or encrypted by AES-128-CBC with the settings TUNING_FILE_KEY and TUNING_FILE_IV.
bool LoadPatchFile(const TuningDownload& download);
bool IsPatchLoaded();  // a patch is in force
