// Hooks: functions that run when a setting is initialised, read or changed. settings.inc assigns them to settings.
//
// - An init hook sets `value` to the initial value. If it returns false, the setting keeps its current value.
// - A get hook sets `value` to the result of the read. If it returns false, the read fails, or returns the stored value
//   if the setting is read as text.
// - A set hook gets the new value, and must store it itself. It returns false to reject the value, and true if it has
//   stored or ignored it. It must check the length of a text. For an array, it gets a SettingArray, or a single
//   uint32_t to add.
#pragma once

#include <string>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class CDataMgr;
using SettingHookRoutine = bool(CDataMgr& store, DATA_TAG tag, SettingValue& value);
using SettingHook = SettingHookRoutine*;

// The names consist of the kind of hook and the setting, such as vfnSet_PROCPSWD.

// Initial values
SettingHookRoutine identityText;  // reads the phone's identity from the board's EEPROM; also used as a get hook
SettingHookRoutine keepValue;     // keeps the setting's value even during a reset
SettingHookRoutine vfnInit_IPADDV6;
SettingHookRoutine vfnInit_L2QVLAN;
SettingHookRoutine vfnInit_DOT1XID;
SettingHookRoutine vfnInit_NVDOT1XID;
// Sets `identity` to the MAC address without colons. Returns false if the phone has no valid MAC address.
bool formatMacIdentity(CDataMgr& store, std::string& identity);

// Ringing, display and audio
SettingHookRoutine vfnGet_PERSONALRING;
SettingHookRoutine vfnSet_PERSONALRING;
SettingHookRoutine vfnGet_PRINGMENU;
SettingHookRoutine vfnSet_PRINGMENU;
SettingHookRoutine vfnGet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_SYSAUDIOPATH;

// Lists, to which a change adds numbers. If a list is full, each new number replaces the first one.
SettingHookRoutine vfnSet_DIALFEATURES;
SettingHookRoutine vfnSet_IDLEFEATURES;
SettingHookRoutine vfnSet_RINGBKFEATURES;
SettingHookRoutine vfnSet_TALKFEATURES;
SettingHookRoutine vfnSet_VLANLIST;
SettingHookRoutine vfnSet_NVVLANLIST;

// The saved session with the call server: its id and its key
SettingHookRoutine vfnSet_NVOLDSID;
SettingHookRoutine vfnSet_NVOLDMK;

// Permissions set by the administrator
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

// Return whether the VPN's hooks accept this value. The VPN also calls vpn_dh_group_valid() if a gateway requests
// another group.
bool vpn_dh_group_valid(uint8_t group);
bool vpn_pfs_group_valid(uint8_t group);  // also true for 0: no perfect forward secrecy
bool vpn_profile_valid(uint8_t profile);  // also true for 0: no profile
