/*
 * Defines four screens of the options as tables of rows, most of which pair a setting with its two
 * choices, while others open a further screen. The functions at the top decide from the server,
 * the display, the language and other settings which rows appear. Each make function passes its
 * table through screenOf(), which adds saveAll() as the way to store changes and hands the table
 * to a SettingsScreen. A table may also name a function that makes the phone follow the new
 * values; those here read the stored settings or send a message, so the values must be stored
 * first.
 */
#include "application/options/settings/settingTables.h"

#include "application/53xx/phone/callMgr.h"
#include "application/options/optionScreenId.h"
#include "application/options/settings/levelScreens.h"
#include "application/options/userOptions.h"
#include "application/uimgr/services/language/multiLingual.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/backupFlags.h"
#include "manager/data/dataMgr.h"
#include "manager/data/speakerUse.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/ras/registration/rasCapabilities.h"

namespace {

using enum OptionScreenId;

// These are values of two different settings, OPTTEXTSIZE and PHNSCRWIDTH. Zero means large text
// in the first, but full width in the second.
constexpr int LARGE_TEXT = 0, HALF_WIDTH = 1;

// In each choice, the stored value comes before its label. The values are not positions:
// AUDIO_PATHS uses 2 and 1.
constexpr MenuSetting::Choice YES_NO[] = {{1, TEXT_YES}, {0, TEXT_NO}};
constexpr MenuSetting::Choice ON_OFF[] = {{1, TEXT_ON}, {0, TEXT_OFF}};
constexpr MenuSetting::Choice NUMBER_LIST[] = {{1, TEXT_ONE_NUMBER}, {0, TEXT_LIST}};
constexpr MenuSetting::Choice AUDIO_PATHS[] = {{2, TEXT_HEADSET}, {1, TEXT_SPEAKER}};
constexpr MenuSetting::Choice TEXT_SIZES[] = {{LARGE_TEXT, TEXT_LARGE}, {1, TEXT_NORMAL}};
constexpr MenuSetting::Choice WIDTHS[] = {{HALF_WIDTH, TEXT_HALF}, {0, TEXT_FULL}};

bool serverHas(ServerFeature feature) {
    return RASCapabilities::instance().has(feature);
}

// In the mode isZpxMode, the rows about the phone screen disappear while a remote application is
// active. Otherwise they are shown.
bool hasOwnScreen() {
    return !isZpxMode || !is_remote_app_active();
}

bool hasOrdinaryServer() {
    return !isZpxMode;
}

bool hasCallLog() {
    // Only an odd APPSTAT allows the log, for example 1 or 3 but not 2. A server with a remote
    // application rules it out in any case.
    return setting<eDATA_APPSTAT>() % 2 == 1 && !serverHas(ServerFeature::REMOTE_APPLICATION);
}

bool mayChooseAudioPath() {
    // Both are required: the speaker must be usable for talking, and the application must be
    // permitted to change the setting.
    return speakerUse() == SpeakerUse::talking &&
           CDataMgr::getInstance()->isSetPermitted(eDATA_OPTAUDIOPATH, SET_BY_APP);
}

// Only small displays offer large text and half-width rows, which exclude each other.
bool mayChooseLayout() {
    return !ordinaryLayout().isLarge() && hasOrdinaryServer();
}

bool hasTextSizes() {
    // This reads the stored width. A width changed on the page but not yet saved is handled by the
    // second check in SCREEN_AND_SOUND.
    return mayChooseLayout() && CMultiLingual::getInstance()->isLargeFontLanguageCurrent() &&
           setting<eDATA_PHNSCRWIDTH>() != HALF_WIDTH;
}

// Large text counts only if the language has a file for it. Without that file, the half width
// stays available even if the setting says large.
bool showsLarge(int textSize) {
    return textSize == LARGE_TEXT && CMultiLingual::getInstance()->hasLargeFontFile();
}

// clang-format off
constexpr MenuSetting CALL_SETTINGS[] = {
    {TEXT_GO_TO_PHONE_SCREEN_ON_CALLING, eDATA_PHNSCRONCALL,   YES_NO, none, hasOwnScreen},
    {TEXT_GO_TO_PHONE_SCREEN_ON_RINGING, eDATA_PHNSCRONALERT,  YES_NO, none, hasOwnScreen},
    {TEXT_GO_TO_PHONE_SCREEN_ON_ANSWER,  eDATA_PHNSCRONANS,    YES_NO, none, hasOwnScreen},
    {TEXT_DISPLAY_CALL_TIMERS,           eDATA_PHNTIMERS,      YES_NO, none, hasOrdinaryServer},
    {SK_REDIAL,                          eDATA_PHNREDIAL,      NUMBER_LIST, none, hasCallLog},
    {TEXT_VISUAL_ALERTING,               eDATA_PHNVISUALALERT, ON_OFF, none, [] { return setting<eDATA_AUDASYS>() != 0; }},
    {TEXT_AUDIO_PATH,                    eDATA_OPTAUDIOPATH,   AUDIO_PATHS, none, mayChooseAudioPath},
    {TEXT_PAIR_CONTACTS_TO_CALLS,        eDATA_ABKNAME,        ON_OFF, none, [] { return !serverHas(ServerFeature::REMOTE_CONTACTS); }},
    {TEXT_EDIT_DIALING,                  eDATA_PHNEDITDIAL,    ON_OFF, none, [] { return serverHas(ServerFeature::EDIT_DIALLING); }},
    {.label = TEXT_HEADSET_SIGNALING, .opens = headsetSignaling},
};

// The two log rows depend on hasCallLog(), and the two label rows on the kind of server, so the
// screen can be short or even empty.
constexpr MenuSetting APPLICATION_SETTINGS[] = {
    {TEXT_HISTORY,           eDATA_LOGACTIVE,  ON_OFF, none, hasCallLog},
    {TEXT_LOG_BRIDGED_CALLS, eDATA_LOGBRIDGED, YES_NO, none, hasCallLog},
    {.label = TEXT_PERSONALIZE_LABELS,            .opens = relabel,       .isShown = hasOrdinaryServer},
    {.label = TEXT_RESTORE_DEFAULT_BUTTON_LABELS, .opens = restoreLabels, .isShown = hasOrdinaryServer},
};

// Text size and screen width have two checks each. The first reads the stored settings and decides
// whether the row appears; the second reads the values shown on the page, including unsaved ones,
// and decides whether the row may change. With normal text and full width stored, both rows can
// appear; once the user sets the width to half, the text size can no longer be changed.
constexpr MenuSetting SCREEN_AND_SOUND[] = {
    {.label = TEXT_BRIGHTNESS,           .opens = brightness},
    {.label = TEXT_CONTRAST,             .opens = contrast,  .isShown = hasAnyContrast},
    {.label = TEXT_PERSONALIZED_RINGING, .opens = ringing},
    {.label = TEXT_LANGUAGE,             .opens = languages, .isShown = [] { return CMultiLingual::getInstance()->languageCount() > 0; }},
    {TEXT_BUTTON_CLICKS, eDATA_OPTCLICKS,    ON_OFF},
    {TEXT_ERROR_TONES,   eDATA_OPTERRORTONE, ON_OFF},
    {TEXT_TEXT_SIZE,     eDATA_OPTTEXTSIZE,  TEXT_SIZES, none, hasTextSizes,
        [](const ShownValues& shown) { return shown.at(eDATA_PHNSCRWIDTH) != HALF_WIDTH; }},
    {TEXT_PHONE_SCREEN_WIDTH, eDATA_PHNSCRWIDTH, WIDTHS, none,
        [] { return mayChooseLayout() && !showsLarge(setting<eDATA_OPTTEXTSIZE>()); },
        [](const ShownValues& shown) { return !showsLarge(shown.at(eDATA_OPTTEXTSIZE)); }},
};

constexpr MenuSetting GAIN_CONTROL[] = {
    {TEXT_HANDSET_AUTO_GAIN_CONTROL, eDATA_AGCHAND, ON_OFF},
    {TEXT_HEADSET_AUTO_GAIN_CONTROL, eDATA_AGCHEAD, ON_OFF},
    {TEXT_SPEAKER_AUTO_GAIN_CONTROL, eDATA_AGCSPKR, ON_OFF},
};
// clang-format on

void redrawPhoneScreen() {
    // Sends a message, so the phone task does the drawing and not the caller.
    sendToTask(TASK_PHONE, REDRAW_PHONE_SCREEN);
}

void applyTextSizeAndWidth() {
    // The language file is applied again only if the display still uses another text size. The
    // labels are applied in either case, since the width may have changed alone.
    if (displayState.textSizeOption != setting<eDATA_OPTTEXTSIZE>())
        CMultiLingual::getInstance()->onLanguageSetting(eDATA_NVLANGFILE);
    CCallMgr::ApplyLabels();
}

void applyGainControl() {
    // Only the value 1 switches the control on. All three are applied, whichever of them has
    // changed.
    audioSetHandsetAGC(setting<eDATA_AGCHAND>() == 1);
    audioSetHeadsetAGC(setting<eDATA_AGCHEAD>() == 1);
    audioSetSpeakerAGC(setting<eDATA_AGCSPKR>() == 1);
}

// Requests one backup after the whole list, and not one for each setting.
void saveAll(std::span<const ChangedSetting> changes) {
    for (const ChangedSetting& changed : changes)
        saveOption(changed.setting, changed.value);
    requestBackup();
}

std::unique_ptr<MenuScreen> screenOf(SettingTable table) {
    // The table is a copy, so adding the function here does not affect the caller's table.
    table.store = saveAll;
    return std::make_unique<SettingsScreen>(table);
}

SettingTable callTable() {
    // The rows about going to the phone screen differ at the end of their labels, so keepsEnds
    // preserves that end when a label is shortened.
    return {.subTitle = TEXT_CALL_SETTINGS, .rows = CALL_SETTINGS, .apply = redrawPhoneScreen, .keepsEnds = true};
}

SettingTable applicationTable() {
    return {TEXT_APPLICATION_SETTINGS, APPLICATION_SETTINGS};
}

SettingTable screenAndSoundTable() {
    // Depends on the layout, so the table is made anew on each call and is not a constant.
    return {TEXT_SCREEN_SOUND_OPTIONS, SCREEN_AND_SOUND, applyTextSizeAndWidth, !ordinaryLayout().isLarge()};
}

}  // namespace

std::unique_ptr<MenuScreen> makeCallSettings() {
    return screenOf(callTable());
}

std::unique_ptr<MenuScreen> makeApplicationSettings() {
    return screenOf(applicationTable());
}

std::unique_ptr<MenuScreen> makeScreenSound() {
    return screenOf(screenAndSoundTable());
}

std::unique_ptr<MenuScreen> makeAgcOptions() {
    return screenOf(gainControlTable());
}

SettingTable gainControlTable() {
    return {TEXT_AGC_SETTINGS, GAIN_CONTROL, applyGainControl};
}

std::vector<SettingTable> userSettingTables() {
    // These tables have not passed through screenOf(), so saveAll() is not set in them.
    return {callTable(), applicationTable(), screenAndSoundTable(), gainControlTable()};
}
