#include "application/53xx/phone/screen/softKeys/featureKeys.h"

#include <algorithm>

#include "manager/data/setting.h"
#include "manager/data/softKeyCodes.h"

namespace {

using enum SoftKey::Action;

constexpr size_t POSITIONS = 4;
constexpr size_t EMERGENCY_POSITION = 2;

SoftKey::Action localActionOf(int code) {
    if (code == CODE_LIGHT_OFF)
        return hasLightKey() ? lightOff : none;
    return code == CODE_REDIAL ? redial : code == CODE_LOG_OUT ? askLogOut : none;
}

// If a feature is configured twice, the second key gets the second button with that feature.
SoftKey nextKeyOf(int feature, const SoftKeys& earlier, const PhoneSnapshot& snapshot) {
    const bool sendsAll = feature == FEATURE_SEND_ALL_CALLS;
    for (int index = 0; index < (sendsAll ? NATIVE_BUTTON : PHONE_BUTTONS); ++index)
        if (snapshot.button(index).feature == feature && std::ranges::count(earlier, index, &SoftKey::button) == 0)
            return {sendsAll ? sendAllCalls : SoftKey::otherFeature, index};
    return none;
}

SoftKeys configuredKeys(const SettingArray& codes, const PhoneSnapshot& snapshot,
                        std::initializer_list<SoftKey::Action> localActions = {}) {
    SoftKeys keys;
    for (const int code : codes) {
        const SoftKey::Action action = localActionOf(code);
        if (std::ranges::count(localActions, action) > std::ranges::count(keys, action, &SoftKey::action))
            keys.push_back(action);
        else if (const SoftKey key = nextKeyOf(code, keys, snapshot); key.action != none && mayBeOnSoftKey(code))
            keys.push_back(key);
    }
    return keys;
}

// Inserts the emergency key at its fixed position, and limits the keys to those that fit.
SoftKeys arranged(SoftKeys keys) {
    keys.resize(POSITIONS);
    if (hasEmergencyKey())
        keys.insert(keys.begin() + EMERGENCY_POSITION, emergency);
    keys.resize(POSITIONS);
    return keys;
}

SoftKeys defaultIdleKeys(const PhoneSnapshot& snapshot, bool secondPage) {
    const SoftKey light = hasLightKey() ? lightOff : none;
    if (!hasEmergencyKey())
        return {redial, sendAllCalls, hasTimerKey() ? timer : none, light};
    if (!hasTimerKey())
        return {redial, sendAllCalls, emergency, light};
    if (!snapshot.has(FEATURE_SEND_ALL_CALLS))
        return {redial, timer, emergency, light};
    if (snapshot.stationLocked)
        return {redial, sendAllCalls, emergency};
    return secondPage ? SoftKeys{timer, none, lightOff, more} : SoftKeys{redial, sendAllCalls, emergency, more};
}

SoftKey firstKeyOr(const SettingArray& codes, const PhoneSnapshot& snapshot, SoftKey defaultKey) {
    const SoftKeys keys = configuredKeys(codes, snapshot);
    return keys.empty() ? defaultKey : keys.front();
}

}  // namespace

SoftKeys idleKeys(const PhoneSnapshot& snapshot, bool secondPage) {
    const SoftKeys configured = configuredKeys(setting<eDATA_IDLEFEATURES>(), snapshot, {redial, lightOff, askLogOut});
    if (configured.empty())
        return defaultIdleKeys(snapshot, secondPage);
    SoftKeys keys = arranged(configured);
    if (hasTimerKey())
        keys.back() = timer;
    return keys;
}

SoftKeys diallingKeys(const PhoneSnapshot& snapshot) {
    const SettingArray codes = setting<eDATA_DIALFEATURES>();
    const bool isConfigured = std::ranges::any_of(codes, mayBeOnSoftKey);
    SoftKeys keys = isConfigured ? configuredKeys(codes, snapshot, {redial}) : SoftKeys{redial};
    keys.resize(POSITIONS);
    keys.insert(keys.begin() + 1, clear);
    return arranged(keys);
}

SoftKey ringBackKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey defaultKey) {
    return call.nativeCode == NATIVE_RINGING_BACK ? firstKeyOr(setting<eDATA_RINGBKFEATURES>(), snapshot, defaultKey)
                                                  : defaultKey;
}

SoftKey talkKey(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, SoftKey defaultKey) {
    return call.nativeCode == NATIVE_TALKING ? firstKeyOr(setting<eDATA_TALKFEATURES>(), snapshot, defaultKey)
                                             : defaultKey;
}

bool hasEmergencyKey() {
    return !setting<eDATA_PHNEMERGNUM>().empty();
}

bool hasLightKey() {
    return setting<eDATA_BAKLIGHTOFF>() != 0;
}

bool hasTimerKey() {
    return setting<eDATA_TIMERSTAT>() == 1;
}
