// Drives the LEDs of the phone and the keys of its button modules from the call model. The caller holds the lock
// "Dsem", except for the static functions.
#pragma once

#include <array>
#include <map>
#include <optional>

#include "application/53xx/phone/callModel.h"
#include "application/uimgr/services/buttonModules.h"

class PhoneLeds {
public:
    void Init();         // call once, when the buttons exist
    void RefreshLeds();  // updates LEDs that have changed. CallUpdateLock calls it after redrawing the screen

    // The application in front also controls the LEDs of the line keys. Call these with true when it comes to the
    // front, and with false when it leaves: the LEDs then return to the previous application.
    static void claimLineKeyLeds(bool claim);                    // for the phone application
    static void claimLineKeyLedsForRemoteApp(bool toRemoteApp);  // for the remote application
    // Call with true if the phone is registered without a user, which keeps the LED of the key "History" off, and with
    // false to let the call log control it.
    static void claimHistoryLed(bool claim);

private:
    void showLineKeys();
    void showRemoteAppKeys();
    void showPanelKeys();   // the keys beside the display, which only one model has
    void showIndicators();  // ringer, message and forwarding
    void showModuleKeys();
    ModuleKey moduleKey(const CCaFb& button) const;
    void set(int client, int led, LampRate rate);  // `client`: the application that owns the LED

    const CallModel& m_model = callModel();
    std::map<std::pair<int, int>, LampRate> m_shown;  // by client and LED
    std::array<std::optional<ModuleKey>, MAX_CAFB - PHONE_BUTTONS> m_moduleKeys;
};

PhoneLeds& phoneLeds();

// Sets the LED of the key "History" for a small-office server, which has its own call log.
void ledSetLed22FromRate(LampRate rate);
