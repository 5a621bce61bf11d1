// What the rest of the phone may know of the call audio, and set in it. Any task may call, and none of them waits.
#pragma once

#include <cstdint>

bool audioIsOffHook();  // some transducer is in use
bool audioIsHandsetOn();
bool audioIsSpeakerOn();
bool audioIsHeadsetOn();
bool audioIsBTHandsetOn();
bool audioIsHeadsetButtonOn();  // the Bluetooth headset
bool audioIsStarted();          // the RTP stream runs
bool audioIsMuteOn();
bool audioIsDTMFOn();
uint32_t audioTakeEventCount();  // the packets received since it was last asked

// --- Volume steps, from 0 ---
int audioVolumeMaximum();  // 7 or 15
int audioGetHandsetVolume();
int audioGetHeadsetVolume();
int audioGetSpeakerVolume();
int audioGetRingerVolume();

// For a backup, which may be that of a phone with twice the steps. Heard from the next call on.
void audioSetHandsetVolume(int step);
void audioSetHeadsetVolume(int step);
void audioSetSpeakerVolume(int step);

void audioLoadVolumes();   // from the settings; that of the ringer is the alerter's
void audioResetVolumes();  // for another user, there too

// --- Automatic gain control: heard from the next change of the transducer on ---
bool audioGetHandsetAGC();
bool audioGetHeadsetAGC();
bool audioGetSpeakerAGC();
void audioSetHandsetAGC(bool on);
void audioSetHeadsetAGC(bool on);
void audioSetSpeakerAGC(bool on);

int audioGetHandsetEqualize();  // the user's choice, else the local administrator's, else the site's
