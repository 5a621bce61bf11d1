// Reads a tuning file. It changes the fields that it names and adds the records and profiles that are new.
//
//     <tuningParameters><AudioTuningParameters_kestrel>
//       <Device name="wired_handset">                      or "wired_headset", "handsfree"
//         <WBHF>
//           <tones>...</tones>                             the members of CTones
//           <EEQ inst="2" BW="WB">...</EEQ>                a block with its fields (blockFields.def)
//           <Profile name="standard">blocks, and in <ring_path> those of the ringer</Profile>
//         </WBHF>
//         <AFE>...</AFE> <ioConfig>...</ioConfig>          the analogue front end, the handset's amplifier
//
// An element with audio_hw_ver="V2" is for handsets of that version and later ones.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

bool holdsAnyElement(std::string_view document);
void ParseTuningDocument(std::string_view document, const std::string& handsetHardware, CTuningDeviceSet& devices);
