#include "application/craft/debug/debugProcedure.h"

#include <algorithm>

#include "application/craft/debug/configurationStatus.h"
#include "application/craft/noticeScreen.h"
#include "bsp/dspg/src/debugAccess.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/data/settingTable.h"
#include "manager/maint/ssh/sshdManager.h"
#include "manager/module/modMgr.h"

namespace {

// In the order in which changes are applied.
constexpr const DebugValue* VALUES[] = {&PORT_MIRRORING,     &SERIAL_PORT,     &SSH,           &LOG_TO_FILE,
                                        &SIGNALING_OVER_TLS, &SERVICE_CONTROL, &SERVICE_RECORD};

bool hasDefaultCode() {
    return setting<eDATA_NVPROCPSWD>() == allSettings()[*settingRow(eDATA_NVPROCPSWD)].defaultText;
}

void uploadReports() {
    for (const PhoneReportKind kind : {PhoneReportKind::phone, PhoneReportKind::audio})
        sendToTask(TASK_BACKUPRESTORE, UPLOAD_REPORT, kind);
}

}  // namespace

void DebugProcedure::open() {
    m_isReadOnly = hasDefaultCode();
    for (const DebugValue* value : VALUES)
        m_values[value] = value->read();
}

MenuPage DebugProcedure::buildLines() {
    const std::vector<Item> shown = items();
    const Item& selected = shown[selectedRow()];
    MenuPage page{.title = TEXT_DEBUG_PROCEDURE,
                  .prompt = selected.prompt,
                  .keys = {m_changedValues.empty() ? MenuKey{} : menuKey(SK_SAVE, [this] { save(); }), selected.change,
                           selected.other, menuKey(SK_CANCEL, goesBack())},
                  .confirm = [this] { refuseKey(); }};
    for (const Item& item : shown)
        page.rows.push_back(item.row);
    return page;
}

std::vector<DebugProcedure::Item> DebugProcedure::items() {
    constexpr int FINGERPRINT = 5;  // the index of the row, which is not shown in FIPS mode
    const auto showsStatus = [this] { openOnTop(std::make_unique<ConfigurationStatus>()); };
    MenuKey verifies{{.nType = SOFTKEY_OWN_TEXT, .label = u"Verify"}, showsStatus};
    const auto showsKey = [this] {
        openOnTop(std::make_unique<NoticeScreen>(TEXT_SSH_FINGERPRINT, widened(get_ssh_host_key_fingerprint())));
    };
    std::vector<Item> all{itemOf(SERIAL_PORT),
                          itemOf(LOG_TO_FILE),
                          itemOf(u"Phone Report", u"", m_isReadOnly ? MenuKey{} : menuKey(SK_CREATE, uploadReports)),
                          itemOf(PORT_MIRRORING),
                          itemOf(SSH),
                          itemOf(u"SSH Fingerprint", menuText(PROMPT_PRESS_DETAILS_TO_VIEW_THE_FINGERPRINT).c_str(),
                                 menuKey(SK_DETAILS, showsKey)),
                          itemOf(SIGNALING_OVER_TLS),
                          itemOf(SERVICE_CONTROL),
                          itemOf(SERVICE_RECORD),
                          itemOf(u"Configuration Status", u"Press Verify to check config status", std::move(verifies))};
    if (setting<eDATA_FIPS_ENABLED>() != 0)
        all.erase(all.begin() + FINGERPRINT);
    return all;
}

DebugProcedure::Item DebugProcedure::itemOf(const DebugValue& value) {
    Item item{valueRow(value.label.text(), value.textOf(m_values[&value]))};
    if (m_isReadOnly) {
        item.prompt = menuText(TEXT_DEBUG_PROCEDURE_VIEW_ONLY);
    } else if (value.mayChange && !value.mayChange()) {
        item.prompt = u"This option cannot be changed";
    } else {
        item.prompt = menuText(PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING);
        item.row.act = [this, &value] { change(value); };
        item.change = suggestedKey(SK_CHANGE, item.row.act);
    }
    return item;
}

DebugProcedure::Item DebugProcedure::itemOf(const char16_t* label, const char16_t* prompt, MenuKey key) const {
    const MenuAction act = key.act;
    const int title = m_isReadOnly ? TEXT_DEBUG_PROCEDURE_VIEW_ONLY : TEXT_DEBUG_PROCEDURE;
    return {menuRow(label, act), *prompt ? prompt : menuText(title), {}, std::move(key)};
}

void DebugProcedure::change(const DebugValue& value) {
    int& shown = m_values[&value];
    if (&value == &SERIAL_PORT && shown == SERIAL_FOR_MODULES && modmgr_count_modules() > 0)
        return openOnTop(std::make_unique<NoticeScreen>(TEXT_INFORMATION, u"Disconnect adjunct to change mode"));
    shown = value.next(shown);
    if (std::ranges::find(m_changedValues, &value) == m_changedValues.end())
        m_changedValues.push_back(&value);
}

void DebugProcedure::save() {
    for (const DebugValue* value : VALUES)
        if (std::ranges::find(m_changedValues, value) != m_changedValues.end())
            value->store(m_values[value]);
    showParentScreen();
}
