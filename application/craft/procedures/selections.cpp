#include "application/craft/procedures/selections.h"

#include <algorithm>

#include "application/craft/craftSession.h"
#include "application/options/settings/audioChoices.h"
#include "application/options/settings/settingTables.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/config/link/linkServices.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/graphics/display/languageTexts.h"

namespace {

using Choice = MenuSetting::Choice;

enum Signaling { SIG_AS_INSTALLED = 0, SIG_H323 = 1, SIG_SIP = 2 };

// The last choice is shown for every value that is not in the table.
constexpr Choice SUPPLICANT[] = {{0, TEXT_DISABLED}, {1, TEXT_UNICAST_ONLY}, {2, TEXT_UNICAST_MULTICAST}};
constexpr Choice PASS_THROUGH[] = {{0, TEXT_ENABLED}, {1, TEXT_ENABLED_W_LOGOFF}, {2, TEXT_DISABLED}};
constexpr Choice SIGNALING[] = {{SIG_AS_INSTALLED, SK_DEFAULT}, {SIG_H323, u"H.323"}, {SIG_SIP, u"SIP"}};
constexpr Choice TAGGING[] = {{TAGGING_AUTO, TEXT_AUTO}, {TAGGING_ON, TEXT_ON}, {TAGGING_OFF, TEXT_OFF}};
constexpr Choice LOG_LEVELS[] = {{0, TEXT_DISABLED}, {1, TEXT_EMERGENCIES}, {2, TEXT_ALERTS},
                                 {3, TEXT_CRITICAL}, {4, TEXT_ERRORS},      {5, TEXT_WARNINGS},
                                 {6, TEXT_NOTICES},  {7, TEXT_INFORMATION}, {8, TEXT_DEBUG}};
constexpr Choice NETWORK_MODES[] = {{2, TEXT_10MBPS_HALF},  {3, TEXT_10MBPS_FULL},   {4, TEXT_100MBPS_HALF},
                                    {5, TEXT_100MBPS_FULL}, {6, TEXT_1000MBPS_FULL}, {1, TEXT_AUTO}};
constexpr Choice PC_MODES[] = {{2, TEXT_10MBPS_HALF},  {3, TEXT_10MBPS_FULL},   {4, TEXT_100MBPS_HALF},
                               {5, TEXT_100MBPS_FULL}, {6, TEXT_1000MBPS_FULL}, {0, TEXT_DISABLED},
                               {1, TEXT_AUTO}};
constexpr Choice SLOW_NETWORK_MODES[] = {
    {2, TEXT_10MBPS_HALF}, {3, TEXT_10MBPS_FULL}, {4, TEXT_100MBPS_HALF}, {5, TEXT_100MBPS_FULL}, {1, TEXT_AUTO}};
constexpr Choice SLOW_PC_MODES[] = {{2, TEXT_10MBPS_HALF},  {3, TEXT_10MBPS_FULL}, {4, TEXT_100MBPS_HALF},
                                    {5, TEXT_100MBPS_FULL}, {0, TEXT_DISABLED},    {1, TEXT_AUTO}};

// clang-format off
constexpr MenuSetting DOT1X[] = {{TEXT_SUPPLICANT, eDATA_DOT1XSTAT, SUPPLICANT}, {TEXT_PASS_THRU, eDATA_DOT1X, PASS_THROUGH}};
constexpr MenuSetting EQUALIZATION[] = {{TEXT_HANDSET_EQUALIZATION, eDATA_LP_HSEQUAL, EQUALIZATIONS}};
constexpr MenuSetting PORTS[] = {{TEXT_ETHERNET, eDATA_PHY1STAT, NETWORK_MODES}, {TEXT_PC_ETHERNET, eDATA_PHY2STAT, PC_MODES}};
constexpr MenuSetting SLOW_PORTS[] = {{TEXT_ETHERNET, eDATA_PHY1STAT, SLOW_NETWORK_MODES}, {TEXT_PC_ETHERNET, eDATA_PHY2STAT, SLOW_PC_MODES}};
constexpr MenuSetting SYSLOG[] = {{SK_LOG, eDATA_NVLOGSTAT, LOG_LEVELS}};
constexpr MenuSetting SIGNALING_ROWS[] = {{TEXT_SIG, eDATA_SIG, SIGNALING}};
constexpr MenuSetting TAGGING_ROWS[] = {{TEXT_802_1Q, eDATA_L2Q, TAGGING}};
// clang-format on

void storeAll(std::span<const ChangedSetting> changes) {
    for (const ChangedSetting& changed : changes)
        changed.setting.set(changed.value);
}

// Also stores the values as the phone's defaults for new users.
void storeGain(std::span<const ChangedSetting> changes) {
    constexpr struct {
        DATA_TAG inUse;
        SettingOf<USHORT_DATA> stored;
    } SETTINGS[] = {
        {eDATA_AGCHAND, eDATA_NVAGCHAND}, {eDATA_AGCHEAD, eDATA_NVAGCHEAD}, {eDATA_AGCSPKR, eDATA_NVAGCSPKR}};
    storeAll(changes);
    for (const ChangedSetting& changed : changes)
        for (const auto& [inUse, stored] : SETTINGS)
            if (changed.setting == inUse)
                stored.set(changed.value);
}

void storeTagging(std::span<const ChangedSetting> changes) {
    storeAll(changes);
    craftSession.restartIsDue = true;
}

// There are separate programs for H.323 and SIP. A script selects one of them at the next start.
void storeSignaling(std::span<const ChangedSetting> changes) {
    storeAll(changes);
    const int signaling = setting<eDATA_SIG>();
    setSetting<eDATA_NVSIGPROC>(signaling != SIG_AS_INSTALLED);
    craftSession.restartIsDue |= signaling != SIG_H323;
}

bool isGigabitModel() {
    constexpr size_t SPEED = 4;  // the index of the letter after the four digits
    const std::string model = setting<eDATA_MODEL>();
    return model.size() > SPEED && model[SPEED] == 'G';
}

std::unique_ptr<MenuScreen> screenOf(int title, std::span<const MenuSetting> rows, void (*apply)() = nullptr,
                                     void (*store)(std::span<const ChangedSetting>) = storeAll) {
    return std::make_unique<SettingsScreen>(SettingTable{.subTitle = NO_TEXT_ID,
                                                         .rows = rows,
                                                         .apply = apply,
                                                         .title = title,
                                                         .prompt = PROMPT_USE_TO_SELECT_SETTING,
                                                         .store = store});
}

}  // namespace

std::unique_ptr<MenuScreen> makeDot1xProcedure() {
    return screenOf(TEXT_802_1X_PROCEDURE, DOT1X, updateLinkServices);
}

std::unique_ptr<MenuScreen> makeEqualizationProcedure() {
    return screenOf(TEXT_HANDSET_EQUALIZATION_PROCEDURE, EQUALIZATION, [] { audioAdaptor().SetHandsetEqualize(); });
}

std::unique_ptr<MenuScreen> makeGainProcedure() {
    SettingTable table = gainControlTable();
    table.title = TEXT_AGC_PROCEDURE;
    table.store = storeGain;
    return std::make_unique<SettingsScreen>(table);
}

std::unique_ptr<MenuScreen> makeInterfaceProcedure() {
    return isGigabitModel() ? screenOf(TEXT_INTERFACE_PROCEDURE, PORTS, updateLinkServices)
                            : screenOf(TEXT_INTERFACE_PROCEDURE, SLOW_PORTS, updateLinkServices);
}

std::unique_ptr<MenuScreen> makeSignalingProcedure() {
    return screenOf(TEXT_SIGNALING_PROCEDURE, SIGNALING_ROWS, nullptr, storeSignaling);
}

std::unique_ptr<MenuScreen> makeSyslogProcedure() {
    return screenOf(TEXT_SYSLOG_PROCEDURE, SYSLOG);
}

std::unique_ptr<MenuScreen> makeTaggingProcedure() {
    return screenOf(TEXT_ADDRESS_PROCEDURES, TAGGING_ROWS, nullptr, storeTagging);
}
