#include "application/53xx/phone/standInPhone.h"

#include <algorithm>
#include <array>
#include <ctime>
#include <utility>

#include "application/uimgr/services/focusRequests.h"
#include "core/locks/bootSemaphores.h"
#include "core/messages/applicationIds.h"
#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/messages/to/topLine.h"
#include "core/net/ipv6Address.h"
#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "manager/graphics/screen/viewManager.h"
#include "manager/resources/texts/textIds.h"

namespace {

// That of IPv4 where there are both; empty without any.
std::string ownAddress() {
    CDataMgr& settings = *CDataMgr::getInstance();
    if (const uint32_t ipv4 = settings.getValue_ulong(eDATA_IPADD))
        return ipv4Text(ipv4);
    const std::string ipv6 = settings.getValue_str(eDATA_IPADDV6STR);
    return is_ipv6_text_unspecified(ipv6) ? "" : ipv6;
}

std::u16string textOf(int id) {
    DisplayLock lock;
    return languageText(id);
}

class StandInScreen : private CInterfaceScrollPanel {
public:
    StandInScreen() : m_panel(*CViewManager::getInstance()->getPanel(TASK_PHONE, 0, 0)) {
        m_panel.setScrollInterface(this);
        m_panel.setTitleMLS(TEXT_PHONE);
        m_panel.setHighlightMode(false);
        m_panel.appendLines(LINES, false);
    }
    ~StandInScreen() { m_panel.setScrollInterface(nullptr); }

    void watchAddress() {
        const std::string address = ownAddress();
        if (std::exchange(m_shownAddress, address) != address)
            m_panel.invalidateScreen();
    }

    void changeLanguage() { m_panel.invalidateScreen(); }

    void show() {
        m_panel.invalidateScreen();
        CViewManager::getInstance()->setCurrentScrollPanel(TASK_PHONE, 0, 0);
        CViewManager::getInstance()->showScreen(TASK_PHONE);
    }

private:
    enum Line { MODEL, ADDRESS, CALL_SERVER, LINES };

    std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
        const std::string address = ownAddress();
        switch (line) {
            case MODEL:
                return fill(TEXT_MODEL, widened(CDataMgr::getInstance()->getValue_str(eDATA_MODEL4)));
            case ADDRESS:
                return fill(TEXT_ADDRESS, address.empty() ? textOf(TEXT_WAITING) : widened(address));
            case CALL_SERVER:
                return fill(TEXT_NO_CALL_SERVER, u"");
        }
        return std::nullopt;
    }

    std::optional<StatusLineRecord> fill(int label, const std::u16string& value) {
        StatusLineRecord record;
        record.lineMode = LINE_DETAIL_NUMBER;
        record.fields[0].setText(textOf(label).c_str());
        record.fields[1].setText(value.c_str());
        return record;
    }

    CScrollPanel& m_panel;
    std::string m_shownAddress;
};

std::string localTime(const char* format) {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    ::localtime_r(&now, &local);
    std::array<char, 32> text{};
    std::strftime(text.data(), text.size(), format, &local);
    return text.data();
}

void showTime(const std::string& text) {
    sendToTask(TASK_TOPLINE, TOP_LINE_DATE, {widened(text)});
}

}  // namespace

std::string machineTime() {
    // In English, whatever the language of the machine.
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    return MONTHS[std::stoi(localTime("%m")) - 1] + localTime(" %e %H:%M:%S");
}

int standInPhone() {
    StandInScreen screen;
    const auto take = [&](const TaskMessage& message) {
        if (const auto focus = message.get(FOCUS_SET)) {
            if (focus->gained)
                screen.show();
            acknowledgeFocus(*focus);
        } else if (message.is(LANGUAGE_CHANGED)) {
            screen.changeLanguage();
        }
        return true;  // the rest is meant for the phone application
    };
    std::string shownTime;
    const auto refresh = [&] {
        const std::string time = localTime("%H:%M   %m/%d   ");
        if (std::exchange(shownTime, time) != time)
            showTime(time);
        screen.watchAddress();
        return Deadline::in(std::chrono::seconds(1));
    };
    semGive(bootSemaphores.phoneReady);
    return Inbox(TASK_PHONE).serve({.take = take, .doWhatIsDue = refresh});
}
