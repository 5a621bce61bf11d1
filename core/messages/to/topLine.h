// Messages to "tTopLine", which shows the status line at the top of the display.
#pragma once

#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

// Text for the line. It replaces the previous text of the same message; an empty text only removes it. The server, the
// browser and pushes share one text (TOP_LINE_DISPLAY, TOP_LINE_BROWSER_TITLE and TOP_LINE_PUSH), and so do the
// extension and the agent.
//
// The middle of the line shows only one text: that of TOP_LINE_RESTORE if there is one, otherwise that of
// TOP_LINE_PROGRESS, then that of the server, the browser or a push, and finally that of the call.
struct TopLineText {
    std::u16string text;
    int seconds = 0;  // removes the text after this time; 0: never
    int alerts = 0;   // only for TOP_LINE_PUSH: the number of tones to play with the text
};
inline constexpr MessageKind<TopLineText> TOP_LINE_CALL_INFO{mtTOPLINE, stTLCALLINFO};  // the call; sent only by tests
inline constexpr MessageKind<TopLineText> TOP_LINE_DISPLAY{mtTOPLINE, stTLDISPLAY};     // mostly from the call server
inline constexpr MessageKind<TopLineText> TOP_LINE_BROWSER_TITLE{mtTOPLINE, stTLBROWSERTITLE};
inline constexpr MessageKind<TopLineText> TOP_LINE_PUSH{mtTOPLINE, stTLPUSH};
inline constexpr MessageKind<TopLineText> TOP_LINE_EXTENSION{mtTOPLINE, stTLEXTENSION};
inline constexpr MessageKind<TopLineText> TOP_LINE_AGENT{mtTOPLINE, stTLAGENT};  // the login id of an agent
// Progress of work in the background. TOP_LINE_RESTORE is for a restore of the user's data.
inline constexpr MessageKind<TopLineText> TOP_LINE_PROGRESS{mtTOPLINE, stTLPROGRESS};
inline constexpr MessageKind<TopLineText> TOP_LINE_RESTORE{mtTOPLINE, stTLRESTORE};
// Replaces the call timer. Sent only by tests.
inline constexpr MessageKind<TopLineText> TOP_LINE_SHORT_TEXT{mtTOPLINE, stTLSHORTTEXT};
// The time, a space and the date: at most 15 characters. `seconds` is ignored.
inline constexpr MessageKind<TopLineText> TOP_LINE_DATE{mtDATETIME};

enum class CallRouting { ordinary, sentElsewhere, alsoOnAnotherPhone };
enum class LineQuality { better, ordinary, worse };  // better: wideband audio. ordinary: also without a call
struct CallCapture {
    bool recorded = false;  // the phone's packets, and so its calls, are being captured
    bool remotelyControlled = false;
};
inline constexpr MessageKind<bool> TOP_LINE_UNNAMED{mtTOPLINE, stUNNAMED};  // true: registered without a user
inline constexpr MessageKind<CallRouting> TOP_LINE_ROUTING{mtTOPLINE, stTLFEATURE};
inline constexpr MessageKind<int> TOP_LINE_MISSED_CALLS{mtTOPLINE, stTLMISSEDCALLS};  // not yet seen by the user
inline constexpr MessageKind<bool> TOP_LINE_MUTE{mtTOPLINE, stTLMUTE};
inline constexpr MessageKind<LineQuality> TOP_LINE_QUALITY{mtTOPLINE, stTLQUALITY};
inline constexpr MessageKind<CallCapture> TOP_LINE_CAPTURE{mtTOPLINE, stTLCAPTURE};

// Shows a volume for some seconds. The lowest one is 1.
inline constexpr MessageKind<int> TOP_LINE_HEADSET_VOLUME{mtVOLUME, stTLHEADSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_HANDSET_VOLUME{mtVOLUME, stTLHANDSETVOLUME};
inline constexpr MessageKind<int> TOP_LINE_SPEAKER_VOLUME{mtVOLUME, stTLSPEAKERVOLUME};

// Removes the text of server, browser or push, the line of TOP_LINE_REMOTE_APP, and the other party's name, which
// reappears when the phone screen is next redrawn.
inline constexpr MessageKind<> TOP_LINE_RESET{mtTOPLINE, stTLORDINARY};
// Replaces all texts with the line of a small-office call server (remoteAppTopLine). TOP_LINE_PUSH, TOP_LINE_RESET and
// TOP_LINE_LOG_OFF end this; a text of TOP_LINE_RESTORE or TOP_LINE_PROGRESS interrupts it.
inline constexpr MessageKind<> TOP_LINE_REMOTE_APP{mtTOPLINE, stTLREMOTEAPP};
// Like TOP_LINE_RESET, but also removes the extension, the timer, the state of the call, the number of missed calls and
// the symbol of CallRouting.
inline constexpr MessageKind<> TOP_LINE_LOG_OFF{mtTOPLINE, stTLLOGOFF};
