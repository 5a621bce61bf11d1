// The volume of the transducer that carries the call. Only "tAudio" may call. Without a call nothing happens.
#pragma once

void stepCallVolume(int steps);  // louder by so many steps, or softer below 0; the display shows the volume
void setCallVolume(int step);    // ignores a step that is out of range

// Call it as a stream starts: the call server may want each call to begin at the default volume.
void resetCallVolumeIfAsked();
