// The phone's link to its file server. It finds a server that has the upgrade script, applies that script and the
// settings scripts that it names, and fetches other files from the same server. For the task that sets up the network.
//
// Settings have "arrived" when all scripts have come whole and have been applied: only then may a setting that no
// script names be taken for the administrator's wish.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/script/runScript.h"

class ScriptFetch;

class CKestrelUpgrade {
public:
    static CKestrelUpgrade& getInstance();

    void Init();  // forgets the server and all files; call it each time that network set-up comes this far

    enum class ScriptResult {
        done,       // the server in use has the upgrade script; settings() tells whether everything has arrived
        failed,     // no server of that list has the upgrade script
        softReset,  // the scripts have changed IPV6STAT: network set-up must begin again
        restart,    // the scripts have changed DHCPSTAT: the phone must restart
    };
    // Asks the servers of one list in turn, until one has the upgrade script, and applies its scripts.
    ScriptResult http_getScript(FileServer::Kind kind);

    enum class LateScripts {
        nothingNew,  // no server has whole scripts, or the phone lacks nothing
        unchanged,   // they are those that the phone has: files that are still missing can be fetched now
        changed,     // they are kept for the next start, and not applied now
    };
    // For a phone that has started without all scripts or files: asks the file servers again. A server that has given
    // its scripts at this start is not asked.
    LateScripts fetchLateScripts();

    enum class Settings {
        notAsked,      // no server has been asked yet
        none,          // all servers say that there are no scripts, and the phone has never had any
        incomplete,    // scripts are missing or cut off, or no server has answered
        filesMissing,  // the settings have arrived, but another file or an earlier server of the list is missing
        arrived,       // with all other files
    };
    Settings settings() const;
    bool settingsHaveArrived() const { return m_settings == Settings::arrived; }  // other files may be missing
    // True when the server in use was not the first of the list: an earlier one, which did not answer, may have other
    // scripts.
    bool hasSkippedServer() const { return !m_skippedServers.empty(); }
    const std::vector<ScriptSlip>& slips() const { return m_slips; }  // in the scripts that have been applied

    const std::optional<FileServer>& server() const { return m_server; }  // the one in use; none: no scripts have come

    // Fetches a file from the server in use, or from anywhere if it is a whole URL, and hands its content to `read`.
    // `read` answers false when it cannot use the content. True: the phone now has the file.
    using Reader = std::function<bool(const std::string& content)>;
    bool http_getFile(const std::string& pathOrUrl, const Reader& read);

    // What has become of a file since the phone's start.
    struct File {
        bool wasRequested = false;
        bool isDone = false;    // the phone has it, or cannot use it at all: it is not requested again
        uint64_t rejected = 0;  // content that could not be used: its hash, or the length of an image. 0: none
    };
    File& file(const std::string& pathOrUrl) { return m_files[pathOrUrl]; }

private:
    std::optional<LateScripts> fetchLateScriptsFrom(FileServer server);  // no value: the server has no upgrade script
    std::optional<std::string> fetch(const std::string& pathOrUrl, bool isRetry) const;
    ScriptResult take(const ScriptFetch& scripts);  // judges, applies and keeps them
    void apply(const ScriptFetch& scripts);
    void noteMissing(bool mayExist);  // scripts are missing; the server may have them nevertheless
    bool lacksFile() const;
    // False: the scripts may have been cut off. Counts how often the same lines have come.
    bool checkEnd(const SettingLines& lines);

    std::optional<FileServer> m_server;
    std::vector<FileServer> m_skippedServers;
    Settings m_settings = Settings::notAsked;  // never filesMissing, which settings() works out
    std::map<std::string, File> m_files;
    std::vector<ScriptSlip> m_slips;
    std::optional<SettingLines> m_doubtedLines;  // scripts that lack the end of the kept ones
    int m_timesSeen = 0;                         // how often these same lines have come
};

// As CKestrelUpgrade::http_getFile, but a file that the phone has had since its start is not fetched again. Also false
// in that case: there is nothing new.
bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read);
