// The screens of the application that the Menu key opens.
#pragma once

enum class OptionScreenId {
    none,          // no screen is open
    mainList,      // what the Menu key shows first
    settingsMenu,  // "Options & Settings", which leads to most other screens
    callSettings,
    headsetSignaling,  // the signals that the phone sends to a wireless headset
    applicationSettings,
    relabel,         // the user changes the labels of buttons
    restoreLabels,   // gives all buttons their default labels
    screenAndSound,  // also leads to brightness, contrast, ring tones and languages
    brightness,
    contrast,
    ringing,  // the ring tone
    languages,
    advancedMenu,
    backupRestore,
    gainControl,   // automatic gain control; has no audible effect, since the DSP does not support it
    equalization,  // of the handset
    logOff,
    about,  // the name of the product and its release
    networkInformation,
    vpnSettings,
    greetings,  // the recorded greetings of a call-centre agent
};
