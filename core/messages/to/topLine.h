// Messages to "tTopLine", which shows the status line at the top of the display.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// A text for the line. It replaces the last text of its kind; an empty text only removes the last text. Server, browser
// and push count as one kind, and so do extension and agent.
//
// The middle of the line has room for one text: that of a restore, or else of other progress, or else of server,
// browser or push, or else of the call.
struct TopLineText {
    std::u16string text;
    int seconds = 0;  // the text goes after this time; 0: it stays
    int alerts = 0;   // only for TOP_LINE_PUSH: how many tones sound with the text
};
inline constexpr MessageKind<TopLineText> TOP_LINE_CALL_INFO{mtTOPLINE, stTLCALLINFO};  // the call; only tests send it
inline constexpr MessageKind<TopLineText> TOP_LINE_DISPLAY{mtTOPLINE, stTLDISPLAY};     // mostly from the call server
inline constexpr MessageKind<TopLineText> TOP_LINE_BROWSER_TITLE{mtTOPLINE, stTLBROWSERTITLE};
inline constexpr MessageKind<TopLineText> TOP_LINE_PUSH{mtTOPLINE, stTLPUSH};
inline constexpr MessageKind<TopLineText> TOP_LINE_EXTENSION{mtTOPLINE, stTLEXTENSION};
inline constexpr MessageKind<TopLineText> TOP_LINE_AGENT{mtTOPLINE, stTLAGENT};  // the login id of an agent
// These tell how work in the background goes on. TOP_LINE_RESTORE is for a restore of the user's data.
inline constexpr MessageKind<TopLineText> TOP_LINE_PROGRESS{mtTOPLINE, stTLPROGRESS};
inline constexpr MessageKind<TopLineText> TOP_LINE_RESTORE{mtTOPLINE, stTLRESTORE};
// Stands in place of the call's timer. Only tests send it.
inline constexpr MessageKind<TopLineText> TOP_LINE_SHORT_TEXT{mtTOPLINE, stTLSHORTTEXT};
// The time, a blank and the date: at most 15 characters. `seconds` has no effect.
inline constexpr MessageKind<TopLineText> TOP_LINE_DATE{mtDATETIME};

enum class CallRouting { ordinary, sentElsewhere, alsoOnAnotherPhone };
enum class LineQuality { better, ordinary, worse };  // better: wideband speech. ordinary: also without a call
struct CallCapture {
    bool recorded = false;            // the phone's packets, and so its calls, are being captured
    bool remotelyControlled = false;  // somebody controls the phone from afar
};
inline constexpr MessageKind<bool> TOP_LINE_UNNAMED{mtTOPLINE, stUNNAMED};  // true: registered without a user
inline constexpr MessageKind<CallRouting> TOP_LINE_ROUTING{mtTOPLINE, stTLFEATURE};
inline constexpr MessageKind<int> TOP_LINE_MISSED_CALLS{mtTOPLINE, stTLMISSEDCALLS};  // those not seen yet
inline constexpr MessageKind<bool> TOP_LINE_MUTE{mtTOPLINE, stTLMUTE};
inline constexpr MessageKind<LineQuality> TOP_LINE_QUALITY{mtTOPLINE, stTLQUALITY};
inline constexpr MessageKind<CallCapture> TOP_LINE_CAPTURE{mtTOPLINE, stTLCAPTURE};

// Shows a volume for some seconds. The lowest one is 1.
inline constexpr MessageKind<int> TOP_LINE_HEADSET_VOLUME{mtVOLUME, stTLHEADSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_HANDSET_VOLUME{mtVOLUME, stTLHANDSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_SPEAKER_VOLUME{mtVOLUME, stTLSPEAKERVOLUME};

// Removes the text of server, browser or push, the line of TOP_LINE_REMOTE_APP, and the name of the call's other party.
// That name comes back when the phone screen is next redrawn.
inline constexpr MessageKind<> TOP_LINE_ORDINARY{mtTOPLINE, stTLORDINARY};
// Shows the line of a small-office server (remoteAppTopLine) in place of all texts. TOP_LINE_PUSH, TOP_LINE_ORDINARY
// and TOP_LINE_LOG_OFF end this; a text of TOP_LINE_RESTORE or TOP_LINE_PROGRESS interrupts it.
inline constexpr MessageKind<> TOP_LINE_REMOTE_APP{mtTOPLINE, stTLREMOTEAPP};
// Does what TOP_LINE_ORDINARY does, and also removes the extension, the timer, the state of the call, the number of
// missed calls and the sign of CallRouting.
inline constexpr MessageKind<> TOP_LINE_LOG_OFF{mtTOPLINE, stTLLOGOFF};
