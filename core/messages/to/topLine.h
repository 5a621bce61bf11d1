// Messages to "tTopLine", which keeps the top status line.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

struct TopLineText {
    std::u16string text;
    int seconds = 0;  // above 0: the text gives its field back after that time
    int alerts = 0;   // of a push: so many tones
};
inline constexpr MessageKind<TopLineText> TOP_LINE_CALL_INFO{mtTOPLINE, stTLCALLINFO};
inline constexpr MessageKind<TopLineText> TOP_LINE_DISPLAY{mtTOPLINE, stTLDISPLAY};  // of the call server
inline constexpr MessageKind<TopLineText> TOP_LINE_BROWSER_TITLE{mtTOPLINE, stTLBROWSERTITLE};
inline constexpr MessageKind<TopLineText> TOP_LINE_PUSH{mtTOPLINE, stTLPUSH};
inline constexpr MessageKind<TopLineText> TOP_LINE_EXTENSION{mtTOPLINE, stTLEXTENSION};
inline constexpr MessageKind<TopLineText> TOP_LINE_AGENT{mtTOPLINE, stTLAGENT};        // his login id
inline constexpr MessageKind<TopLineText> TOP_LINE_PROGRESS{mtTOPLINE, stTLPROGRESS};  // of work in the background
inline constexpr MessageKind<TopLineText> TOP_LINE_RESTORE{mtTOPLINE, stTLRESTORE};
inline constexpr MessageKind<TopLineText> TOP_LINE_SHORT_TEXT{mtTOPLINE, stTLSHORTTEXT};
inline constexpr MessageKind<TopLineText> TOP_LINE_DATE{mtDATETIME};

enum class CallRouting { ordinary, sentElsewhere, alsoOnAnotherPhone };
enum class LineQuality { better, ordinary, worse };  // than that of a telephone line
struct CallCapture {
    bool recorded = false;
    bool remotelyControlled = false;
};
inline constexpr MessageKind<bool> TOP_LINE_UNNAMED{mtTOPLINE, stUNNAMED};  // there is only one call appearance
inline constexpr MessageKind<CallRouting> TOP_LINE_ROUTING{mtTOPLINE, stTLFEATURE};
inline constexpr MessageKind<int> TOP_LINE_MISSED_CALLS{mtTOPLINE, stTLMISSEDCALLS};
inline constexpr MessageKind<bool> TOP_LINE_MUTE{mtTOPLINE, stTLMUTE};
inline constexpr MessageKind<LineQuality> TOP_LINE_QUALITY{mtTOPLINE, stTLQUALITY};
inline constexpr MessageKind<CallCapture> TOP_LINE_CAPTURE{mtTOPLINE, stTLCAPTURE};

// The level, shown for a moment.
inline constexpr MessageKind<int> TOP_LINE_HEADSET_VOLUME{mtVOLUME, stTLHEADSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_HANDSET_VOLUME{mtVOLUME, stTLHANDSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_SPEAKER_VOLUME{mtVOLUME, stTLSPEAKERVOLUME};

inline constexpr MessageKind<> TOP_LINE_ORDINARY{mtTOPLINE, stTLORDINARY};     // back to date, time and extension
inline constexpr MessageKind<> TOP_LINE_REMOTE_APP{mtTOPLINE, stTLREMOTEAPP};  // shows that application's line
inline constexpr MessageKind<> TOP_LINE_LOG_OFF{mtTOPLINE, stTLLOGOFF};
