// The setting UPGRADESTAT, for network managers (SNMP): the scripts received at the last start with a file server, or
// since.
#pragma once

enum UpgradeStatus {
    UPGRADE_DONE = 0,         // all scripts that the phone needs
    UPGRADE_NO_SETTINGS = 1,  // the upgrade script, but not all of the settings scripts
    UPGRADE_NO_SCRIPT = 2,    // no scripts
};
