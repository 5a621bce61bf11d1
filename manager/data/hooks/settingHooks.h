// A hook is a function that runs when a setting is initialised, read or changed. settings.inc names the hooks of each
// setting.
//
// - An init hook puts the initial value into `value`. False: the setting keeps the value that it has.
// - A get hook puts into `value` what a reader gets. False: the read fails. Only a read as text then gives the stored
//   value.
// - A set hook gets the new value, and stores itself what is to be stored. False: it refuses the value. True: it has
//   stored the value, or ignores it. The hook must check the length of a text. For a list of numbers it gets a whole
//   SettingArray, or a single uint32_t to be added.
#pragma once

#include <string>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class CDataMgr;
using SettingHookRoutine = bool(CDataMgr& store, DATA_TAG tag, SettingValue& value);
using SettingHook = SettingHookRoutine*;

// A name such as vfnSet_PROCPSWD tells the kind of hook and its setting.

// Initial values
SettingHookRoutine identityText;  // the text is in the board's memory; serves as get hook, too
SettingHookRoutine keepValue;     // the setting keeps its value, also at a reset
SettingHookRoutine vfnInit_IPADDV6;
SettingHookRoutine vfnInit_L2QVLAN;
SettingHookRoutine vfnInit_DOT1XID;
SettingHookRoutine vfnInit_NVDOT1XID;
// Puts the MAC address without its colons into `identity`. False: the phone has no proper MAC address.
bool formatMacIdentity(CDataMgr& store, std::string& identity);

// What the user hears and sees
SettingHookRoutine vfnGet_PERSONALRING;
SettingHookRoutine vfnSet_PERSONALRING;
SettingHookRoutine vfnGet_PRINGMENU;
SettingHookRoutine vfnSet_PRINGMENU;
SettingHookRoutine vfnGet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_PHNSCRWIDTH;
SettingHookRoutine vfnSet_SYSAUDIOPATH;

// Lists: setting one adds numbers to it. When it is full, each new number replaces the first number.
SettingHookRoutine vfnSet_DIALFEATURES;
SettingHookRoutine vfnSet_IDLEFEATURES;
SettingHookRoutine vfnSet_RINGBKFEATURES;
SettingHookRoutine vfnSet_TALKFEATURES;
SettingHookRoutine vfnSet_VLANLIST;
SettingHookRoutine vfnSet_NVVLANLIST;

// The saved session with the call server: its id and its key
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

// Whether the VPN's hooks accept this value. The VPN also asks vpn_dh_group_valid() when a gateway wants another group.
bool vpn_dh_group_valid(uint8_t group);
bool vpn_pfs_group_valid(uint8_t group);  // also true for 0: no perfect forward secrecy
bool vpn_profile_valid(uint8_t profile);  // also true for 0: no profile
