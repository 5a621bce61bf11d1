// The volume of the transducer in use. Only "tAudio" may call. Nothing happens while no transducer or the
// Bluetooth handset is in use.
#pragma once

void stepCallVolume(int steps);  // louder by so many steps, or softer below 0; the display shows the volume
void setCallVolume(int step);    // 0 to audioVolumeMaximum(); ignores any other step

// Call it as a stream starts: the call server may want each call to begin at the default volume.
void resetCallVolumeIfAsked();
