// The setting UPGRADESTAT, for network managers (SNMP): the scripts got at the last start with a file server, or since.
#pragma once

enum UpgradeStatus {
    UPGRADE_DONE = 0,         // all that the phone needs
    UPGRADE_NO_SETTINGS = 1,  // the upgrade script, but not all the settings scripts that the phone needs
    UPGRADE_NO_SCRIPT = 2,    // none
};
