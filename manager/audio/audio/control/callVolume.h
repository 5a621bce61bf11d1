// The volume of the transducer in use, for the current call and later ones. Only for "tAudio". These functions do
// nothing while no transducer or the Bluetooth handset is in use.
#pragma once

void stepCallVolume(int steps);  // a negative number lowers the volume; also shows it on the display
void setCallVolume(int step);    // 0 to audioVolumeMaximum(), also shown on the display; any other step is ignored

// Sets the default volume if the call server requests it for each call. Call when a stream starts, before
// VoicePath::applyTransducer(), which applies the volume.
void resetCallVolumeIfRequested();
