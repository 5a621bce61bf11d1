// Takes the labels and types that the server gives to the buttons: all of them in the list of a registration, or a
// single one. The caller holds a CallUpdateLock (callLock.h).
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "core/timers/messageTimer.h"

class ServerLabels {
public:
    using Source = CCallMgr::LabelSource;

    // `index` and `position` count from 0. CCallMgr::END_OF_LIST in their place ends the list of a registration: all
    // later buttons lose their label or type. `source` tells whether a label is from such a list. `flags` are
    // LabelFlags, `code` is a FeatureCode.
    void SetBtnLabel(int index, uint8_t flags, OctetView text, Source source);      // for a button of the phone
    void SetFkeuLabel(int position, uint8_t flags, OctetView text, Source source);  // for a button of a module
    void SetButtonFeature(int index, int code);                                     // for any button (buttonIndex.h)

    // Call it when another user has logged in. Labels that have come since the last log-off are theirs; if there are
    // none, clears the buttons. Calls reportNewUser() at once, or has it called after the rest of a begun list.
    void onNewUser();
    // Tells the UI manager that the buttons are the new user's, so that it goes on with the login. Does nothing if no
    // login waits for that. "tPhone" calls it when the rest of a list has not come within three seconds.
    void reportNewUser();
    void logOff();  // the user leaves: labels that come from now on are for the next user

private:
    // The buttons of the phone, or those of its modules.
    struct Range {
        int first;
        int end;
    };
    void store(Range range, int place, uint8_t flags, OctetView text, Source source);
    void setLabel(CCaFb& button, uint8_t flags, const std::u16string& label, Source source);
    void endBatch(Range range);
    int endOfModuleButtons() const;

    enum class Download { none, begun, complete };

    CallModel& m_model = callModel();
    Download m_download = Download::none;  // the labels that have come since the last log-off
    int m_lastListed = NO_BUTTON;          // the button that the present list has last given a label
    int m_lastTyped = NO_BUTTON;           // the same for types
    bool m_featureLabelChanged = false;    // the server must be asked for the types
    bool m_newUserWaits = false;           // reportNewUser() is still to come
    MessageTimer m_timeout;
    ButtonConfigs m_withdrawn;  // buttons that the server has taken away, as they were before
};

ServerLabels& serverLabels();
