// The lights of the phone and the keys of its modules, as they follow from the model. Under "Dsem".
#pragma once

#include <array>
#include <map>
#include <optional>

#include "application/53xx/phone/callModel.h"
#include "application/uimgr/services/buttonModules.h"

class PhoneLeds {
public:
    void Init();
    void RefreshLeds();  // after the screen; sets only what has changed

    // Those of the line keys belong to whoever has the screen.
    static void takeLineKeyLeds(bool take);
    static void lendLineKeyLeds(bool toRemoteApp);
    static void takeHistoryLed(bool take);  // a phone without a user has missed no calls

private:
    void showLineKeys();
    void showRemoteAppKeys();
    void showPanelKeys();
    void showIndicators();
    void showModuleKeys();
    ModuleKey moduleKey(const CCaFb& button) const;
    void set(int client, int led, LampRate rate);

    const CallModel& m_model = callModel();
    std::map<std::pair<int, int>, LampRate> m_shown;
    std::array<std::optional<ModuleKey>, MAX_CAFB - PHONE_BUTTONS> m_moduleKeys;
};

PhoneLeds& phoneLeds();

void ledSetLed22FromRate(LampRate rate);  // the small-office server keeps the call log itself
