#include "application/53xx/phone/callModel.h"

#include "manager/data/setting.h"

CallModel& callModel() {
    static CallModel& model = *[] {
        auto* made = new CallModel;
        made->buttons.model = TerminalModel::named(setting<eDATA_MODEL4>());
        return made;
    }();
    return model;
}

bool CallModel::anyCall(LampState state) const {
    if (nativeMode)
        return buttons[NATIVE_BUTTON].lamps.lastingState() == state;
    return std::ranges::any_of(buttons.phoneAndModules(), [state](const CCaFb& button) {
        return button.isCallAppearance() && button.lamps.lastingState() == state;
    });
}

bool CallModel::AllCallsIdle() const {
    using enum LampState;
    return !anyCall(held) && !anyCall(alerting) && !anyCall(softHeld) && !anyCall(active);
}

int CallModel::DisplayCA() const {
    const int index = display.callAppearance(states.IsNativeSupport());
    if (index == NO_BUTTON)
        return NO_BUTTON;
    if (nativeMode)
        return index == 0 ? NATIVE_BUTTON : FOREIGN_BUTTON;
    const bool isOurs = buttons.model.isSingleLine() ? index == buttons.primaryAppearance() : buttons.mayExist(index);
    return isOurs ? index : FOREIGN_BUTTON;
}
