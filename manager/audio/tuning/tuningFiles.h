// The tuning of the transducers in force: four built-in files, and over them a patch from the file server.
#pragma once

#include <functional>
#include <memory>
#include <string>

struct CTuningDeviceSet;

// The tuning as it is now. Reading another file later does not change what the caller holds.
std::shared_ptr<const CTuningDeviceSet> getAudioTuning();

// Puts the built-in files alone into force. Call it before the audio adaptor is initialised.
void loadBuiltInTuning();

using TuningReader = std::function<bool(const std::string& content)>;  // false: this is no XML, or cannot be decrypted
// Fetches the file and gives its content to `read`. False when it cannot be fetched or read.
using TuningDownload = std::function<bool(const std::string& nameOrUrl, const TuningReader& read)>;

// Puts the patch of the setting TUNING_FILE into force, over the built-in files. While it cannot be had, the one
// that was downloaded last is used. False: there is no patch to use, and the tuning stays as it is. The audio adaptor
// takes over a new tuning only with InitializeAudioResources.
//
// A patch is not downloaded again under the same name, so a changed one needs a new name. It is plain XML, or encrypted
// by AES-128-CBC with the settings TUNING_FILE_KEY and TUNING_FILE_IV.
bool LoadPatchFile(const TuningDownload& download);
bool IsPatchLoaded();  // a patch is in force
