#include "application/53xx/phone/buttons/buttonSet.h"

TerminalModel TerminalModel::named(std::string_view model4) {
    struct Row {
        std::string_view prefix;
        TerminalModel model;
    };
    // clang-format off: the first matching row applies. Columns: number, buttons, supportsModules, remoteAppLines
    static constexpr Row MODELS[] = {
        {"5311", {5311, 24, true, 8}}, {"5321", {5370, 24, false, 8}}, {"530", {5308, 24, true, 8}},
        {"531", {5310, 6, false, 0}},  {"532", {5320, 12, false, 7}},  {"533", {5330, 24, true, 10}},
        {"535", {5350, 24, true, 9}},
    };
    // clang-format on
    for (const Row& row : MODELS)
        if (model4.starts_with(row.prefix))
            return row.model;
    return {};
}

ButtonSet::ButtonSet() {
    for (int index = 0; CCaFb & button : m_buttons)
        button.index = index++;
    m_buttons[NATIVE_BUTTON].config.flags = LABEL_OF_APPEARANCE;
}

bool ButtonSet::mayExist(int index) const {
    return isPhoneOrModuleButton(index) && (index < PHONE_BUTTONS ? index < model.buttons : model.supportsModules);
}

int ButtonSet::ButtonToCA(ButtonAddress address) const {
    const int index = indexOf(address);
    return mayExist(index) ? index : NO_BUTTON;
}

int ButtonSet::FindButtonByFeature(int code) const {
    for (const CCaFb& button : existing())
        if (button.config.feature == code)
            return button.index;
    return NO_BUTTON;
}

bool ButtonSet::isFeatureOn(int code) const {
    const int index = FindButtonByFeature(code);
    return index != NO_BUTTON && m_buttons[index].lamps.lastingState() != LampState::idle;
}

bool ButtonSet::isFeatureLit(int code) const {
    return std::ranges::any_of(
        existing(), [code](const CCaFb& button) { return button.config.feature == code && button.lamps.isLit(); });
}
