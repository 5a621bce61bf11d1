// What other tasks may ask and set of the call audio. Any task may call, and no call waits.
#pragma once

#include <cstdint>

bool audioIsOffHook();  // handset, headset or speaker is in use
bool audioIsHandsetOn();
bool audioIsSpeakerOn();
bool audioIsHeadsetOn();
bool audioIsBTHandsetOn();      // the Bluetooth handset is in use
bool audioIsHeadsetButtonOn();  // the Bluetooth headset is in use
bool audioIsStarted();          // an RTP stream runs
bool audioIsMuteOn();
bool audioIsDTMFOn();            // the user hears the tone of a dialled digit
uint32_t audioTakeEventCount();  // how many packets have been received since the last call of this function

// --- Volumes, in steps from 0 ---
int audioVolumeMaximum();  // 7 or 15, depending on the model
int audioGetHandsetVolume();
int audioGetHeadsetVolume();
int audioGetSpeakerVolume();
int audioGetRingerVolume();

// For a volume from a backup, which may be that of a phone with twice the steps. It is heard from the next call on.
void audioSetHandsetVolume(int step);
void audioSetHeadsetVolume(int step);
void audioSetSpeakerVolume(int step);

void audioLoadVolumes();   // takes the volumes from the settings, except the ringer's
void audioResetVolumes();  // sets all volumes to their defaults, also in the settings: another user has come

// --- Automatic gain control. A change is heard from the next change of the transducer on ---
bool audioGetHandsetAGC();
bool audioGetHeadsetAGC();
bool audioGetSpeakerAGC();
void audioSetHandsetAGC(bool on);
void audioSetHeadsetAGC(bool on);
void audioSetSpeakerAGC(bool on);

// Which sound the handset has, by the user's choice, else by this phone's setting, else by the site's. 0: none is set.
int audioGetHandsetEqualize();
