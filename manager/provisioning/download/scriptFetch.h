// One try with one file server: its upgrade script for this phone, and the scripts that follow from it.
#pragma once

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/script/runScript.h"

class ScriptFetch {
public:
    explicit ScriptFetch(FileServer server, bool isAskedAgain = false);
    ScriptFetch(const ScriptFetch&) = delete;
    ScriptFetch& operator=(const ScriptFetch&) = delete;

    bool read();  // false: the upgrade script cannot be had

    // Whether the settings have come whole. A script may try for a file that the server does not have, as long as
    // one of those tried is there.
    bool isComplete() const { return !m_lostScript && (m_gotSettings || m_settingsFile.empty()); }
    bool hasLostScript() const { return m_lostScript; }  // that the server may have
    const SettingLines& linesSet() const { return m_context.linesSet; }
    const std::vector<ScriptSlip>& slips() const { return m_context.slips; }

    void noteStatus() const;  // in the settings, for those who watch the phone

private:
    std::string upgradeScript() const;
    bool GetScript(const std::string& name);
    bool http_getScriptfile(const std::string& name);

    const FileServer m_server;
    const bool m_isAskedAgain;
    ScriptContext m_context;
    int m_depth = 0;
    std::string m_upgradeFile;
    std::string m_settingsFile;  // the last one tried
    bool m_hasRead = false;
    bool m_gotSettings = false;
    bool m_lostScript = false;
};
