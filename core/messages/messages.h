// Every message that tasks send to one another: its numbers and its fields.
//
// A message is a struct that begins with TaskMsgHeader. Senders and receivers use the struct, and lengths come from
// sizeof. Nothing here leaves the process.
#pragma once

#include <cstddef>
#include <cstdint>

#include "core/text/unicodeChar.h"

struct TaskMsgHeader {
    int32_t nType = 0;
    int32_t nSubType = 0;
    int32_t nTaskID = 0;  // the sending task; 0 from a timer routine
    uint32_t nTick = 0;
    int32_t nArg0 = 0;
    int32_t nArg1 = 0;
};

enum MessageType : int32_t {
    mtSYSINIT = 1,  // nArg0 and nArg1: the semaphore to give once initialised, or 0
    mtSHUTDOWN = 2,
    mtCCMS = 4,
    mtH245 = 5,
    mtCONTROL = 6,
    mtSWHOOK = 7,
    mtAUDIOTONE = 9,
    mtRINGER = 10,
    mtALERT = 11,
    mtBUTTON = 12,
    mtBUTTONREQUEST = 13,
    mtAUDBTN = 14,
    mtLOCALKEYS = 15,
    mtTIMENOTIFY = 16,
    mtMAINTREPORT = 18,
    mtSTORE = 19,
    mtRTPINFO = 20,
    mtGREETING = 21,  // nArg0: the queue to answer to
    mtQOS = 23,
    mtDSCP = 24,
    mtINSTRUMENT = 26,
    mtRASLOGIN = 27,
    mtFOCUS = 29,
    mtTEXTMODE = 31,
    mtAUTODIAL = 32,
    mtDIALSTRING = 33,
    mtDATETIME = 34,
    mtTOPLINE = 36,
    mtVOLUME = 37,
    mtCALLLOGENTRY = 40,
    mtCONTACTS = 41,
    mtRESTORE = 43,
    mtMODULES = 45,
    mtSTATDATA = 46,
    mtPUSHADMISSION = 54,
    mtAUDIOPUSH = 55,
    mtCSACTIVE = 61,
    mtREDIAL = 66,
    mtSWITCHINFO = 67,
    mtSTATUSAPP = 69,
    mtDUPLICATEADDRESS = 75,
    mtSTATIONLOCK = 78,
    mtTOUCH = 79,
    mtCRAFTLOCAL = 81,
    mtCRAFTVPN = 82,
    mtCALLTIMER = 90,
    mtWAVEPLAYER = 97,
    mtAUDIOSESSION = 98,
    mtIDLETIMER = 99,
    mtHEADSETTONE = 100,
    mtRECORDINGTONE = 101,
    mtCHILDPROCESS = 104,
    mtPLAYGREETING = 105,
    mtQUICKPANEL = 107,
    mtZIPTONE = 110,
    mtGREETINGOVER = 111,
    mtREDRAW = 111,
    mtOFFLINEENTRY = 114,
    mtJOURNAL = 115,
    mtSIGNON = 330,
    mtLANGUAGE = 300,  // the display speaks another language: to phone, options, contacts and status screens
};

enum MessageSubType : int32_t {
    stRESTART = 1,            // mtCONTROL: of the phone; mtIDLETIMER: of the idle time, the phone is in use
    stSETTOS = 5,             // mtCONTROL to "tPTunnel"
    stRTPDEST = 6,            // mtH245
    stRTPSRC = 7,             //
    stCODECEN = 11,           //
    stRXCODEC = 13,           //
    stMEDIAENCRYPT = 14,      //
    stMEDIADECRYPT = 15,      //
    stCCMSDATA = 16,          // mtCCMS
    stDTMF = 17,              // mtAUDIOTONE
    stHANDONHK = 19,          // mtSWHOOK to "tAudio"
    stHANDOFFHK = 20,         //
    stSPKRBTN = 22,           //
    stSPEAKERON = 23,         // mtSWHOOK to "tAudio"
    stSPEAKEROFF = 24,        //
    stHEADSETON = 25,         //
    stHEADSETOFF = 26,        //
    stHEADBTN = 27,           //
    stHEADBTNON = 28,         //
    stHEADBTNOFF = 29,        //
    stSETONHOOK = 30,         // mtSWHOOK from "tAudio"
    stSETOFFHOOK = 31,        //
    stPRESS = 32,             // mtBUTTON, mtTOUCH
    stRELEASE = 33,           //
    stSTROKE = 34,            //
    stDIALPADKEY = 45,        // mtBUTTONREQUEST
    stBUTTONKEY = 46,         //
    stRELABELKEY = 47,        //
    stVOLUP = 51,             // mtAUDBTN
    stVOLDOWN = 52,           //
    stMUTE = 53,              //
    stRINGPATTERN = 54,       // mtRINGER
    stRINGSTOP = 55,          // mtRINGER
    stCLICK = 56,             // mtALERT
    stERRORTONE = 57,         //
    stFEEDBACK = 58,          //
    stSTOPRING = 59,          // mtALERT
    stRING = 60,              //
    stLOCKEYSWINFO = 69,      // mtLOCALKEYS
    stCHARCOMMIT = 75,        // mtTIMENOTIFY: a multi-tap character was committed
    stREPORTUNEXPECTED = 78,  // mtMAINTREPORT
    stREPORTSEND = 79,        //
    stREPORTRECEIVE = 80,     //
    stREPORTTEXT = 81,        //
    stREPORTPLAIN = 82,       //
    stREPORTPRINT = 83,       //
    stRTPOFFNOTIFY = 86,      // mtRTPINFO
    stRTPENDED = 87,          // mtRTPINFO
    stCALLSETUP = 88,         // mtQOS
    stCALLTEARDOWN = 89,      //
    stMETRICUPDATE = 101,
    stMETRICRESET = 103,
    stFOCUSREQUEST = 105,     // mtFOCUS
    stFOCUSPRIORITY = 106,    //
    stSETFOCUS = 107,         //
    stFOCUSACK = 109,         //
    stFOCUSUPDATE = 110,      //
    stTMREQUEST = 111,        // mtTEXTMODE
    stTMREPLY = 112,          //
    stTMOUT = 113,            // mtTEXTMODE, and mtTIMENOTIFY: an inactivity time is over
    stTMACK = 114,            //
    stTMEND = 115,            //
    stUSERLOGOFF = 119,       // mtLOCALKEYS
    stCONTACTSREADY = 120,    // mtCONTACTS: those of a new user
    stOLDUSER = 121,          // mtRASLOGIN
    stNEWUSER = 122,          //
    stUNNAMED = 123,          // and mtTOPLINE, its sign: 1 while there is only one call appearance
    stTLORDINARY = 124,       // mtTOPLINE: back to date, time and extension
    stTLCALLINFO = 125,       // text: of a call
    stTLDISPLAY = 126,        // text: the display line of the call server
    stTLLOGOFF = 128,         //
    stTLBROWSERTITLE = 132,   // text
    stTLEXTENSION = 134,      // text
    stTLFEATURE = 135,        // 1, 2: calls are sent elsewhere; 3: they also ring on another phone
    stTLMISSEDCALLS = 136,    // value 1, and the count
    stTLHEADSETVOLUME = 137,  // mtVOLUME: the level
    stTLHANDSETVOLUME = 138,  //
    stTLSPEAKERVOLUME = 139,  //
    stTLAGENT = 141,          // mtTOPLINE, text: the login id of the agent
    stMODULEKEY = 143,        // mtMODULES
    stMODULECOUNT = 144,      // mtMODULES
    stCALLQUALITY = 163,
    stTLPROGRESS = 176,       // text: of a task in the background
    stTLSHORTTEXT = 177,      // text: a few characters
    stTLRESTORE = 178,        // text: of a restore
    stTLPUSH = 188,           // text: pushed
    stKEEPAPPEARANCES = 169,  // mtRASLOGIN to "tUIMgr": the phone has registered again
    stRESTORESTART = 180,     // mtRESTORE
    stRESTOREEND = 181,       //
    stPUSHASK = 182,          // mtPUSHADMISSION: from the push service
    stPUSHASKCONTENT = 183,   // from the loading of what was pushed
    stGRANT = 184,            // the answers
    stDEFER = 185,            //
    stREJECT = 186,           //
    stPUSHDISABLED = 187,     //
    stAP_START = 195,         // mtAUDIOPUSH
    stAP_STOP = 196,          //
    stAP_HANDOVER = 197,      //
    stAP_XTALK = 198,         //
    stAP_XPROCEED = 199,      //
    stAP_XCANCEL = 200,       //
    stBLACKBOXTEXT = 214,     // mtMAINTREPORT
    stSAVESTORE = 223,        // mtSTORE
    stBUTTONINFO = 224,       // mtSWITCHINFO
    stBASICENBLOC = 228,      // mtDIALSTRING
    stSMARTENBLOC = 229,      //
    stSTATUSSHOW = 237,       // mtSTATUSAPP
    stSTATUSREMOVE = 238,     //
    stTLMUTE = 240,           // mtTOPLINE
    stTLQUALITY = 241,        // 1 better, 2 ordinary, 3 worse than a telephone line
    stTLCAPTURE = 242,        // bit 0: the call is recorded, bit 1: the phone is remotely controlled
    stBT_OFF_CRADLE = 244,    // mtSWHOOK to "tAudio"
    stBT_HND_BTN = 245,       //
    stBT_HEAD_BTN = 246,      //
    stWI_HEAD_REQ_ON = 247,   //
    stWI_HEAD_REQ_OFF = 248,  //
    stAlertMsg = 253,         //
    stDISCONNECT = 254,       //
    stSLOCKON = 279,          // mtSTATIONLOCK
    stSLOCKOFF = 280,         //
    stTLREMOTEAPP = 292,      // mtTOPLINE: shows the top line of the remote application
    stReRegister = 303,       // mtCONTROL to "tPTunnel"
    stLOGOFF = 305,           //
    stQUALITYTEST = 306,
    stHEADSETRING = 321,      // mtHEADSETTONE
    stRECORDINGON = 323,      // mtRECORDINGTONE
    stRECORDINGOFF = 324,     //
    stRECORDINGTICK = 325,    //
    stFEATUREMUTE = 337,      // mtAUDBTN
    stVOLSET = 355,           //
    stREAPPLYMUTE = 356,      //
    stOFFERLOGIN = 430,       //
    stLOGINTIME = 431,        // mtTIMENOTIFY to "tPTunnel"
    stSETUPTIME = 432,        //
    stCERTIFICATEVOID = 433,  // mtCONTROL to "tPTunnel"
    stBEEP = 434,             // mtTIMENOTIFY to "tPParse"
    stTIMERON = 309,          // mtCALLTIMER
    stTIMEROFF = 310,         //
    stSTARTUPTEXT = 312,      // mtMAINTREPORT
    stPHONEBUSY = 317,        // mtIDLETIMER: a call is active
    stPHONEIDLE = 318,        //
    stLOGINHANDLED = 401,     // mtRASLOGIN to "tUIMgr": the phone knows the buttons of the new user
    stUSBLOGINOVER = 402,     // mtSTATUSAPP: its notice may go
    stIGNOREALERTING = 352,   // mtQUICKPANEL
    stNEWDAY = 440,           // mtDATETIME
};

// Keys: mtBUTTON and mtTOUCH.
struct KeyMsg {
    TaskMsgHeader header;
    int32_t keyCode = 0;
    int32_t dialString = 0;  // 1: part of a dialled string, without a click
    int32_t extra = 0;
};

// Focus: stFOCUSREQUEST. direction 1: the second application takes the screen; 0: the first gives it up.
struct FocusRequestMsg {
    TaskMsgHeader header;
    int32_t requester = 0;
    int32_t application = 0;
    int32_t direction = 0;
};

struct FocusPriorityMsg {  // stFOCUSPRIORITY; stFOCUSUPDATE has the first two only
    TaskMsgHeader header;
    int32_t application = 0;
    int32_t priority = 0;  // the lower one wins
    int32_t keyMode = 0;   // the rest describes the status screen in front
    int32_t dialOut = 0;
    int32_t takesDialKeys = 0;
    int32_t craftAccess = 1;
};

struct FocusSetMsg {  // stSETFOCUS
    TaskMsgHeader header;
    int32_t application = 0;
    int32_t gained = 0;
    int32_t pending = 0;   // lent: the focus comes back
    int32_t ackQueue = 0;  // where to send stFOCUSACK, or 0
};

struct FocusAckMsg {  // stFOCUSACK
    TaskMsgHeader header;
    int32_t application = 0;
    int32_t result = 0;
};

struct TextModeRequestMsg {  // stTMREQUEST
    TaskMsgHeader header;
    int32_t application = 0;
    int32_t on = 0;
};

struct TextModeReplyMsg {  // stTMREPLY, stTMACK: 0 granted, 1 refused
    TaskMsgHeader header;
    int32_t result = 0;
};

// mtPUSHADMISSION, nArg0: the queue that gets the same message back with the answer as its subtype.
struct PushStateRequest {
    TaskMsgHeader header;
    int32_t seed = 0;
    int32_t pushType = 0;
    int32_t barge = 0;
};

// Status screens: stSTATUSSHOW and stSTATUSREMOVE, which has only the first field.
struct StatusAppMsg {
    TaskMsgHeader header;
    int32_t screen = 0;  // good for one takePostedScreen
    int32_t priority = 0;
    int32_t displaySeconds = 0;  // 0: until removed
};

// The top status line: mtTOPLINE and mtVOLUME.
struct TopLineValueMsg {
    TaskMsgHeader header;
    int32_t value = 0;
    int32_t count = 0;
};

struct TopLineDateMsg {  // mtDATETIME 0
    TaskMsgHeader header;
    UNICODE_CHAR text[16] = {};
};

struct TopLineTextMsg {
    static constexpr size_t TEXT_UNITS = 256;
    TaskMsgHeader header;
    UNICODE_CHAR text[TEXT_UNITS] = {};
    int32_t seconds = 0;  // above 0: the text gives its field back after that time
    int32_t mode = 0;     // of a push: 1 barges in
    int32_t alerts = 0;   // of a push: so many tones
};

// Reports to the maintenance task: mtMAINTREPORT.
struct MaintReportMsg {
    static constexpr size_t TEXT_BYTES = 256;
    TaskMsgHeader header;
    int32_t level = 0;
    int32_t errorCode = 0;
    int32_t argument = 0;
    int32_t queue = 0;
    TaskMsgHeader subject;  // the message that was unexpected, or could not be sent
    char text[TEXT_BYTES] = {};
};

// A child process for "PIDWaiter": mtCHILDPROCESS.
struct ChildProcessMsg {
    TaskMsgHeader header;
    int32_t child = 0;
};

// Fills all six header words; called by the task that sends.
void msgInitHeader(void* message, int type, int subType, int argument0 = 0, int argument1 = 0);

// After a msgQSend that answered -1.
void logMsgQSendFailure(const TaskMsgHeader& failed, int queue);

// After a msgQReceive that answered -1: 1 when it only timed out; else 0, and the task's loop ends. Reported unless the
// task was asked to end.
int logMsgQReceiveFailure(int queue);

// Gives the semaphore that mtSYSINIT carries: the task is ready.
void answerSystemInit(const TaskMsgHeader& systemInit);

// Answers mtGREETING, by which the phone sees that the task is alive.
void answerGreeting(const TaskMsgHeader& greeting, int ownQueue);

// For a message the receiving task has no handler for.
void logUnexpectedMsg(const TaskMsgHeader& received);
