// The phone's link to its file server. It finds a server that has the upgrade script, applies that script and the
// settings scripts that it names, and fetches other files from the same server. For the task that sets up the network.
//
// Settings have "arrived" when all scripts have come whole: only then may a setting that no script names be taken for
// the administrator's wish.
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

    // Forgets the server and all files; settings() is notAsked again. Call it whenever network set-up begins to fetch.
    void Init();

    enum class ScriptResult {
        done,       // the server in use has the upgrade script; settings() tells whether everything has arrived
        failed,     // no server of the list has the upgrade script, or the phone obeys only scripts that come by TLS
        softReset,  // the scripts have changed IPV6STAT: network set-up must begin again
        restart,    // the scripts have changed DHCPSTAT: the phone must restart
    };
    // Asks the servers of TLSSRVR or of HTTPSRVR in turn, until one has the upgrade script. Applies its scripts, unless
    // their end seems to be cut off. Looks up no names: call CServerList::resolveDNS first.
    ScriptResult http_getScript(FileServer::Kind kind);

    enum class LateScripts {
        nothingNew,  // no server has whole scripts, or the phone lacks nothing
        unchanged,   // the phone has the newest scripts already; files that are still missing can be fetched now
        changed,     // the server has other scripts: they have been kept for the next start, but not applied
    };
    // Asks the file servers for scripts again, for a phone that has started without all scripts or files. A server that
    // has given all its scripts at this start is not asked. If the phone has kept the same scripts, this applies only
    // the settings that it never keeps (linesNotKept). Looks up no names, either.
    LateScripts fetchLateScripts();

    enum class Settings {
        notAsked,      // no server has been asked yet
        none,          // scripts are missing: the servers have no such files, and the phone has kept none from before
        incomplete,    // scripts are missing or cut off, but a server may still have them
        filesMissing,  // the settings have arrived, but another file is missing, or a server was skipped
        arrived,       // the settings and all other files have arrived
    };
    Settings settings() const;
    // Also true while settings() is filesMissing.
    bool settingsHaveArrived() const { return m_settings == Settings::arrived; }
    // True when http_getScript() has skipped a server that did not answer properly: it may have other scripts.
    bool hasSkippedServer() const { return !m_skippedServers.empty(); }
    // The warnings in the scripts that have been applied, and the reasons why the phone has not taken those of other
    // servers.
    const std::vector<ScriptWarning>& warnings() const { return m_warnings; }

    const std::optional<FileServer>& server() const { return m_server; }  // the one in use; none: no scripts have come

    // Fetches a file from the server in use, or from anywhere if it is a whole URL, and hands its content to `read`.
    // `read` answers false when it cannot use the content, and does not get the same content again. True: the phone now
    // has the file.
    using Reader = std::function<bool(const std::string& content)>;
    bool http_getFile(const std::string& pathOrUrl, const Reader& read);

    // What has become of a file since Init().
    struct File {
        bool wasRequested = false;
        bool isDone = false;  // the phone has it, or can never use it: DnldHTTPFile does not request it again
        // Tells the content that could not be used, so that it is not tried again: by its hash, or for an image by its
        // length. 0: none.
        uint64_t rejected = 0;
    };
    // After this call the file counts as missing until its `isDone` is true.
    File& file(const std::string& pathOrUrl) { return m_files[pathOrUrl]; }

private:
    std::optional<LateScripts> fetchLateScriptsFrom(FileServer server);  // no value: the server has no upgrade script
    std::optional<std::string> fetch(const std::string& pathOrUrl, bool isRetry) const;
    ScriptResult handle(const ScriptFetch& scripts);  // judges, applies and keeps them
    void apply(const ScriptFetch& scripts);
    void recordMissing(bool mayExist);  // scripts are missing; the server may have them nevertheless
    bool lacksFile() const;
    // False: the scripts may have been cut off. Counts how often the same lines have come.
    bool checkEnd(const SettingLines& lines);

    std::optional<FileServer> m_server;
    std::vector<FileServer> m_skippedServers;
    Settings m_settings = Settings::notAsked;  // never filesMissing, which settings() works out
    std::map<std::string, File> m_files;
    std::vector<ScriptWarning> m_warnings;
    std::optional<SettingLines> m_doubtedLines;  // scripts that lack the end of the kept ones
    int m_timesSeen = 0;                         // how often these same lines have come
};

// Calls CKestrelUpgrade::http_getFile, unless the file's `isDone` is true. Then it fetches nothing and answers false,
// since there is nothing new.
bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read);
