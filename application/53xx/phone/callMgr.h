// The call manager as the rest of the phone sees it. Any task may call it: each operation takes "Dsem" itself, and has
// brought screen and lamps up to date when it returns. To dial, to ring or to redraw the screen, send "tPhone" a
// message instead (core/messages/to/phone.h).
//
// The README.md of this folder explains its words.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "platform/octets/octetReader.h"

// The calls as they were after the last change. Each of the first five says whether at least one call appearance is in
// this state. Its size of eight octets lets a std::atomic hold it without a lock.
struct alignas(8) CallSummary {
    bool held = false;
    bool alerting = false;
    bool softHeld = false;       // held while the user sets up a conference or a transfer
    bool active = false;         // in use at this phone, be it only for dialling
    bool connected = false;      // active, and the number is complete; in native mode also while the user dials
    bool nativeMode = false;     // the phone is registered without a user, and has a single call appearance
    bool agentLoggedIn = false;  // an agent of a call centre

    // No call rings, is held or is in use at this phone. A call at another phone does not count.
    bool AllCallsIdle() const { return !held && !alerting && !softHeld && !active; }
};

// A button on the screen where the user changes its label.
struct LabelEdit {
    int index = NO_BUTTON;
    // At the beginning the label that the button shows, at the end the user's new one. An empty one brings the server's
    // label back.
    std::u16string label;
    bool hasUserLabel = false;  // the button has a label of the user's own

    // The server's label and its LabelFlags when the editing began. SaveLabel() refuses if they have changed since.
    std::u16string serverLabel;
    uint8_t flags = 0;
};

class CCallMgr {
public:
    // --- These do not take "Dsem", so they never wait for a change of the calls ---
    static CallSummary calls();
    // The phone is off hook in a call whose number is complete; in native mode also while the user dials. With a
    // small-office server: the phone is off hook and has sound.
    static bool isOffHookInCall();
    static bool IsNativeMode() { return calls().nativeMode; }
    static bool IsStationLocked();  // contacts, call log, menu and browser are closed until it is unlocked
    // True: the next display text continues a text of the remote application. Give it to DcpTemplateTextMsg() in place
    // of DcpE3msg().
    static bool awaitsTemplateText();

    // --- Stimuli of the call server ---
    // An OctetView begins at the second octet of the stimulus, but `packedDigits` at the third.
    static void SwLampMsg(ButtonAddress lamp, LampRate rate, LampKind kind);  // a lamp has changed
    static void NativeCS(ButtonAddress button, int code);        // a call has another state. `code`: a NativeCode
    static void DcpE3msg(OctetView text, bool utf8);             // writes on the display line
    static void DcpDisplayControl(uint8_t code);                 // what the user may dial now: a DiallingMode
    static void DcpE0msg(OctetView timeOfDay);                   // the time of day, by which the phone sets its clock
    static void receiveAgentIdResponse(OctetView packedDigits);  // the agent's id; empty: the server knows none
    // Puts a missed call that did not ring at this phone into the call log, if the setting LOGUNSEEN is 1.
    static void SendMissedCallEntry(OctetView record);
    // Puts a call that came while the user was logged off into the call log, if the setting CALL_LOG_JOURNAL is 1.
    static void SendOfflineMissedCallEntry(OctetView record);
    // These three describe screens of the remote application.
    static void DcpSoftKeyMsg(OctetView command, bool utf8);
    static void DcpTemplateTextMsg(OctetView text, bool utf8);
    static void DcpRemoteAppMsg(OctetView form);

    // --- Labels and types of the buttons ---
    // A registration lists the buttons in their order and ends with END_OF_LIST: buttons behind those in the
    // list lose their label or type. A stimulus changes a single button.
    enum class LabelSource { registration, stimulus };
    static constexpr int END_OF_LIST = -1;  // in place of `index` or `position`
    // `flags` are LabelFlags. `index` counts the buttons of the phone from 0, `position` those of the modules.
    static void SetBtnLabel(int index, uint8_t flags, OctetView text, LabelSource source);
    static void SetFkeuLabel(int position, uint8_t flags, OctetView text, LabelSource source);
    // `code`: a FeatureCode. `index` counts the buttons of the phone and of its modules together, from 0.
    static void SetButtonFeature(int index, int code);
    // The server has kept a label that the user gave to a button, and sends it back. `number` counts the buttons of the
    // phone from 0, or those of the modules if `flags` has LABEL_OF_MODULE. Does nothing without LABEL_BY_USER.
    static void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    static void allowLabelUpload(bool allowed);  // whether the server wants to know the user's labels
    // True once after a start that has found no file with the labels of the modules. The caller then asks the server
    // for all buttons.
    static bool takeModuleLabelRequest();
    // Call it when the signalling channel is down. RestoreUserLabels() then does nothing until the message
    // CHANNEL_ACTIVE comes, at which the phone restores the labels by itself.
    static void forbidLabelRestore();

    // The label of this button, to be edited only if `flags` has LABEL_MAY_BE_CHANGED. None: the phone has no such
    // button, or the button has no use.
    static std::optional<LabelEdit> labelEditOf(int index);
    static bool SaveLabel(const LabelEdit& edit);  // false: not saved, as the server has changed the button meanwhile
    static void RestoreFBacp();                    // removes every label that the user has given, at the server, too
    static void RestoreUserLabels();               // gives the buttons the labels of a restored backup, if there is one
    static void ApplyLabels();                // shows the labels anew. Call it when options of the screen have changed
    static void setSmallOfficeMode(bool on);  // whether the phone is registered to a small-office server

    // --- Registration ---
    // Stores whether the server has native call states. Call it at every registration.
    static void updateServerFeatures();
    static void EnterNativeMode();  // for a phone without a user: from now on only NATIVE_BUTTON counts
    static void LeaveNativeMode();  // for a phone with a user: all buttons but NATIVE_BUTTON count
    // These three treat calls as over, and do not tell the server.
    static void ResetAllCAs();      // all calls. Only those that were dialled or answered get into the call log
    static void endWaitingCalls();  // if the user is in a call: all calls that ring. They count as missed
    static void discardCalls();     // all calls, without entries: the call log is another user's by now
    // Writes user, signs, date and time to the top line again, and tells the call log the date.
    static void RestorePhoneScreen();
    // Treats the agent as logged out, until the lamps of the next server say otherwise. The server is not told.
    static void resetAgent();
    // Clears all lamps, and the labels of the modules that are attached. Call it before a small-office server sends
    // them: it leaves out the lamps that are dark and the labels that are empty.
    static void clearSmallOfficeButtons();

    // --- Buttons ---
    static int FindButtonByFeature(int code);  // the first button with this FeatureCode, or NO_BUTTON
    static void pressButton(int index);        // as if the user had pressed it; NO_BUTTON: does nothing

    // --- Others ---
    // The contacts have looked up the number of the call on this appearance: shows the name that they have found.
    // `contact`: the index of this contact; -1: they do not know the number, and nothing changes on the screen.
    static void SetCAContactName(int index, const std::u16string& name, int contact);
    // How long the call has lasted on the appearance that the user is on. Empty: no call has begun there, or it
    // has lasted less than a second.
    static std::u16string callTimerText();
    static void setGreetings(std::vector<Greeting> greetings);  // recorded by the agent who is logged in
};
