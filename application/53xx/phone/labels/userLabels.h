// The labels that the user has given to buttons. They come from the phone's own screen, from the server, or from a
// backup. The caller holds a CallLock to read, and a CallUpdateLock to change them (callLock.h).
//
// `index` is a button index (buttonIndex.h).
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"

class UserLabels {
public:
    // Returns the label of this button, which may be edited only if `flags` has LABEL_MAY_BE_CHANGED. Returns
    // std::nullopt if the button is not assigned.
    std::optional<LabelEdit> labelEditOf(int index) const;
    // Returns false, and saves nothing, if the server has changed the button in the meantime.
    bool SaveLabel(const LabelEdit& edit);
    // Restores a label that the server has stored for the user. `number` counts the buttons of the phone from 0, or
    // those of the modules if `flags` has LABEL_OF_MODULE. `text` is in UTF-8 if `flags` has LABEL_IN_UTF8, otherwise
    // in the server's 8-bit character set. Does nothing without LABEL_BY_USER.
    void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    void RestoreFBacp();       // removes all labels given by the user, also on the server
    void RestoreUserLabels();  // applies the labels of a restored backup. Does nothing unless `restoreAllowed`

    bool uploadAllowed = false;   // the server wants to receive the user's labels, and is sent each change
    bool restoreAllowed = false;  // the signalling channel is up, and the server has sent the buttons

private:
    // Returns false if the button already has this label. `isRestored`: the label comes from a restored backup.
    bool set(int index, const std::u16string& label, bool isRestored = false);
    void UploadButtonLabel(int number, std::u16string label) const;  // `number` counts from 1; 0 for all buttons

    CallModel& m_model = callModel();
};

UserLabels& userLabels();
