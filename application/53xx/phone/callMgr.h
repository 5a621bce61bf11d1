// The call manager as the rest of the phone sees it: a thin front, for any task. Each operation takes "Dsem" itself
// and has brought screen and lamps up to date when it returns. What can be told by message is in
// core/messages/to/phone.h.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "platform/octets/octetReader.h"

// How the calls stood after the last change.
struct CallSummary {
    bool held = false;  // some appearance is
    bool alerting = false;
    bool softHeld = false;
    bool active = false;
    bool connected = false;  // active, and no longer dialling
    bool inUseElsewhere = false;
    bool nativeMode = false;
    bool agentLoggedIn = false;

    bool AllCallsIdle() const { return !held && !alerting && !softHeld && !active; }
};

// A button for the screen on which the user changes its label.
struct LabelEdit {
    int index = NO_BUTTON;
    std::u16string label;  // the one shown, then the new one; empty: back to the server's
    bool hasUserLabel = false;
    std::u16string administered;  // these two as they were when the editing began
    uint8_t flags = 0;
};

class CCallMgr {
public:
    // --- Without the lock: these never wait ---
    static CallSummary calls();
    static bool IsCallActive();   // off hook, in a connected call
    static bool NoCallPresent();  // on any appearance, here or elsewhere
    static bool IsNativeMode() { return calls().nativeMode; }
    static bool IsStationLocked();
    static bool awaitsTemplateText();  // the next display text continues a screen of the remote application

    // --- Stimuli of the call server. Contents are handed over from their second octet to the end of the message. ---
    static void SwLampMsg(ButtonAddress lamp, LampRate rate, LampKind kind);  // also of modules, and of group 3
    static void NativeCS(ButtonAddress button, int code);
    static void DcpE3msg(OctetView text, bool utf8);
    static void DcpDisplayControl(uint8_t code);
    static void DcpE0msg(OctetView timeOfDay);
    static void receiveAgentIdResponse(OctetView packedDigits);  // none: there is no agent
    static void SendMissedCallEntry(OctetView record);           // from its kind on
    static void SendOfflineMissedCallEntry(OctetView record);    // from its type on
    static void DcpSoftKeyMsg(OctetView command, bool utf8);     // these three for the remote application
    static void DcpTemplateTextMsg(OctetView text, bool utf8);
    static void DcpRemoteAppMsg(OctetView form);

    // --- Labels and types. Phone buttons count from 0, and so do those of the modules. ---
    enum class LabelSource { registration, stimulus };
    static constexpr int END_OF_LIST = -1;  // as the index, after the last one of a registration
    static void SetBtnLabel(int index, uint8_t flags, OctetView text, LabelSource source);
    static void SetFkeuLabel(int position, uint8_t flags, OctetView text, LabelSource source);
    static void SetButtonFeature(int index, int code);  // here the modules go on from 24
    static void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    static void allowLabelUpload(bool allowed);
    static bool takeModuleLabelsWanted();  // once after their file was missing: the server must send them all
    static void forbidLabelRestore();      // the channel is down; CHANNEL_ACTIVE allows it again

    static std::optional<LabelEdit> labelEditOf(int index);
    static bool SaveLabel(const LabelEdit& edit);  // false: the server has changed the button meanwhile
    static void RestoreFBacp();                    // removes every label of the user
    static void RestoreUserLabels();               // from the files that a restore has left
    static void ApplyLabels();                     // after the options of the screen have changed
    static void setSmallOfficeMode(bool on);

    // --- Registration ---
    static void takeServerFeatures();  // at every registration: it may have led to another server
    static void EnterNativeMode();
    static void LeaveNativeMode();
    static void ResetAllCAs();      // every call is over: those that had begun go into the log
    static void endWaitingCalls();  // those that ring while the user is in another
    static void forgetCalls();      // the log is another user's by now
    static void RestorePhoneScreen();
    static void forgetAgent();              // the next server says by its lamps whether he is still logged in
    static void clearSmallOfficeButtons();  // that server sends only the lamps that are lit and the labels in use

    // --- Buttons ---
    static int FindButtonByFeature(int code);
    static void pressButton(int index);

    // --- Others ---
    static void SetCAContactName(int index, const std::u16string& name, int contact);  // -1: there is no such contact
    static std::u16string callTimerText();  // of the call in use; empty without one
    static void setGreetings(std::vector<Greeting> greetings);
};
