// One try with one file server: its upgrade script for this phone, and the scripts that follow from it.
#pragma once

#include "manager/provisioning/download/fileServer.h"
#include "manager/provisioning/script/runScript.h"

class ScriptFetch {
public:
    explicit ScriptFetch(FileServer server);
    ScriptFetch(const ScriptFetch&) = delete;
    ScriptFetch& operator=(const ScriptFetch&) = delete;

    bool runUpgradeScript();   // false: it cannot be had, and no line has run
    bool readUpgradeScript();  // the same, only to see what it would set

    // Whether the settings have come whole. A script may try for a file that the server does not have, as long as
    // one of those tried is there.
    bool isComplete() const { return !m_lostScript && (m_gotSettings || !m_triedSettings); }
    bool hasLostScript() const { return m_lostScript; }  // that the server may have
    const std::vector<FastMode::SettingLine>& linesSet() const { return m_context.linesSet; }

private:
    bool GetScript(const std::string& name);
    bool http_getScriptfile(const std::string& name);

    const FileServer m_server;
    ScriptContext m_context;
    int m_depth = 0;
    bool m_triedSettings = false;
    bool m_gotSettings = false;
    bool m_lostScript = false;
};
