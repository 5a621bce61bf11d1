// Parses a tuning file (XML) and merges it into the existing parameters: fields in the file replace the existing ones,
// and new records and profiles are added. However, a single number for a list of volume steps, such as VOL0, is
// appended to the list.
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
// Some elements, such as ACL in a profile, may have audio_hw_ver="V2": they apply only to handsets from V2 on.
// In a profile of <AFE>, the gains of one kind, such as AFEDIGC, replace all previous gains of this kind in the
// profile.
#pragma once

#include "manager/audio/tuning/tuningParams.h"

bool isXml(std::string_view document);
// `handsetHardware` is the version of the handset, such as "V2"; an empty one is treated as "V0". Other XML documents
// change nothing.
void ParseTuningDocument(std::string_view document, const std::string& handsetHardware, CTuningDeviceSet& devices);
