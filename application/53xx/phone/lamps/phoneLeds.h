// Shows the call model by the lights of the phone and the keys of its button modules. The caller holds the lock "Dsem";
// the static functions do not need it.
#pragma once

#include <array>
#include <map>
#include <optional>

#include "application/53xx/phone/callModel.h"
#include "application/uimgr/services/buttonModules.h"

class PhoneLeds {
public:
    void Init();         // call it once, when the buttons exist
    void RefreshLeds();  // sets the lights that have changed. CallUpdateLock calls it after redrawing the screen

    // The application that has the screen also has the lights of the line keys. Call these with true when it comes to
    // the front, and with false when it leaves the front: the lights then return to the application that had them
    // before.
    static void claimLineKeyLeds(bool claim);                    // for the phone application
    static void claimLineKeyLedsForRemoteApp(bool toRemoteApp);  // for the remote application
    // True, for a phone that is registered without a user, keeps the light of the key "History" dark. False lets the
    // call log set it.
    static void claimHistoryLed(bool claim);

private:
    void showLineKeys();
    void showRemoteAppKeys();
    void showPanelKeys();   // the keys beside the display, which one model has
    void showIndicators();  // ringer, message and forwarding
    void showModuleKeys();
    ModuleKey moduleKey(const CCaFb& button) const;
    void set(int client, int led, LampRate rate);  // `client`: the application in whose name the light is set

    const CallModel& m_model = callModel();
    std::map<std::pair<int, int>, LampRate> m_shown;  // by client and light
    std::array<std::optional<ModuleKey>, MAX_CAFB - PHONE_BUTTONS> m_moduleKeys;
};

PhoneLeds& phoneLeds();

// Sets the light of the key "History" to what the small-office server says. Such a server keeps the call log itself.
void ledSetLed22FromRate(LampRate rate);
