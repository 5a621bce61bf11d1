#include "application/uimgr/services/language/multiLingual.h"

#include <algorithm>
#include <mutex>

#include "application/uimgr/services/repaintDisplay.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/surface/qtSurface.h"
#include "manager/resources/texts/textIds.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr int LARGE_TEXT = 0;  // a value of OPTTEXTSIZE
const Language ENGLISH;

// The character set that the dial pad types, by language code. The default is all letters of western Europe.
struct InputMethod {
    std::string_view code;
    int number;
};
constexpr int WESTERN_EUROPE = 1;
constexpr InputMethod INPUT_METHODS[] = {{"en", 0},  {"de", 2},  {"fr", 3},  {"it", 4},  {"es", 5},  {"pt", 6},
                                         {"ru", 7},  {"tr", 8},  {"hr", 9},  {"sl", 9},  {"cs", 10}, {"sk", 10},
                                         {"et", 11}, {"hu", 12}, {"lv", 13}, {"lt", 14}, {"pl", 15}, {"ro", 16}};

int inputMethodOf(const Language& language) {
    const std::string_view code = std::string_view(language.code).substr(0, 2);
    const auto* method = std::ranges::find(INPUT_METHODS, code, &InputMethod::code);
    return method == std::end(INPUT_METHODS) ? WESTERN_EUROPE : method->number;
}

std::optional<Language> readLanguageOf(DATA_TAG setting) {
    const std::string fileName = settingAsText(setting);
    if (fileName.empty())
        return std::nullopt;
    std::string problem;
    std::optional<Language> language = readLanguageFile(fileName, problem);
    if (!language)
        logWarning("Language file \"%s\" is left out: %s", fileName.c_str(), problem.c_str());
    return language;
}

}  // namespace

CMultiLingual* CMultiLingual::getInstance() {
    static NeverDestroyed<CMultiLingual> languages;
    return &*languages;
}

CMultiLingual::CMultiLingual() : m_languages(std::make_shared<Languages>()) {}

std::shared_ptr<const CMultiLingual::Languages> CMultiLingual::languages() const {
    std::lock_guard lock(m_mutex);
    return m_languages;
}

// --- Files ---

CMultiLingual::Languages CMultiLingual::readFiles() {
    Languages languages;
    for (const DATA_TAG setting : {eDATA_LANG1FILE, eDATA_LANG2FILE, eDATA_LANG3FILE, eDATA_LANG4FILE})
        if (std::optional<Language> language = readLanguageOf(setting))
            languages.selectable.push_back(std::move(*language));
    const std::u16string system = widened(setting<eDATA_LANGSYS>());
    if (!system.empty() && !languages.find(system))
        languages.system = readLanguageOf(eDATA_LANGSYS);
    languages.largeFont = readLanguageOf(eDATA_LANGLARGEFONT);
    return languages;
}

const Language* CMultiLingual::Languages::find(std::u16string_view name) const {
    const auto isWanted = [&](const Language& language) { return language.isCalled(name); };
    if (const auto found = std::ranges::find_if(selectable, isWanted); found != selectable.end())
        return &*found;
    if (system && isWanted(*system))
        return &*system;
    return isWanted(ENGLISH) ? &ENGLISH : nullptr;
}

// --- Choosing ---

Language CMultiLingual::systemLanguage(const Languages& languages) {
    const Language* language = languages.find(widened(setting<eDATA_LANGSYS>()));
    return language ? *language : Language();
}

void CMultiLingual::setLanguage(int index) {
    std::lock_guard choosing(m_choiceMutex);
    const Language chosen = language(index);
    choose(readFiles(), &chosen);
}

int CMultiLingual::applyLanguage(std::string_view code) {
    std::lock_guard choosing(m_choiceMutex);
    const Languages languages = readFiles();
    choose(languages, languages.find(widened(code)));
    setSetting<eDATA_NVLANGUSER>(this->languages()->current.name);
    return 0;
}

void CMultiLingual::onLanguageSetting(DATA_TAG tag) {
    std::lock_guard choosing(m_choiceMutex);
    Languages languages = readFiles();
    const Language* chosen = nullptr;
    if (tag == eDATA_NVLANGUSER)
        chosen = languages.find(CDataMgr::getInstance()->getValue_ustr(tag));
    else if (tag == eDATA_NVLANGFILE)
        chosen = lastShown(languages);
    choose(languages, chosen);
}

// During startup, LANGSYS is not known yet. A file that no other setting names must then be that of the system
// language.
const Language* CMultiLingual::lastShown(Languages& languages) {
    const std::string fileName = setting<eDATA_NVLANGFILE>();
    if (fileName.empty())
        return &ENGLISH;
    if (!languages.find(widened(fileName)) && setting<eDATA_LANGSYS>().empty())
        languages.system = readLanguageOf(eDATA_NVLANGFILE);
    return languages.find(widened(fileName));
}

void CMultiLingual::choose(Languages languages, const Language* chosen) {
    languages.current = chosen ? *chosen : systemLanguage(languages);
    languages.isChosen = true;
    languages.largeText = setting<eDATA_OPTTEXTSIZE>() == LARGE_TEXT && languages.largeFontIsCurrent();
    setSetting<eDATA_NVLANGNAME>(languages.current.name);
    setSetting<eDATA_NVLANGFILE>(languages.current.fileName);
    setSetting<eDATA_NVLANGFONTNAME>(languages.current.fontName);
    setSetting<eDATA_NVLANGINPUTMETHOD>(inputMethodOf(languages.current));
    {
        std::lock_guard lock(m_mutex);
        m_languages = std::make_shared<const Languages>(std::move(languages));
    }
    show();
    for (const int task : {TASK_PHONE, TASK_OPTIONS, TASK_ADDRBK, TASK_STATUSAPP})
        sendToTask(task, LANGUAGE_CHANGED);
}

void CMultiLingual::show() {
    const auto loaded = languages();
    const Language& shown = loaded->shown();
    const int textSize = setting<eDATA_OPTTEXTSIZE>();
    auto table = std::make_shared<LanguageTexts>();
    for (int id = 0; id < TEXT_ID_COUNT; ++id)
        table->texts.push_back(shown.text(id));
    table->rightToLeft = shown.isRightToLeft();
    table->leftToRightSample = m_leftToRightSample;

    DisplayLock lock;
    displayState.textSizeOption = textSize;
    setLanguageTexts(std::move(table));
    CQTSurface::getInstance()->SelectLanguageFont(loaded->largeText ? "Large" : shown.fontName);
    repaintDisplay();
}

void CMultiLingual::setLeftToRightSample(const std::u16string& text) {
    std::lock_guard choosing(m_choiceMutex);
    m_leftToRightSample = text;
    show();
}

// --- The current language ---

std::u16string CMultiLingual::getText(int textId) const {
    return languages()->shown().text(textId);
}

std::u16string CMultiLingual::nativeName() const {
    return languages()->current.nativeName;
}

CMultiLingual::TextDirection CMultiLingual::textDirection() const {
    const auto loaded = languages();
    if (!loaded->isChosen)
        return NO_LANGUAGE_YET;
    return loaded->current.isRightToLeft() ? RIGHT_TO_LEFT : LEFT_TO_RIGHT;
}

std::string CMultiLingual::languageFileName() const {
    return languages()->current.fileName;
}

bool CMultiLingual::isCurrentLanguageDefault() const {
    const auto loaded = languages();
    return loaded->current.name == systemLanguage(*loaded).name;
}

bool CMultiLingual::hasLargeFontFile() const {
    return languages()->largeFont.has_value();
}

bool CMultiLingual::isLargeFontLanguageCurrent() const {
    return languages()->largeFontIsCurrent();
}

// --- The languages that the user can choose ---

int CMultiLingual::languageCount() const {
    return static_cast<int>(languages()->selectable.size());
}

Language CMultiLingual::language(int index) const {
    const auto loaded = languages();
    return index >= 0 && index < static_cast<int>(loaded->selectable.size()) ? loaded->selectable[index] : Language();
}

std::u16string CMultiLingual::loadLanguageList(int index) const {
    const std::u16string name = language(index).name;
    for (int id = LANGUAGE_ENGLISH; id < SK_NULL; ++id)
        if (name == englishText(id))
            return getText(id);
    return name;
}

std::u16string CMultiLingual::languageDisplayName(int index) const {
    return language(index).nativeName;
}

std::string CMultiLingual::languageFontName(int index) const {
    return language(index).fontName;
}

std::u16string CMultiLingual::languageConfirmText(int index) const {
    return language(index).text(PROMPT_ARE_YOU_SURE);
}

std::u16string CMultiLingual::languageYesText(int index) const {
    return language(index).text(TEXT_YES);
}

std::u16string CMultiLingual::languageNoText(int index) const {
    return language(index).text(TEXT_NO);
}

bool CMultiLingual::languageIndexFromName(std::u16string& name) const {
    const auto loaded = languages();
    if (std::ranges::find(loaded->selectable, loaded->current.name, &Language::name) == loaded->selectable.end())
        return false;
    name = loaded->current.name;
    return true;
}

// --- The languages that have a file ---

int CMultiLingual::installedCount() const {
    const auto loaded = languages();
    return static_cast<int>(loaded->selectable.size()) + loaded->system.has_value();
}

std::string CMultiLingual::languageFileName(int index) const {
    const auto loaded = languages();
    const bool isSystem = loaded->system && index == static_cast<int>(loaded->selectable.size());
    return isSystem ? loaded->system->fileName : language(index).fileName;
}

bool CMultiLingual::isInstalled(std::u16string_view name) const {
    return languages()->find(name) != nullptr;
}

int getLanguageCount() {
    return CMultiLingual::getInstance()->installedCount();
}

uint32_t GetLanguageCharsetMask() {
    constexpr uint32_t ALWAYS = 447;
    constexpr std::pair<std::u16string_view, uint32_t> SCRIPTS[] = {
        {u"Japanese", 1u << 26}, {u"Chinese", 1u << 27}, {u"Korean", 1u << 29 | 1u << 31}};
    uint32_t mask = ALWAYS;
    for (const auto& [name, bits] : SCRIPTS)
        if (CMultiLingual::getInstance()->isInstalled(name))
            mask |= bits;
    return mask;
}
