// What settings do beyond keeping a value. settings.inc names the hooks of a setting.
//
// An init hook makes the initial value. A get hook answers every read. A set hook takes over every permitted change and
// stores what is to be stored itself. Each gets the value to fill or to take. Init and get hooks that answer false
// leave the setting with the value it has; the answer of a set hook is the setter's.
#pragma once

#include <string>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class CDataMgr;
using SettingHookRoutine = bool(CDataMgr& store, DATA_TAG tag, SettingValue& value);
using SettingHook = SettingHookRoutine*;

// Initial values
SettingHookRoutine identityText;  // from the board; answers reads too
SettingHookRoutine keepValue;     // a reset changes nothing
SettingHookRoutine vfnInit_IPADDV6;
SettingHookRoutine vfnInit_L2QVLAN;
SettingHookRoutine vfnInit_DOT1XID;
SettingHookRoutine vfnInit_NVDOT1XID;
bool formatMacIdentity(CDataMgr& store, std::string& identity);  // the MAC address without its colons

// What the user hears and sees
SettingHookRoutine vfnGet_PERSONALRING;
SettingHookRoutine vfnSet_PERSONALRING;
SettingHookRoutine vfnGet_PRINGMENU;
SettingHookRoutine vfnSet_PRINGMENU;
SettingHookRoutine vfnGet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_SYSAUDIOPATH;

// Lists that grow by a number at a time
SettingHookRoutine vfnSet_DIALFEATURES;
SettingHookRoutine vfnSet_IDLEFEATURES;
SettingHookRoutine vfnSet_RINGBKFEATURES;
SettingHookRoutine vfnSet_TALKFEATURES;
SettingHookRoutine vfnSet_VLANLIST;
SettingHookRoutine vfnSet_NVVLANLIST;

// The saved session
SettingHookRoutine vfnSet_NVOLDSID;
SettingHookRoutine vfnSet_NVOLDMK;

// What the administrator permits
SettingHookRoutine vfnSet_OPSTAT;
SettingHookRoutine vfnSet_OPSTAT2;
SettingHookRoutine vfnSet_PROCPSWD;
SettingHookRoutine vfnSet_NVPROCPSWD;
SettingHookRoutine vfnSet_VPNCODE;
SettingHookRoutine vfnSet_PUSHCAP;

// The VPN tunnel
SettingHookRoutine vfnSet_NVIKEDHGRP;
SettingHookRoutine vfnSet_NVPFSDHGRP;
SettingHookRoutine vfnSet_NVIKEIDTYPE;
SettingHookRoutine vfnSet_NVVPNENCAPS;
SettingHookRoutine vfnSet_NVVPNMode;
SettingHookRoutine vfnSet_NVIPSECSUBNET;
SettingHookRoutine vfnSet_NVVPNCFGPROF;
SettingHookRoutine vfnSet_NVVPNSVENDOR;

// What they accept, for the VPN's own checks too.
bool vpn_dh_group_valid(uint8_t group);
bool vpn_pfs_group_valid(uint8_t group);  // or 0: no perfect forward secrecy
bool vpn_profile_valid(uint8_t profile);  // or 0: none
