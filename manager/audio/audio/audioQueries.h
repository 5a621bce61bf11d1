// What other tasks may ask and set of the call audio. Any task may call.
#pragma once

#include <cstdint>

bool audioIsOffHook();    // handset, headset or speaker is in use, also for pushed audio
bool audioIsHandsetOn();  // the wired handset is in use
bool audioIsSpeakerOn();
bool audioIsHeadsetOn();        // the wired headset is in use
bool audioIsBTHandsetOn();      // the Bluetooth handset is in use
bool audioIsHeadsetButtonOn();  // the Bluetooth headset is in use
bool audioIsStarted();          // an RTP stream runs
bool audioIsMuteOn();
bool audioIsDTMFOn();            // a dial key that gives a tone is held down; the tone may be over
uint32_t audioTakeEventCount();  // how many packets of sound have come since its last call

// --- Volumes, in steps from 0, which is soft but not silent ---
int audioVolumeMaximum();  // 7 or 15, depending on the model
int audioGetHandsetVolume();
int audioGetHeadsetVolume();
int audioGetSpeakerVolume();
int audioGetRingerVolume();  // 0 also while the ringer is off: alerterGetRingVolume tells the difference

// Takes over a stored volume, but does not change the setting. A step above the maximum is halved: it comes
// from a phone with twice the steps. The volume is heard when the transducer next changes or a stream starts.
void audioSetHandsetVolume(int step);
void audioSetHeadsetVolume(int step);
void audioSetSpeakerVolume(int step);

void audioLoadVolumes();  // takes the volumes from the settings, except the ringer's
// Call it when another user has logged in, but not under the display lock. Sets all volumes to their defaults, also the
// ringer's and in the settings.
void audioResetVolumes();

// --- Automatic gain control. The DSP has none, so a change is not heard; nor is it stored ---
bool audioGetHandsetAGC();
bool audioGetHeadsetAGC();
bool audioGetSpeakerAGC();
void audioSetHandsetAGC(bool on);
void audioSetHeadsetAGC(bool on);
void audioSetSpeakerAGC(bool on);

// Which sound the handset has, by the user's choice, else by this phone's setting, else by the site's.
// 1: the standard one; 2: for a hearing aid; 3: amplified.
int audioGetHandsetEqualize();
