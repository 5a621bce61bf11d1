#include "manager/backup_restore/storedGreetings.h"

#include <algorithm>
#include <filesystem>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/backup_restore/format/agentFile.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

namespace {

constexpr size_t MAX_WAITING = 8;  // agents; a server may refuse them indefinitely
constexpr std::string_view OWN = "_CCdata.txt", SERVERS = "_server.txt";

std::string pathOf(const std::string& agent, std::string_view table) {
    return GREETING_FOLDER + agent + std::string(table);
}

bool write(const std::string& path, const AgentGreetings& greetings) {
    return mkdirParents(path) == 0 && atomicWrite(phonePath(path), buildCCAgentFileToStore(greetings));
}

std::optional<AgentGreetings> read(const std::string& path) {
    return parseAgentFile(readWholeFile(path).value_or(""));
}

std::vector<fs::path> filesInFolder() {
    std::error_code ignored;
    const fs::directory_iterator files(phonePath(GREETING_FOLDER).c_str(), ignored);
    return {begin(files), end(files)};
}

std::string agentOf(const fs::path& file) {
    const std::string name = file.filename().string();
    return name.substr(0, name.rfind('_'));
}

}  // namespace

// The agent's own table is written last and deleted first, since the other table is ignored without it.
void storeGreetings(const std::string& agent, const StoredGreetings& greetings) {
    if (!write(pathOf(agent, SERVERS), greetings.lastOnServer) || !write(pathOf(agent, OWN), greetings.own))
        logFailure("The greetings of agent %s cannot be kept", agent.c_str());
}

void deleteStoredGreetings(const std::string& agent) {
    remove_tree(pathOf(agent, OWN));
    remove_tree(pathOf(agent, SERVERS));
}

std::optional<StoredGreetings> storedGreetings(const std::string& agent) {
    const auto own = read(pathOf(agent, OWN));
    return own ? std::optional(StoredGreetings{*own, read(pathOf(agent, SERVERS)).value_or(AgentGreetings())})
               : std::nullopt;
}

std::vector<std::string> agentsWithStoredGreetings() {
    std::vector<fs::path> tables = filesInFolder();
    std::erase_if(tables, [](const fs::path& file) { return !file.string().ends_with(OWN); });
    std::ranges::sort(tables, std::ranges::greater(), [](const fs::path& file) {
        std::error_code ignored;
        return fs::last_write_time(file, ignored);
    });
    std::vector<std::string> agents;
    std::ranges::transform(tables, std::back_inserter(agents), agentOf);
    return agents;
}

AgentGreetings loadGreetings() {
    const auto agent = agentIdForFiles();
    if (!agent)
        return {};
    const bool hasServer = is_backup_url_http(), mayStay = hasServer || setting<eDATA_AGTGREETLOGOUTDEL>() == 0;
    const auto kept = mayStay ? storedGreetings(*agent) : std::nullopt;
    std::vector staying = hasServer ? agentsWithStoredGreetings() : std::vector<std::string>();
    staying.resize(std::min(staying.size(), MAX_WAITING));
    if (kept)
        staying.push_back(*agent);
    std::error_code ignored;
    for (const fs::path& file : filesInFolder())
        if (std::ranges::count(staying, agentOf(file)) == 0)
            fs::remove(file, ignored);
    return kept ? kept->own : AgentGreetings();
}
