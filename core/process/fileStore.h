// Stores whole files, such as ring tones, languages and pictures.
//
// Each task chooses a directory by make_directory(), and then names the files in it. Names may come from outside, so an
// empty name, "." and "..", and every name with a "/" are refused. Paths are those of the phone's own file system
// (platform/files/phonePath.h).
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

bool isPlainFileName(const std::string& name);  // false: a name that is refused

// Chooses the directory for the next operations of the calling task, and makes it if need be. Until then, the task uses
// the last choice of any other task. 0: done. -1: the directory cannot be made, but is chosen all the same, unless
// `path` is empty.
int make_directory(const std::string& path);

class TFFS {
public:
    // 0: done. -1: the file cannot be read, and `data` is unchanged.
    static int Load(const std::string& name, std::string& data);
    // 0: done. -1: failed. An old file is never damaged: it has its old content or, rarely, the new one.
    static int Save(const std::string& name, std::string_view data);
    static int Remove(const std::string& name);  // returns 0 in any case
};

// Removes a file or a whole directory from the chosen one. 0: it does not exist any more. -1: it has failed.
int tffsRemovePath(const std::string& name);

// Only tests whether the chosen directory can be written, and ignores `names`. 0: it can. -1: it cannot, or has an
// entry "tmp".
int tffsReplaceDir(const std::vector<std::string>& names);

// These do not use the chosen directory. `directory` must end with "/".

// The path of a picture in the directory of the languages. Empty: there is no such file.
std::string jpeggetFilePath(const std::string& name);

// Removes all files and directories that match a shell pattern such as "*.txt"; "*" leaves out hidden ones. A pattern
// with other characters than letters, digits and "._-=*?" removes nothing.
void DeleteFile(const std::string& directory, const std::string& name);

// The contents of a file. None: it cannot be read, or is empty; then it is not deleted either.
std::optional<std::string> readWholeFile(const std::string& directory, const std::string& name, bool deleteAfterwards);
std::optional<std::string> readWholeFile(const std::string& path);
