// The phone's way to its file server: finds one that has the upgrade script, runs that and the settings scripts it
// names, and fetches other files from the same server. For the task that sets up the network.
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

    void Init();  // each time that network set-up comes this far: no server has been found yet

    enum class ScriptResult {
        done,
        failed,     // no server of that list has the upgrade script
        softReset,  // the settings have changed IPV6STAT
        restart,    // or DHCPSTAT
    };
    ScriptResult http_getScript(FileServer::Kind kind);

    enum class Found {
        nothing,  // no server can tell, or the phone lacks nothing
        theSame,  // the scripts say what they said when they last counted
        others,
    };
    // For a phone that had to start without them, or without other files. If they are the same, those can be fetched
    // now; else they are kept for the next start. Whoever has given them at this start is not asked for them again.
    Found lookForScripts();

    enum class Settings {
        notAsked,  // no server has been asked yet
        none,      // all servers say that there are none, and there never were any
        lost,      // what has come cannot be all that there is
        partly,    // they have arrived, but not each of the other files, or not from the first server
        arrived,
    };
    Settings settings() const;
    // Only then do the settings say all that the administrator wants, and may a missing one be taken for a wish.
    bool settingsHaveArrived() const { return m_settings == Settings::arrived; }
    bool hasPassedOver() const { return !m_passedOver.empty(); }      // a server that may have other settings
    const std::vector<ScriptSlip>& slips() const { return m_slips; }  // of the scripts that have been read

    const std::optional<FileServer>& server() const { return m_server; }  // the one that had the script
    // A file of that server, or any by its whole URL, for whoever can read it. If nobody can, it counts as lost.
    using Reader = std::function<bool(const std::string& content)>;
    bool http_getFile(const std::string& pathOrUrl, const Reader& read);

    // What the phone knows since its start of a file that it has asked for.
    struct File {
        bool isAskedAgain = false;
        bool isSettled = false;  // there is no need to ask again
        uint64_t useless = 0;    // tells what has come and could not be read from other content
    };
    File& file(const std::string& pathOrUrl) { return m_files[pathOrUrl]; }

private:
    std::optional<Found> lookAt(FileServer server);  // none: it has no scripts
    std::optional<std::string> fetch(const std::string& pathOrUrl, bool isAskedAgain) const;
    ScriptResult take(const ScriptFetch& scripts);
    void apply(const ScriptFetch& scripts);
    void noteMissing(bool isLost);
    bool lacksFile() const;
    bool areWhole(const SettingLines& lines);

    std::optional<FileServer> m_server;
    std::vector<FileServer> m_passedOver;      // that were asked before it, and in vain
    Settings m_settings = Settings::notAsked;  // but never "partly", which the files tell
    std::map<std::string, File> m_files;
    std::vector<ScriptSlip> m_slips;
    std::optional<SettingLines> m_doubted;
    int m_timesSeen = 0;
};

// The short way to that, for who stores a file on the phone: each one once a start. What the phone has stays until
// another one has been read.
bool DnldHTTPFile(const std::string& pathOrUrl, const CKestrelUpgrade::Reader& read);
