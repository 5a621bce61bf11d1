#include "application/craft/debug/debugValues.h"

#include <unistd.h>

#include "application/craft/craftSession.h"
#include "bsp/dspg/src/debugAccess.h"
#include "bsp/dspg/src/rltkAdaptor.h"
#include "manager/data/setting.h"
#include "manager/maint/ssh/sshdManager.h"
#include "manager/qos/diagnostics/privacyMonitor.h"
#include "platform/files/phonePath.h"

namespace {

enum State { DISABLED = 0, ENABLED = 1, IN_USE = 2 };

std::u16string onOrOff(int value) {
    return menuText(value != 0 ? TEXT_ON : TEXT_OFF);
}

std::u16string stateText(int value) {
    return value == DISABLED ? menuText(TEXT_DISABLED) : value == ENABLED ? menuText(TEXT_ENABLED) : u"Active";
}

int toggled(int value) {
    return value == 0;
}

// --- The serial port: for the button modules, or for a console ---

int serialMode() {
    int mode = SERIAL_FOR_MODULES;
    getSerialMode(mode);
    return mode;
}

std::u16string serialText(int mode) {
    return mode == SERIAL_FOR_MODULES ? u"Adjunct" : mode == SERIAL_CONSOLE ? u"CLI" : menuText(TEXT_DISABLED);
}

int nextSerialMode(int mode) {
    if (mode == SERIAL_FOR_MODULES)
        return getSerialModePermission() == SERIAL_MODE_ANY ? SERIAL_CONSOLE : SERIAL_OFF;
    return mode == SERIAL_CONSOLE ? SERIAL_OFF : SERIAL_FOR_MODULES;
}

// --- The SLA monitoring agent ---

bool agentIsAllowed() {
    return setting<eDATA_SLMSTAT>() == 1;
}

int agentState(bool isAllowed, const char* marker, int chosen) {
    if (isAllowed && access(phonePath(marker).c_str(), F_OK) == 0)
        return IN_USE;
    return chosen != 0 ? ENABLED : DISABLED;
}

// --- Ports ---

int portIsMirrored() {
    int from = NETWORK_PORT, to = PC_PORT;
    bool on = false;
    return CRltkAdaptor::instance()->switchGetPortMirror(from, to, on) == 0 && on;
}

}  // namespace

const DebugValue SERIAL_PORT = {u"Serial Port",
                                serialMode,
                                serialText,
                                nextSerialMode,
                                [](int mode) { craftSession.restartIsDue |= AuthDbg_SetSerialMode(mode) == 0; },
                                [] { return getSerialModePermission() != SERIAL_MODE_FIXED; }};

const DebugValue LOG_TO_FILE = {u"Log to file", [] { return int{setting<eDATA_LOGTOFILE>()}; }, onOrOff, toggled,
                                [](int on) {
                                    const LogToFileStatus status = setLogToFile(on != 0);
                                    if (status == LOG_TO_FILE_FAILED)
                                        return;
                                    setSetting<eDATA_LOGTOFILE>(on);
                                    craftSession.restartIsDue |= status == LOG_TO_FILE_AFTER_RESTART;
                                }};

const DebugValue PORT_MIRRORING = {TEXT_PORT_MIRRORING, portIsMirrored, onOrOff, toggled, [](int on) {
                                       CRltkAdaptor::instance()->switchSetPortMirror(NETWORK_PORT, PC_PORT, on != 0);
                                   }};

const DebugValue SSH = {u"SSH",
                        [] { return +CLinuxSshdManager::status(); },
                        stateText,
                        toggled,
                        [](int on) { CLinuxSshdManager::switchOnDemand(on != 0); },
                        [] { return setting<eDATA_SSH_ALLOWED>() == SSH_ON_DEMAND; }};

const DebugValue SIGNALING_OVER_TLS = {u"H.323 signaling over TLS", [] { return int{setting<eDATA_MCREGMODE>()}; },
                                       onOrOff, toggled, [](int on) { setSetting<eDATA_MCREGMODE>(on); }};

const DebugValue SERVICE_CONTROL = {u"Service mode control",
                                    [] {
                                        return agentState(agentIsAllowed() && setting<eDATA_SLMCTRL>() != 0,
                                                          "/tmp/vigilo/control", setting<eDATA_SLMCTRLSTAT>());
                                    },
                                    stateText,
                                    toggled,
                                    [](int on) {
                                        setSetting<eDATA_SLMCTRLSTAT>(on);
                                        writeVigiloDatToXML();
                                    },
                                    [] {
                                        constexpr int BY_THIS_MENU = 2;
                                        return agentIsAllowed() && setting<eDATA_SLMCTRL>() == BY_THIS_MENU;
                                    }};

const DebugValue SERVICE_RECORD = {u"Service mode record",
                                   [] {
                                       constexpr int MIN_VALUE = 2;
                                       return agentState(agentIsAllowed() && setting<eDATA_SLMCAP>() >= MIN_VALUE,
                                                         "/tmp/vigilo/capture", setting<eDATA_SLMCAPSTAT>());
                                   },
                                   stateText,
                                   toggled,
                                   [](int on) {
                                       constexpr int EVERYTHING = 2;
                                       setSetting<eDATA_SLMCAPSTAT>(on ? EVERYTHING : 0);
                                       writeVigiloDatToXML();
                                   },
                                   [] {
                                       constexpr int BY_THIS_MENU = 3;
                                       return agentIsAllowed() && setting<eDATA_SLMCAP>() == BY_THIS_MENU;
                                   }};
