// The volume of the transducer in use, for this call and later ones. Only "tAudio" may call. Nothing happens while
// none is in use, or it is the Bluetooth handset.
#pragma once

void stepCallVolume(int steps);  // louder by so many steps, or softer below 0; the display shows the volume
void setCallVolume(int step);    // 0 to audioVolumeMaximum(), also shown on the display; ignores any other step

// Sets the default volume if the call server wants each call to begin with it. Call it as a stream starts, before
// VoicePath::attach(), which applies the volume.
void resetCallVolumeIfAsked();
