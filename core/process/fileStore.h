// Stores and reads files such as ring tones, languages and pictures.
//
// Each task selects a directory with make_directory(), and then passes the names of files in it. File names may be
// untrusted, so an empty name, ".", ".." and all names with a "/" are rejected. Paths are those of the phone's own file
// system (platform/files/phonePath.h).
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

bool isPlainFileName(const std::string& name);  // returns false for a name that is rejected

// Selects the directory for the calling task, and creates it if necessary. A task that has not called this uses the
// directory last selected by any task. Returns 0 on success, or -1 if the directory cannot be created; it is then still
// selected, unless `path` is empty.
int make_directory(const std::string& path);

class TFFS {
public:
    // Returns 0, or -1 with `data` unchanged if the file cannot be read.
    static int Load(const std::string& name, std::string& data);
    // Replaces the file atomically. Returns 0 on success, or -1 on failure; the file then usually has its old contents.
    static int Save(const std::string& name, std::string_view data);
    static int Remove(const std::string& name);  // always returns 0
};

// Removes a file, or a directory with its contents, from the selected directory. Returns 0 on success, even if it did
// not exist, and -1 on failure.
int tffsRemovePath(const std::string& name);

// Only tests whether the selected directory is writable, and ignores the parameter. Returns 0 if so, or -1 if not or if
// it has an entry "tmp".
int tffsReplaceDir(const std::vector<std::string>& names);

// These do not use the selected directory. `directory` must end with "/".

// Returns the path of a picture in the directory of the languages, or an empty string if there is no such file.
std::string jpeggetFilePath(const std::string& name);

// Removes all files and directories that match a shell pattern such as "*.txt". "*" does not match hidden files. A
// pattern with characters other than letters, digits and "._-=*?" removes nothing.
void DeleteFile(const std::string& directory, const std::string& name);

// Returns the contents of a file, or std::nullopt if it is empty or cannot be read. `deleteAfterwards` deletes the file
// only if it was read.
std::optional<std::string> readWholeFile(const std::string& directory, const std::string& name, bool deleteAfterwards);
std::optional<std::string> readWholeFile(const std::string& path);
