// One attempt to get the phone's scripts from one file server: the upgrade script, and the scripts that it names.
#pragma once

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/script/runScript.h"

class ScriptFetch {
public:
    explicit ScriptFetch(FileServer server, bool isRetry = false);  // a retry does not log failures
    ScriptFetch(const ScriptFetch&) = delete;
    ScriptFetch& operator=(const ScriptFetch&) = delete;

    bool run();  // fetches and reads the scripts, and applies nothing. False: the upgrade script cannot be had

    // True when the phone has all scripts. A script may name several files of which the server has only some: one that
    // it has is enough. Ask only after run() has answered true.
    bool isComplete() const { return !m_hasFailedDownload && (m_gotSettings || m_settingsFile.empty()); }
    // True when a download has failed, or has brought something other than a script. The answer that there is no such
    // file (404) does not count.
    bool hasFailedDownload() const { return m_hasFailedDownload; }
    bool distrustsServer() const { return m_distrustsServer; }  // a download has failed because of its certificate
    const SettingLines& linesSet() const { return m_context.linesSet; }  // what the scripts set, to be applied
    // Lines that do not do what they seem to.
    const std::vector<ScriptWarning>& warnings() const { return m_context.warnings; }

    void storeStatus() const;  // stores the outcome of run() in UPGRADESTAT, UPGRADEFILE and SETTINGSFILE

private:
    std::string upgradeScript() const;  // its name, which depends on the model and on the signalling, H.323 or SIP
    bool GetScript(const std::string& name);
    bool http_getScriptfile(const std::string& name);

    const FileServer m_server;
    const bool m_isRetry;
    ScriptContext m_context;
    int m_depth = 0;  // of nested scripts
    std::string m_upgradeFile;
    std::string m_settingsFile;  // the last file that a script has named with GET
    bool m_hasRead = false;      // the upgrade script
    bool m_gotSettings = false;  // at least one file that a script has named
    bool m_hasFailedDownload = false;
    bool m_distrustsServer = false;
};
