// What settings do beyond keeping a value. settings.inc names the hooks of a setting.
//
// An init hook makes the initial value. A get hook answers every read. A set hook takes over every permitted change and
// stores what is to be stored itself. Each gets the value to fill or to take. Init and get hooks that answer false
// leave the setting with the value it has; the answer of a set hook is the setter's.
#pragma once

#include <string>

#include "manager/data/DataTag.h"
#include "manager/data/SettingValue.h"
#include "platform/question.h"

class CDataMgr;
using SettingHook = bool (*)(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// Initial values
bool identityText(CDataMgr& store, DATA_TAG tag, SettingValue& value);  // from the board; answers reads too
bool keepValue(CDataMgr& store, DATA_TAG tag, SettingValue& value);     // a reset changes nothing
bool vfnInit_IPADDV6(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnInit_L2QVLAN(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnInit_DOT1XID(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnInit_NVDOT1XID(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool formatMacIdentity(CDataMgr& store, std::string& identity);  // the MAC address without its colons

// What the user hears and sees
bool vfnGet_PERSONALRING(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_PERSONALRING(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnGet_PRINGMENU(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_PRINGMENU(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnGet_PHNSCRWIDTH(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_PHNSCRWIDTH(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_SYSAUDIOPATH(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// Lists that grow by a number at a time
bool vfnSet_DIALFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_IDLEFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_RINGBKFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_TALKFEATURES(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_VLANLIST(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVVLANLIST(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// The saved session
bool vfnSet_NVOLDSID(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVOLDMK(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// What the administrator permits
bool vfnSet_OPSTAT(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_OPSTAT2(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_PROCPSWD(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVPROCPSWD(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_VPNCODE(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_PUSHCAP(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// The VPN tunnel
bool vfnSet_NVIKEDHGRP(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVPFSDHGRP(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVIKEIDTYPE(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVVPNENCAPS(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVVPNMode(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_DROPCLEAR(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVIPSECSUBNET(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVVPNCFGPROF(CDataMgr& store, DATA_TAG tag, SettingValue& value);
bool vfnSet_NVVPNSVENDOR(CDataMgr& store, DATA_TAG tag, SettingValue& value);

// Tells the VPN packet path whether it drops traffic that is not encrypted.
inline Question<void(int)> vpn_set_hook_flag{"vpn_set_hook_flag"};
