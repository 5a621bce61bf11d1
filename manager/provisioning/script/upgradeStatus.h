// The values of the setting UPGRADESTAT: how far the phone has got with its scripts.
#pragma once

enum UpgradeStatus { UPGRADE_DONE = 0, UPGRADE_NO_SETTINGS = 1, UPGRADE_NO_SCRIPT = 2 };
