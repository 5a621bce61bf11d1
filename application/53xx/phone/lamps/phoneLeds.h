// The lights of the phone, and the keys of its button modules. All of them follow from the call model. The caller holds
// the lock "Dsem".
#pragma once

#include <array>
#include <map>
#include <optional>

#include "application/53xx/phone/callModel.h"
#include "application/uimgr/services/buttonModules.h"

class PhoneLeds {
public:
    void Init();         // call it once, when the buttons exist
    void RefreshLeds();  // sets the lights that have changed. Call it after the screen is redrawn

    // The application that has the screen also has the lights of the line keys.
    static void takeLineKeyLeds(bool take);         // true: the phone application gets them; false: it gives them back
    static void lendLineKeyLeds(bool toRemoteApp);  // true: the remote application gets them; false: it gives them back
    // True keeps the light of the key "History" dark, for a phone without a user. False lets the call log set it.
    static void takeHistoryLed(bool take);

private:
    void showLineKeys();
    void showRemoteAppKeys();
    void showPanelKeys();
    void showIndicators();  // ringer, message and forwarding
    void showModuleKeys();
    ModuleKey moduleKey(const CCaFb& button) const;
    void set(int client, int led, LampRate rate);  // `client`: the application in whose name the light is set

    const CallModel& m_model = callModel();
    std::map<std::pair<int, int>, LampRate> m_shown;  // by client and light
    std::array<std::optional<ModuleKey>, MAX_CAFB - PHONE_BUTTONS> m_moduleKeys;
};

PhoneLeds& phoneLeds();

// Sets the light of the key "History", as the small-office server wants it: such a server keeps the call log itself.
void ledSetLed22FromRate(LampRate rate);
