// The state of the call audio, its volumes and settings, for other tasks. Thread-safe.
#pragma once

#include <cstdint>

bool audioIsOffHook();    // handset, headset or speaker is in use, also for pushed audio
bool audioIsHandsetOn();  // the wired handset is in use
bool audioIsSpeakerOn();
bool audioIsHeadsetOn();        // the wired headset is in use
bool audioIsBTHandsetOn();      // the Bluetooth handset is in use
bool audioIsHeadsetButtonOn();  // the Bluetooth headset is in use
bool audioIsStarted();          // there is an RTP stream
bool audioIsMuteOn();
bool audioIsDTMFOn();            // a dial key with a tone is held down; the tone may have ended
uint32_t audioTakeEventCount();  // the number of RTP packets received since the last call

// --- Volumes, in steps from 0, which is quiet but audible ---
int audioVolumeMaximum();  // 7 or 15, depending on the model
int audioGetHandsetVolume();
int audioGetHeadsetVolume();
int audioGetSpeakerVolume();
int audioGetRingerVolume();  // also 0 while the ringer is off; see alerterGetRingVolume

// Set the volume, but not the stored setting. A step above the maximum is halved, since it is from a phone with twice
// as many steps. The volume takes effect when the transducer changes or a stream starts.
void audioSetHandsetVolume(int step);
void audioSetHeadsetVolume(int step);
void audioSetSpeakerVolume(int step);

void audioLoadVolumes();  // loads all volumes except the ringer's from the settings
// Resets all volumes, including the ringer's, and their settings to the defaults. Call when another user has logged in,
// but not under the display lock.
void audioResetVolumes();

// --- Automatic gain control. The DSP has none, so this is not audible. Nor is it stored in the settings ---
bool audioGetHandsetAGC();
bool audioGetHeadsetAGC();
bool audioGetSpeakerAGC();
void audioSetHandsetAGC(bool on);
void audioSetHeadsetAGC(bool on);
void audioSetSpeakerAGC(bool on);

// Returns the handset's equalisation: the user's choice, or else this phone's setting, or else the administrator's.
// 1: standard; 2: for a hearing aid; 3: amplified.
int audioGetHandsetEqualize();
