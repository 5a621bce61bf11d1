/*
 * Converts between wave files and samples in memory.
 */
#include "manager/audio/audio/soundFile.h"

#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "platform/dsp/waveFile.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

std::optional<Samples> loadSound(const std::string& path) {
    const std::optional<std::string> file = readWholeFile(path);
    // An unreadable file becomes empty samples, so it ends in the same std::nullopt as a file
    // without sound.
    Samples samples = file ? readWaveFile(octetsOf(*file)).samples : Samples();
    return samples.empty() ? std::nullopt : std::optional(std::move(samples));
}

bool saveSound(const std::string& path, std::span<const int16_t> samples) {
    // The directories must exist before the write, which is skipped if they cannot be created.
    return mkdirParents(path) == 0 && atomicWrite(phonePath(path), waveFileOf(samples));
}
