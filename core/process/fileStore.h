// A store of whole files: ring tones, languages, pictures and what was downloaded for them.
//
// Names are plain file names. One with a "/", an empty one, "." and ".." are refused, since a name may come from
// outside. Paths are the phone's own (see phonePath).
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

bool isPlainFileName(const std::string& name);

// The directory that the calling task's next operations on the store mean; made when it does not exist. A task that
// never named one uses the last one named by any task. 0 or -1.
int make_directory(const std::string& path);

class TFFS {
public:
    static int Load(const std::string& name, std::string& data);      // 0 or -1
    static int Save(const std::string& name, std::string_view data);  // 0, or -1 and the old file is still there
    static int Remove(const std::string& name);                       // always 0
};

// Removes a file or a whole directory from the store. 0 or -1.
int tffsRemovePath(const std::string& name);

// Once meant to keep only the named files by way of a directory "tmp". It leaves all as they are, which callers rely
// on: 0, or -1 when that directory cannot be made.
int tffsReplaceDir(const std::vector<std::string>& names);

// Where the picture lies in the language directory; empty when it does not exist.
std::string jpeggetFilePath(const std::string& name);

// Removes directory + name, which may hold the patterns "*" and "?".
void DeleteFile(const std::string& directory, const std::string& name);

// The bytes of directory + name; nothing for a missing or empty file. With the flag the file is deleted afterwards.
std::optional<std::string> readWholeFile(const std::string& directory, const std::string& name, bool deleteAfterwards);
std::optional<std::string> readWholeFile(const std::string& path);
