// The screens behind the Menu key. screenTable.cpp says what each of them is.
#pragma once

enum class OptionScreenId {
    none,
    mainList,
    settingsMenu,
    callSettings,
    headsetSignaling,
    applicationSettings,
    relabel,
    restoreLabels,
    screenAndSound,
    brightness,
    contrast,
    ringing,
    languages,
    advancedMenu,
    backupRestore,
    gainControl,
    equalization,
    logOff,
    about,
    networkInformation,
    vpnSettings,
    greetings,
};
