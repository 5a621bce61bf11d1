// Takes what the server says about the buttons, in the list of a registration or one at a time, and clears away the
// buttons of the last user when another logs in. Under "Dsem".
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "core/timers/messageTimer.h"

class ServerLabels {
public:
    using Source = CCallMgr::LabelSource;

    void SetBtnLabel(int index, uint8_t flags, OctetView text, Source source);
    void SetFkeuLabel(int position, uint8_t flags, OctetView text, Source source);
    void SetButtonFeature(int index, int code);

    // The UI manager waits for the report, and registration for the UI manager.
    void takeNewUser();
    void reportNewUser();  // unless that is done
    void logOff();

private:
    // The phone's buttons, or those of its modules.
    struct Range {
        int first;
        int end;
    };
    void take(Range range, int place, uint8_t flags, OctetView text, Source source);
    void setLabel(CCaFb& button, uint8_t flags, const std::u16string& label, Source source);
    void endBatch(Range range);
    int endOfModuleButtons() const;

    enum class Download { none, begun, complete };  // since the last log-off

    CallModel& m_model = callModel();
    Download m_download = Download::none;
    int m_lastListed = NO_BUTTON;  // in the list at hand
    int m_lastTyped = NO_BUTTON;
    bool m_featureLabelChanged = false;
    bool m_newUserWaits = false;
    MessageTimer m_patience;
    ButtonSetUps m_withdrawn;  // as they were before the server took them away
};

ServerLabels& serverLabels();
