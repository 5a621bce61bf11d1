// The phone's way to its file server: finds one that has the upgrade script, runs that and the settings scripts it
// names, and fetches other files from the same server. For the task that sets up the network.
#pragma once

#include <optional>
#include <string>

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/download/httpDownload.h"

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
        nothing,  // no server can tell
        theSame,  // the scripts say what they said when they last ran
        others,
    };
    // And runs none: for a phone that had to start without them, or without other files. If they are the same, those
    // can be fetched now; else they are kept for the next start. Other software than the phone's counts as others.
    Found lookForScripts();

    // Only then do the settings say all that the administrator wants, and may a missing one be taken for a wish.
    bool settingsHaveArrived() const { return m_settingsHaveArrived; }
    // A server that may have them could not be asked. When all say that there are none, none are missing.
    bool settingsAreLost() const { return !m_settingsHaveArrived && (m_lostScript || !m_hasAsked); }
    bool hasLostFile() const { return m_hasLostFile; }  // that the server may have
    void noteLostFile() { m_hasLostFile = true; }       // likewise

    const std::optional<FileServer>& server() const { return m_server; }  // the one that had the script
    // A file of that server, or any by its whole URL. None for one that is empty or has not come whole.
    std::optional<std::string> http_getFile(const std::string& pathOrUrl);
    DownloadOutcome fetch(const std::string& pathOrUrl, bool isAskedAgain = false) const;  // the same, and how it went

private:
    std::optional<FileServer> m_server;
    bool m_settingsHaveArrived = false;
    bool m_hasAsked = false;
    bool m_lostScript = false;
    bool m_hasLostFile = false;
};

// The short way to that, for all who need a file of the file server while the phone starts.
std::optional<std::string> DnldHTTPFile(const std::string& pathOrUrl);
