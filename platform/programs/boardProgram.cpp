#include "platform/programs/boardProgram.h"

#include <filesystem>
#include <fstream>

#include "platform/files/phonePath.h"
#include "platform/host/host.h"

namespace fs = std::filesystem;

std::string boardProgram(const std::string& name, const std::string& folderOnBoard) {
    std::error_code ignored;
    return hostIsBoard() ? folderOnBoard + name
                         : (fs::read_symlink("/proc/self/exe", ignored).parent_path() / name).string();
}

bool boardProgramRuns(const std::string& name) {
    const std::string path = phonePath("/usr/bin/" + name);
    std::error_code error;
    if (!hostIsBoard() && !fs::exists(path, error))
        return false;  // avoids a search through the many processes of a PC
    for (fs::directory_iterator process("/proc", error), end; !error && process != end; process.increment(error)) {
        std::string command;
        std::getline(std::ifstream(process->path() / "cmdline"), command, '\0');
        if (command == path || (hostIsBoard() && command == name))
            return true;
    }
    return false;
}
