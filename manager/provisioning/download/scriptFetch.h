// One attempt to download the phone's scripts from a file server: the upgrade script, and the scripts that it names.
#pragma once

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/script/runScript.h"

class ScriptFetch {
public:
    explicit ScriptFetch(FileServer server, bool isRetry = false);  // a retry does not log failures
    ScriptFetch(const ScriptFetch&) = delete;
    ScriptFetch& operator=(const ScriptFetch&) = delete;

    // Downloads and parses the scripts, but applies nothing. Returns false if the upgrade script is not available.
    bool run();

    // Returns true if the phone has all scripts. If a script names several files, one that the server has is enough.
    // Only valid after run() has returned true.
    bool isComplete() const { return !m_hasFailedDownload && (m_hasSettingsScript || m_settingsFile.empty()); }
    // Returns true if a download has failed, or the response was not a script. Files that do not exist (status 404) are
    // not treated as failures.
    bool hasFailedDownload() const { return m_hasFailedDownload; }
    // Returns true if a download has failed because of its certificate.
    bool distrustsServer() const { return m_distrustsServer; }
    const SettingLines& linesSet() const { return m_context.linesSet; }  // the settings in the scripts, to be applied
    // Lines that may not do what their authors expect.
    const std::vector<ScriptWarning>& warnings() const { return m_context.warnings; }

    void storeStatus() const;  // stores the result of run() in UPGRADESTAT, UPGRADEFILE and SETTINGSFILE

private:
    std::string upgradeScript() const;  // depends on the model and on the signalling, H.323 or SIP
    bool GetScript(const std::string& name);
    bool http_getScriptfile(const std::string& name);

    const FileServer m_server;
    const bool m_isRetry;
    ScriptContext m_context;
    int m_depth = 0;  // of nested scripts
    std::string m_upgradeFile;
    std::string m_settingsFile;  // the last file named by a script with GET
    bool m_hasUpgradeScript = false;
    bool m_hasSettingsScript = false;  // at least one script named by another
    bool m_hasFailedDownload = false;
    bool m_distrustsServer = false;
};
