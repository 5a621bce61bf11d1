// The interface of the call manager for the rest of the phone. Thread-safe (but not under the display lock): each
// function locks "Dsem", and has updated the screen and the lamps when it returns. To dial, to ring or to redraw the
// screen, send a message to "tPhone" instead (core/messages/to/phone.h).
//
// The README.md of this folder explains its terms.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "application/53xx/phone/agent/greeting.h"
#include "application/53xx/phone/buttons/buttonIndex.h"
#include "application/53xx/phone/buttons/buttonLamps.h"
#include "platform/octets/octetReader.h"

// A snapshot of all calls. Each of the first five members says whether at least one call appearance is in this state.
// With a size of 8 bytes, std::atomic<CallSummary> is lock-free.
struct alignas(8) CallSummary {
    bool held = false;
    bool alerting = false;
    bool softHeld = false;       // held while the user sets up a conference or a transfer
    bool active = false;         // in use at this phone, even if the user is still dialling
    bool connected = false;      // active, and the number is complete; in native mode also while the user dials
    bool nativeMode = false;     // the phone is registered without a user, and has a single call appearance
    bool agentLoggedIn = false;  // an agent of a call centre

    // Returns true if no call rings, is held or is in use at this phone. Calls at other phones are ignored.
    bool AllCallsIdle() const { return !held && !alerting && !softHeld && !active; }
};

// The label of a button that the user is editing.
struct LabelEdit {
    int index = NO_BUTTON;
    // Initially the label that the button shows, finally the user's new one. An empty one restores the server's label.
    std::u16string label;
    bool hasUserLabel = false;  // the user has already replaced the server's label

    // The server's label and its LabelFlags when editing began. SaveLabel() fails if they have changed since.
    std::u16string serverLabel;
    uint8_t flags = 0;
};

class CCallMgr {
public:
    // --- These do not lock "Dsem" ---
    static CallSummary calls();
    // Returns whether the phone is off hook in a call whose number is complete; in native mode also while the user
    // dials. With a small-office server: whether the phone is off hook and audio is running.
    static bool isOffHookInCall();
    static bool IsNativeMode() { return calls().nativeMode; }
    static bool IsStationLocked();  // if so, contacts, call log, menu and browser are not available
    // Returns true if the next display text continues a text of the remote application. It then belongs to
    // DcpTemplateTextMsg(), not to DcpE3msg().
    static bool awaitsTemplateText();

    // --- Stimuli of the call server ---
    // An OctetView starts at the second octet of the stimulus, but `packedDigits` at the third.
    static void SwLampMsg(ButtonAddress lamp, LampRate rate, LampKind kind);  // a lamp has changed
    static void NativeCS(ButtonAddress button, int code);  // the state of a call has changed. `code`: a NativeCode
    static void DcpE3msg(OctetView text, bool utf8);       // writes on the display line
    static void DcpDisplayControl(uint8_t code);           // what the user may dial now: a DiallingMode
    static void DcpE0msg(OctetView timeOfDay);             // sets the phone's clock
    static void receiveAgentIdResponse(OctetView packedDigits);  // the agent's id; empty if the server has none
    // Logs a missed call that did not ring at this phone, if the setting LOGUNSEEN is 1.
    static void SendMissedCallEntry(OctetView record);
    // Logs a call that arrived while the user was logged off, if the setting CALL_LOG_JOURNAL is 1.
    static void SendOfflineMissedCallEntry(OctetView record);
    // These three describe screens of the remote application.
    static void DcpSoftKeyMsg(OctetView command, bool utf8);
    static void DcpTemplateTextMsg(OctetView text, bool utf8);
    static void DcpRemoteAppMsg(OctetView form);

    // --- Labels and types of the buttons ---
    // A registration lists the buttons in order, followed by END_OF_LIST. Buttons that are not in the list lose their
    // label or type. A stimulus changes a single button.
    enum class LabelSource { registration, stimulus };
    static constexpr int END_OF_LIST = -1;  // instead of `index` or `position`
    // `flags` are LabelFlags. `index` counts the buttons of the phone from 0, `position` those of the modules.
    static void SetBtnLabel(int index, uint8_t flags, OctetView text, LabelSource source);
    static void SetFkeuLabel(int position, uint8_t flags, OctetView text, LabelSource source);
    // `code` is a FeatureCode. `index` counts the buttons of the phone and of its modules together, from 0.
    static void SetButtonFeature(int index, int code);
    // Restores a label that the user gave to a button and that the server has stored. `number` counts the buttons of
    // the phone from 0, or those of the modules if `flags` has LABEL_OF_MODULE. Does nothing without LABEL_BY_USER.
    static void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    static void allowLabelUpload(bool allowed);  // whether the server wants to receive the user's labels
    // Returns true once after a startup without a file of module labels. The caller must then request all buttons from
    // the server.
    static bool takeModuleLabelRequest();
    // Call when the signalling channel is down. RestoreUserLabels() then does nothing until CHANNEL_ACTIVE arrives,
    // which restores the labels automatically.
    static void forbidLabelRestore();

    // Returns the label of this button, which may be edited only if `flags` has LABEL_MAY_BE_CHANGED. Returns
    // std::nullopt if the phone has no such button or the button is not assigned.
    static std::optional<LabelEdit> labelEditOf(int index);
    // Returns false, and saves nothing, if the server has changed the button in the meantime.
    static bool SaveLabel(const LabelEdit& edit);
    static void RestoreFBacp();               // removes all labels given by the user, also on the server
    static void RestoreUserLabels();          // applies the labels of a restored backup, if there is one
    static void ApplyLabels();                // updates the labels. Call when options of the screen have changed
    static void setSmallOfficeMode(bool on);  // whether the phone is registered to a small-office server

    // --- Registration ---
    // Stores whether the server has native call states. Call at every registration.
    static void updateServerFeatures();
    static void EnterNativeMode();  // for a phone without a user: from now on only NATIVE_BUTTON is used
    static void LeaveNativeMode();  // for a phone with a user: all buttons but NATIVE_BUTTON are used
    // These three end calls locally, without notifying the server.
    static void ResetAllCAs();      // all calls. Only those that were dialled or answered are logged
    static void endWaitingCalls();  // all ringing calls, if the user is in a call. They are logged as missed
    static void discardCalls();     // all calls, without logging them: the call log already belongs to another user
    // Restores user, symbols, date and time in the top line, and sends the date to the call log.
    static void RestorePhoneScreen();
    // Treats the agent as logged out until the lamps of the next server say otherwise. Does not notify the server.
    static void resetAgent();
    // Clears all lamps, and the labels of the attached modules. Call before a small-office server sends them, since it
    // omits lamps that are off and labels that are empty.
    static void clearSmallOfficeButtons();

    // --- Buttons ---
    static int FindButtonByFeature(int code);  // returns the first button with this FeatureCode, or NO_BUTTON
    static void pressButton(int index);        // as if the user had pressed it. Does nothing for NO_BUTTON

    // --- Others ---
    // Shows the contact's name for the call on this appearance. `contact` is the index of the contact, or -1 if no
    // contact has the caller's number, which changes nothing on the screen.
    static void SetCAContactName(int index, const std::u16string& name, int contact);
    // Returns the duration of the call on the current appearance. Empty without a call, and in its first second.
    static std::u16string callTimerText();
    static void setGreetings(std::vector<Greeting> greetings);  // recorded by the agent who is logged in
};
