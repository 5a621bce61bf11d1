/*
 * Shows the languages as a list and switches the phone to another one only after a second page has
 * asked for confirmation. Both pages belong to one screen: buildLines() draws the confirmation
 * while m_languageToConfirm holds a language, and the list otherwise. From the list, choose()
 * closes the screen if the language is already in use, or else sets that member. save() then
 * changes the language, stores its name, notifies the server and requests a backup.
 */
#include "application/options/settings/languageScreens.h"

#include <QString>
#include <algorithm>

#include "application/uimgr/services/language/multiLingual.h"
#include "core/text/utf8Text.h"
#include "core/text/widenedText.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

CMultiLingual& store() {
    return *CMultiLingual::getInstance();
}

// Compares the files of the languages; the call without an argument gives the file in use.
bool isInUse(int language) {
    return store().languageFileName(language) == store().languageFileName();
}

std::u16string fontOf(int language) {
    return widened(store().languageFontName(language));
}

std::u16string fontInUse() {
    return widened(setting<eDATA_NVLANGFONTNAME>());
}

// Returns the name in lower case, without accents and punctuation.
QString sortKey(int language) {
    // Form D splits an accented letter into the letter and a combining mark, which is neither a
    // letter nor a number and so is removed: "Français" becomes "francais".
    QString key =
        QString::fromStdU16String(store().loadLanguageList(language)).normalized(QString::NormalizationForm_D);
    return key.removeIf([](QChar each) { return !each.isLetterOrNumber() && each != u' '; }).toLower();
}

// The current language comes first. While the display shows large text, it is the only one, since the others do not
// support that.
std::vector<int> buildLanguageList() {
    std::vector<int> languages;
    // Without any language file, the built-in language is offered whatever the setting says, so
    // the list starts with at least one entry.
    if (setting<eDATA_LANG0STAT>() == 1 || store().languageCount() == 0)
        languages.push_back(CMultiLingual::BUILT_IN);
    for (int language = 0; language < store().languageCount(); ++language)
        languages.push_back(language);
    if (store().isLargeFontLanguageCurrent() && setting<eDATA_OPTTEXTSIZE>() == 0)
        std::erase_if(languages, [](int language) { return !isInUse(language); });
    // False sorts before true, hence the negation of isInUse(). The sort key decides among the
    // rest.
    std::ranges::stable_sort(languages, {},
                             [](int language) { return std::pair(!isInUse(language), sortKey(language)); });
    return languages;
}

// The small-office call server provides screens in the user's language.
void notifyServer(int language) {
    constexpr int LANGUAGE_EVENT = 255;
    if (isZpxMode)
        ccms_send_key_event(LANGUAGE_EVENT, toUtf8(store().languageDisplayName(language)));
}

// The label is given as characters, and not as a text number as for menuKey(). copy() takes at
// most LABEL_LENGTH of them, so a longer label is cut.
MenuKey textKey(const std::u16string& label, MenuAction act) {
    MenuKey key{{.nType = SOFTKEY_TEXT}, std::move(act)};
    label.copy(key.label.label, D_SOFTKEY::LABEL_LENGTH);
    return key;
}

}  // namespace

MenuPage CLangOptions::buildLines() {
    return m_languageToConfirm ? confirmation(*m_languageToConfirm) : list();
}

MenuPage CLangOptions::list() {
    constexpr int MARK_FIELD = 4;
    const std::vector<int> languages = buildLanguageList();
    // The action keeps its own copy of the list, so a row number still means the language that was
    // drawn there. The list is empty if large text removes the others and no entry is in use.
    const MenuAction chooses = [this, languages] {
        if (!languages.empty())
            choose(languages[selectedRow()]);
    };
    MenuPage page{.subTitle = menuText(TEXT_CONFIRM_LANGUAGE),
                  .prompt = menuText(PROMPT_SELECT_DESIRED_LANGUAGE),
                  .keys = {suggestedKey(SK_SELECT, chooses), {}, {}, menuKey(SK_CANCEL, goesBack())},
                  .confirm = chooses};
    const int lineMode = ordinaryLayout().kind == DisplayLayout::medium ? LINE_LANGUAGE_MEDIUM : LINE_LANGUAGE;
    for (const int language : languages) {
        const std::u16string ownName = store().languageDisplayName(language);
        const bool inUse = isInUse(language);
        // The row of the language in use leaves the third field empty, since its own name is
        // already in the first. In the other rows, the own name stands between the font of that
        // language and the font in use.
        page.rows.push_back(lineRow(lineMode, {inUse ? ownName : store().loadLanguageList(language), fontOf(language),
                                               inUse ? u"" : ownName, fontInUse()}));
        page.rows.back().line.fields[MARK_FIELD].value = inUse ? ICON_CHECK_MARK : ICON_NONE;
    }
    return page;
}

void CLangOptions::choose(int language) {
    // There is nothing to confirm or store for the language in use, but the server is still told.
    if (isInUse(language)) {
        notifyServer(language);
        return showParentScreen();
    }
    const std::string font = store().languageFontName(language);
    store().setLeftToRightSample(font == "Arabic" || font == "Hebrew" ? u"" : store().languageConfirmText(language));
    m_languageToConfirm = language;
    // The row number of the list has no meaning on the confirmation page.
    selectRow(0);
}

// Refuses the OK key, so that a user who cannot read the new language does not confirm it by mistake.
MenuPage CLangOptions::confirmation(int language) {
    const MenuAction saves = [this, language] { save(language); };
    // The question is asked once in each language, and each row ends with the font in use. Both
    // "Yes" keys share one action, as do both "No" keys.
    return {
        .subTitle = menuText(TEXT_CONFIRM_LANGUAGE),
        .rows = {lineRow(LINE_TEXT_IN_FONT, {fontInUse(), menuText(PROMPT_ARE_YOU_SURE), fontInUse()}),
                 lineRow(LINE_TEXT_IN_FONT, {fontOf(language), store().languageConfirmText(language), fontInUse()})},
        .readOnly = true,
        .keys = {menuKey(TEXT_YES, saves), textKey(store().languageYesText(language), saves),
                 menuKey(TEXT_NO, goesBack()), textKey(store().languageNoText(language), goesBack())},
        .confirm = [this] { refuseKey(); }};
}

void CLangOptions::save(int language) {
    store().setLanguage(language);
    setSetting<eDATA_NVLANGUSER>(store().languageDisplayName(language));
    notifyServer(language);
    setBRFlag(eDATA_NVLANGUSER);
    requestBackup();
    showParentScreen();
}
