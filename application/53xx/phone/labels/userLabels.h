// The labels that the user has given to buttons. They come from the phone's own screen, from the server, or from a
// backup. The caller holds a CallLock, and for a change a CallUpdateLock (callLock.h).
//
// The phone's own buttons have the indices 0 to 23. Those of its modules follow.
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"

class UserLabels {
public:
    // The label of this button, to be edited only if `flags` has LABEL_MAY_BE_CHANGED. None: the button has no use.
    std::optional<LabelEdit> labelEditOf(int index) const;
    bool SaveLabel(const LabelEdit& edit);  // false: not saved, as the server has changed the button meanwhile
    // Takes a label that the server has kept for the user. `number` counts the buttons of the phone from 0, or those of
    // the modules if `flags` has LABEL_OF_MODULE. `text` is in UTF-8 if `flags` has LABEL_IN_UTF8, otherwise in the
    // server's own characters. Does nothing without LABEL_BY_USER.
    void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    void RestoreFBacp();       // removes every label that the user has given, at the server, too
    void RestoreUserLabels();  // takes the labels of a restored backup. Does nothing before `restoreAllowed`

    bool uploadAllowed = false;   // the server wants to know the user's labels, and is sent each change
    bool restoreAllowed = false;  // the signalling channel works: the server has named the buttons

private:
    // False: the button has this label already. `isRestored`: the label comes from a restored backup.
    bool set(int index, const std::u16string& label, bool isRestored = false);
    void UploadButtonLabel(int number, std::u16string label) const;  // `number` counts from 1; 0: all buttons

    CallModel& m_model = callModel();
};

UserLabels& userLabels();
