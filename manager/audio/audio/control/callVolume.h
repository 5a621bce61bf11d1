// The volume of the transducer that carries the call. For "tAudio" alone.
#pragma once

void stepCallVolume(int steps);  // shows it, also at the end of its range
void setCallVolume(int step);    // one out of range is ignored
void resetCallVolumeIfAsked();   // as a stream starts: the call server may want each call to begin at the nominal one
