#include "application/53xx/phone/screen/softKeys/featureKeys.h"

#include <algorithm>

#include "manager/data/setting.h"
#include "manager/data/softKeyCodes.h"

namespace {

using enum SoftKey::Action;

constexpr size_t POSITIONS = 4;
constexpr size_t EMERGENCY_POSITION = 2;

SoftKey::Action phonesOwnAction(int code) {
    if (code == CODE_LIGHT_OFF)
        return hasLightKey() ? lightOff : none;
    return code == CODE_REDIAL ? redial : code == CODE_LOG_OUT ? askLogOut : none;
}

// If a feature is chosen twice, the second key gets the second button with that feature.
SoftKey nextKeyOf(int feature, const SoftKeys& earlier, const PhoneFacts& facts) {
    const bool sendsAll = feature == FEATURE_SEND_ALL_CALLS;
    for (int index = 0; index < (sendsAll ? NATIVE_BUTTON : PHONE_BUTTONS); ++index)
        if (facts.button(index).feature == feature && std::ranges::count(earlier, index, &SoftKey::button) == 0)
            return {sendsAll ? sendAllCalls : SoftKey::otherFeature, index};
    return none;
}

SoftKeys chosenKeys(const SettingArray& codes, const PhoneFacts& facts,
                    std::initializer_list<SoftKey::Action> own = {}) {
    SoftKeys keys;
    for (const int code : codes) {
        const SoftKey::Action action = phonesOwnAction(code);
        if (std::ranges::count(own, action) > std::ranges::count(keys, action, &SoftKey::action))
            keys.push_back(action);
        else if (const SoftKey key = nextKeyOf(code, keys, facts); key.action != none && mayBeOnSoftKey(code))
            keys.push_back(key);
    }
    return keys;
}

// Puts each key into its position. The emergency key has its own, and the others make room for it.
SoftKeys placed(SoftKeys keys) {
    keys.resize(POSITIONS);
    if (hasEmergencyKey())
        keys.insert(keys.begin() + EMERGENCY_POSITION, emergency);
    keys.resize(POSITIONS);
    return keys;
}

SoftKeys usualIdleKeys(const PhoneFacts& facts, bool secondPage) {
    const SoftKey light = hasLightKey() ? lightOff : none;
    if (!hasEmergencyKey())
        return {redial, sendAllCalls, hasTimerKey() ? timer : none, light};
    if (!hasTimerKey())
        return {redial, sendAllCalls, emergency, light};
    if (!facts.has(FEATURE_SEND_ALL_CALLS))
        return {redial, timer, emergency, light};
    if (facts.stationLocked)
        return {redial, sendAllCalls, emergency};
    return secondPage ? SoftKeys{timer, none, lightOff, more} : SoftKeys{redial, sendAllCalls, emergency, more};
}

SoftKey firstKeyOr(const SettingArray& codes, const PhoneFacts& facts, SoftKey usual) {
    const SoftKeys keys = chosenKeys(codes, facts);
    return keys.empty() ? usual : keys.front();
}

}  // namespace

SoftKeys idleKeys(const PhoneFacts& facts, bool secondPage) {
    const SoftKeys chosen = chosenKeys(setting<eDATA_IDLEFEATURES>(), facts, {redial, lightOff, askLogOut});
    if (chosen.empty())
        return usualIdleKeys(facts, secondPage);
    SoftKeys keys = placed(chosen);
    if (hasTimerKey())
        keys.back() = timer;
    return keys;
}

SoftKeys diallingKeys(const PhoneFacts& facts) {
    const SettingArray codes = setting<eDATA_DIALFEATURES>();
    const bool isChosen = std::ranges::any_of(codes, mayBeOnSoftKey);
    SoftKeys keys = isChosen ? chosenKeys(codes, facts, {redial}) : SoftKeys{redial};
    keys.resize(POSITIONS);
    keys.insert(keys.begin() + 1, clear);
    return placed(keys);
}

SoftKey ringBackKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual) {
    return call.nativeCode == NATIVE_RINGING_BACK ? firstKeyOr(setting<eDATA_RINGBKFEATURES>(), facts, usual) : usual;
}

SoftKey talkKey(const PhoneFacts& facts, const ButtonFacts& call, SoftKey usual) {
    return call.nativeCode == NATIVE_TALKING ? firstKeyOr(setting<eDATA_TALKFEATURES>(), facts, usual) : usual;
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
