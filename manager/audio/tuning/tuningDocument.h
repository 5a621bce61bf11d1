// Reads a tuning file into a tuning. The file changes the fields that it names, and adds new records and profiles. But
// a single number for a list of steps, such as VOL0, is added to the list.
//
//     <tuningParameters><AudioTuningParameters_kestrel>
//       <Device name="wired_handset">                      or "wired_headset", "handsfree"
//         <WBHF>                                         the blocks of the DSP's hands-free unit
//           <tones>...</tones>                             the members of CTones
//           <EEQ inst="2" BW="WB">...</EEQ>                a block with its fields (blockFields.def)
//           <Profile name="standard">blocks, and in <ring_path> those of the ringer</Profile>
//         </WBHF>
//         <AFE>...</AFE> <ioConfig>...</ioConfig>          the analogue front end, the handset's amplifier
//
// An EEQ, EQU, FIR or HPF without BW="WB" is only for narrowband, except in <ring_path>.
// Some elements, such as ACL in a profile, may have audio_hw_ver="V2": then they count only for handsets from V2 on.
// In a profile of <AFE>, the gains of one kind, such as AFEDIGC, replace all that the profile had of this kind.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

bool holdsAnyElement(std::string_view document);  // false: it is no XML
// `handsetHardware`: the handset's version, such as "V2"; empty counts as "V0". Other kinds of document change nothing.
void ParseTuningDocument(std::string_view document, const std::string& handsetHardware, CTuningDeviceSet& devices);
