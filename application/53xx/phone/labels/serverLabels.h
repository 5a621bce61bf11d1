// Stores the labels and types that the server assigns to buttons, either the complete list of a registration or a
// single one. The caller holds a CallUpdateLock (callLock.h).
#pragma once

#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/labels/labelFiles.h"
#include "core/timers/messageTimer.h"

class ServerLabels {
public:
    using Source = CCallMgr::LabelSource;

    // `index` and `position` count from 0. CCallMgr::END_OF_LIST instead of them ends the list of a registration: all
    // buttons that follow lose their label or type. `source` says whether a label is from such a list. `flags` are
    // LabelFlags, `code` is a FeatureCode.
    void SetBtnLabel(int index, uint8_t flags, OctetView text, Source source);      // for a button of the phone
    void SetFkeuLabel(int position, uint8_t flags, OctetView text, Source source);  // for a button of a module
    void SetButtonFeature(int index, int code);                                     // for any button (buttonIndex.h)

    // Call when another user has logged in. Labels that have arrived since the last log-off belong to this user. If
    // there are none, clears the buttons. Calls continueLogin() immediately, or after the rest of an incomplete list.
    void onNewUser();
    // Notifies the UI manager that the buttons are those of the new user, so that it continues the login. Does nothing
    // if no login is waiting for that. "tPhone" calls it if the rest of a list has not arrived within three seconds.
    void continueLogin();
    void logOff();  // the user has logged off: labels that arrive from now on are for the next user

private:
    // The button indices of the phone itself, or of its modules.
    struct Range {
        int first;
        int end;  // one more than the last index
    };
    // `position` counts the buttons of the range from 0. END_OF_LIST ends the list.
    void store(Range range, int position, uint8_t flags, OctetView text, Source source);
    void setLabel(CCaFb& button, uint8_t flags, const std::u16string& label, Source source);
    void endList(Range range);
    int endOfModuleButtons() const;

    enum class Download { none, begun, complete };

    CallModel& m_model = callModel();
    Download m_download = Download::none;  // of labels since the last log-off
    int m_lastInLabelList = NO_BUTTON;     // the last button in the current list of labels
    int m_lastInTypeList = NO_BUTTON;      // the last button in the current list of types
    bool m_featureLabelChanged = false;    // the types of the buttons must be requested from the server
    bool m_loginWaits = false;             // a login is waiting for continueLogin()
    MessageTimer m_timeout;
    ButtonConfigs m_removedConfigs;  // of buttons that the server has removed, by index
};

ServerLabels& serverLabels();
