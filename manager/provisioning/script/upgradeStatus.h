// The values of the setting UPGRADESTAT, which network managers read by SNMP.
#pragma once

enum UpgradeStatus {
    UPGRADE_DONE = 0,         // the phone has all scripts
    UPGRADE_NO_SETTINGS = 1,  // the phone has the upgrade script, but not all the settings scripts that it needs
    UPGRADE_NO_SCRIPT = 2,    // the phone could not get the upgrade script
};
