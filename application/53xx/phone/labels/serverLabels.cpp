#include "application/53xx/phone/labels/serverLabels.h"

#include <utility>

#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/labels/labelStore.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/options.h"
#include "core/messages/to/tunnel.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr uint8_t KEPT_FLAGS =
    LABEL_IN_UTF8 | LABEL_OF_BRIDGED_APPEARANCE | LABEL_OF_APPEARANCE | LABEL_MAY_BE_CHANGED | LABEL_OF_MODULE;
constexpr std::u16string_view CONFERENCE_DISPLAY = u"Conf Display";

}  // namespace

ServerLabels& serverLabels() {
    static NeverDestroyed<ServerLabels> labels;
    return *labels;
}

// A server without native call states supports only one module.
int ServerLabels::endOfModuleButtons() const {
    return m_model.states.IsNativeSupport() ? MAX_CAFB : PHONE_BUTTONS + BUTTONS_PER_MODULE;
}

void ServerLabels::SetBtnLabel(int index, uint8_t flags, OctetView text, Source source) {
    if (index < m_model.buttons.model.buttons)
        store({0, m_model.buttons.model.buttons}, index, flags, text, source);
}

void ServerLabels::SetFkeuLabel(int position, uint8_t flags, OctetView text, Source source) {
    if (m_model.buttons.model.supportsModules && position < MODULE_BUTTONS)
        store({PHONE_BUTTONS, endOfModuleButtons()}, position, flags, text, source);
}

void ServerLabels::store(Range range, int position, uint8_t flags, OctetView text, Source source) {
    if (m_model.nativeMode)
        return;
    const bool isEndOfList = position < 0;
    if (isEndOfList) {
        for (int index = std::max(std::exchange(m_lastInLabelList, NO_BUTTON) + 1, range.first); index < range.end;
             ++index)
            setLabel(m_model.buttons[index], 0, u"", source);
        return endList(range);
    }
    CCaFb& button = m_model.buttons[range.first + position];
    std::u16string label = serverText(text, flags & LABEL_IN_UTF8).substr(0, MAX_LABEL_LENGTH);
    if (m_model.buttons.model.isSingleLine() && source == Source::registration && m_model.states.IsNativeSupport()) {
        label = button.config.feature == FEATURE_NONE ? u"" : u" ";  // its display has no room for labels
        flags = button.config.feature == FBID_PRIMCA ? LABEL_OF_APPEARANCE : 0;
    }
    setLabel(button, flags & KEPT_FLAGS, label, source);
    if (source == Source::registration)
        m_lastInLabelList = button.index;
    if (button.index == 0 && m_download == Download::none)
        m_download = Download::begun;
    if (button.index == range.end - 1)
        endList(range);
}

// If the server changes the function of a button, the user's label is removed. If the server removes a button and adds
// it again, the user's label is restored: a server that has just started may not have its buttons yet.
void ServerLabels::setLabel(CCaFb& button, uint8_t flags, const std::u16string& label, Source source) {
    ButtonConfig& config = button.config;
    const CCaFb before = button;
    const auto differsFrom = [&](const ButtonConfig& other) {
        return truncatedForFile(label, button.index) != truncatedForFile(other.serverLabel, button.index) ||
               ((flags ^ other.flags) & ~LABEL_OF_MODULE);
    };
    const bool hasChanged = differsFrom(config);
    if (hasChanged && !((flags & LABEL_MAY_BE_CHANGED) && config.userLabel == label))
        config.userLabel.clear();
    ButtonConfig& removed = m_removedConfigs[button.index];
    if (before.isAssigned() && label.empty())
        removed = before.config;
    else if (!before.isAssigned() && !label.empty() && !differsFrom(removed))
        config.userLabel = removed.userLabel;
    config.serverLabel = label;
    config.flags = flags;
    if (source == Source::stimulus && label == CONFERENCE_DISPLAY)
        config.feature = FEATURE_CONFERENCE_DISPLAY;
    else if (source == Source::stimulus && label.empty() && config.feature == FEATURE_CONFERENCE_DISPLAY)
        config.feature = FEATURE_NONE;

    if (before.isCallAppearance() && !button.isCallAppearance()) {
        m_model.states.ReleaseCA(button.index);
        button.Reset();
    }
    if (before.isAssigned() && !button.isAssigned())
        sendToTask(TASK_OPTIONS, BUTTON_WITHDRAWN, button.index);
    m_featureLabelChanged |=
        hasChanged && source == Source::stimulus && (before.isFeatureButton() || button.isFeatureButton());
    const bool changesUserLabel = button.isAssigned() && config.userLabel != before.config.userLabel;
    if (config != before.config)
        labelStore().onLabelsChanged(changesUserLabel ? LabelStore::Backup::withStatus : LabelStore::Backup::none);
}

// A stimulus with a label does not contain the feature of the button, so it must be requested.
void ServerLabels::endList(Range range) {
    if (m_download == Download::none)
        return;
    if (std::exchange(m_featureLabelChanged, false) && !m_model.states.IsNativeSupport())
        sendToTask(TASK_PTUNNEL, ASK_FOR_BUTTON_TYPES);
    if (range.first == 0 && m_model.buttons.model.supportsModules)
        return;
    m_download = Download::complete;
    continueLogin();
}

void ServerLabels::SetButtonFeature(int index, int code) {
    const auto set = [this](int button, int feature) {
        if (std::exchange(m_model.buttons[button].config.feature, feature) != feature)
            labelStore().onLabelsChanged(LabelStore::Backup::none);
    };
    if (isPhoneOrModuleButton(index))
        set(m_lastInTypeList = index, code);
    else if (index < 0)
        for (int rest = std::exchange(m_lastInTypeList, NO_BUTTON) + 1; rest < endOfModuleButtons(); ++rest)
            set(rest, FEATURE_NONE);
}

void ServerLabels::onNewUser() {
    constexpr auto TIMEOUT = 3s;
    m_loginWaits = true;
    m_removedConfigs = {};
    if (m_download == Download::begun)
        return m_timeout.start(TIMEOUT, TASK_PHONE, PHONE_TIMER, {PhoneTimer::labelsOverdue});
    if (m_download == Download::none)
        labelStore().wipe();
    continueLogin();
}

void ServerLabels::continueLogin() {
    m_timeout.cancel();
    if (std::exchange(m_loginWaits, false))
        reportUserLoginHandled();
}

void ServerLabels::logOff() {
    m_download = Download::none;
    m_featureLabelChanged = m_loginWaits = false;
    m_timeout.cancel();
}
