// The labels that the user has given to buttons: on the phone, through the server, or in a backup. Under "Dsem".
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"

class UserLabels {
public:
    std::optional<LabelEdit> labelEditOf(int index) const;
    bool SaveLabel(const LabelEdit& edit);
    void ProgAltBtnLabel(int number, uint8_t flags, OctetView text);
    void RestoreFBacp();
    void RestoreUserLabels();

    bool uploadAllowed = false;   // the server wants to know them
    bool restoreAllowed = false;  // it has said what the buttons are

private:
    bool set(int index, const std::u16string& label, bool isRestored = false);  // false: it was that already
    void UploadButtonLabel(int number, std::u16string label) const;

    CallModel& m_model = callModel();
};

UserLabels& userLabels();
