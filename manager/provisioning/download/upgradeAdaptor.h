// The phone's client for its file server. It finds a server that has the upgrade script, applies that script and the
// settings scripts that it names, and downloads other files from the same server. For the task that sets up the
// network.
//
// Settings have "arrived" when all scripts are complete. Only then can a setting that is in none of the scripts be
// treated as the administrator's intention.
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

    // Clears the server and all files, and resets settings() to notAsked. Call before network setup downloads anything.
    void Init();

    enum class ScriptResult {
        done,       // the server in use has the upgrade script; see settings() for whether everything has arrived
        failed,     // no server in the list has the upgrade script, or the phone only accepts scripts over TLS
        softReset,  // the scripts have changed IPV6STAT: network setup must start again
        restart,    // the scripts have changed DHCPSTAT: the phone must restart
    };
    // Asks the servers of TLSSRVR or of HTTPSRVR in order, until one has the upgrade script. Applies its scripts,
    // unless they seem to be truncated. Does not resolve names: call CServerList::resolveDNS first.
    ScriptResult http_getScript(FileServer::Kind kind);

    enum class LateScripts {
        nothingNew,  // no server has complete scripts, or the phone is not missing anything
        unchanged,   // the phone already has the latest scripts; files that are still missing can be downloaded now
        changed,     // the server has other scripts: they have been stored for the next start, but not applied
    };
    // Asks the file servers for scripts again, for a phone that has started without all scripts or files. Does not ask
    // a server that has already provided all its scripts. If the scripts are the same as the kept ones, applies only
    // the settings that are never kept (linesNotKept). Does not resolve names either.
    LateScripts fetchLateScripts();

    enum class Settings {
        notAsked,      // no server has been asked yet
        none,          // the servers have no scripts, and the phone has kept none from before
        incomplete,    // scripts are missing or truncated, but a server may still have them
        filesMissing,  // the settings have arrived, but another file is missing, or a server was skipped
        arrived,       // the settings and all other files have arrived
    };
    Settings settings() const;
    // Also true if settings() returns filesMissing.
    bool settingsHaveArrived() const { return m_settings == Settings::arrived; }
    // Returns true if http_getScript() has skipped a server without a valid response, which may have other scripts.
    bool hasSkippedServer() const { return !m_skippedServers.empty(); }
    // The warnings about the scripts that have been applied, and the reasons why the phone has rejected those of other
    // servers.
    const std::vector<ScriptWarning>& warnings() const { return m_warnings; }

    // The one in use; std::nullopt if no scripts have arrived.
    const std::optional<FileServer>& server() const { return m_server; }

    // Downloads a file from the server in use, or from any server if `pathOrUrl` is a complete URL, and passes its
    // content to `read`. If `read` returns false to reject the content, it does not get the same content again. Returns
    // true if the phone now has the file.
    using Reader = std::function<bool(const std::string& content)>;
    bool http_getFile(const std::string& pathOrUrl, const Reader& read);

    // The state of a file since Init().
    struct File {
        bool wasRequested = false;
        bool isDone = false;  // the phone has it, or can never use it: DnldHTTPFile does not request it again
        // Identifies the content that was rejected, so that it is not tried again: its hash, or for an image its
        // length; 0 if there is none.
        uint64_t rejectedId = 0;
    };
    // After this call the file is treated as missing until its `isDone` is true.
    File& file(const std::string& pathOrUrl) { return m_files[pathOrUrl]; }

private:
    // Returns std::nullopt if the server has no upgrade script.
    std::optional<LateScripts> fetchLateScriptsFrom(FileServer server);
    std::optional<std::string> fetch(const std::string& pathOrUrl, bool isRetry) const;
    ScriptResult handle(const ScriptFetch& scripts);  // checks, applies and keeps them
    void apply(const ScriptFetch& scripts);
    void recordMissing(bool mayExist);  // call when scripts are missing; `mayExist`: the server may still have them
    bool lacksFile() const;
    // Returns false if the scripts may be truncated. Counts how often the same lines have arrived.
    bool confirmNotTruncated(const SettingLines& lines);

    std::optional<FileServer> m_server;
    std::vector<FileServer> m_skippedServers;
    Settings m_settings = Settings::notAsked;  // never filesMissing, which settings() derives
    std::map<std::string, File> m_files;
    std::vector<ScriptWarning> m_warnings;
    std::optional<SettingLines> m_unconfirmedLines;  // scripts that lack the end of the kept ones
    int m_timesSeen = 0;                             // how often these lines have arrived
};

// Calls CKestrelUpgrade::http_getFile, unless the file's `isDone` is already true. Then it returns false, since there
// is nothing new.
bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read);
