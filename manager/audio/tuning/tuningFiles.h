// Where the tuning of the transducers comes from: four built-in files, and a patch from the file server.
#pragma once

#include <functional>
#include <memory>
#include <string>

struct CTuningDeviceSet;

// As it is now. A file that is read later makes a new one, and leaves this one as it is.
std::shared_ptr<const CTuningDeviceSet> getAudioTuning();

// Begins anew from the built-in files. Before the audio adaptor is initialised.
void loadBuiltInTuning();

// Reads the patch that TUNING_FILE names, or the one before it as long as that cannot be had; false if there is none.
// The name is its version: it is downloaded only while there is no copy of that name. It is plain XML, or enciphered by
// AES-128-CBC with TUNING_FILE_KEY and TUNING_FILE_IV.
using TuningReader = std::function<bool(const std::string& content)>;  // whether it can be read
using TuningDownload = std::function<bool(const std::string& nameOrUrl, const TuningReader& read)>;
bool LoadPatchFile(const TuningDownload& download);
bool IsPatchLoaded();
