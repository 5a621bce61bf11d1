#include "application/craft/craftMenu.h"

#include "application/craft/craftSession.h"
#include "application/craft/debug/debugProcedure.h"
#include "application/craft/procedures/actions.h"
#include "application/craft/procedures/addressProcedure.h"
#include "application/craft/procedures/selections.h"
#include "application/craft/procedures/selfTest.h"
#include "application/craft/procedures/textViewer.h"
#include "application/craft/procedures/valueEntries.h"
#include "application/craft/procedures/viewProcedure.h"
#include "application/craft/procedures/vpnProcedure.h"
#include "application/options/settings/levelScreens.h"
#include "application/uimgr/services/focusRequests.h"
#include "core/log/eventLog.h"
#include "core/messages/to/craft.h"
#include "core/process/reboot.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/setting.h"

namespace {

template <typename Screen>
std::unique_ptr<MenuScreen> make() {
    return std::make_unique<Screen>();
}

struct Procedure {
    const char16_t* label;
    const char* logName;
    std::unique_ptr<MenuScreen> (*make)();
    bool (*isShown)() = nullptr;  // nullptr if it is always shown
};

// clang-format off
constexpr Procedure PROCEDURES[] = {
    {u"802.1X",        "802.1X",   makeDot1xProcedure},
    {u"ADDR",          "ADDR",     make<AddressProcedure>},
    {u"AGC",           "AGC",      makeGainProcedure},
    {u"CLEAR",         "CLEAR",    makeClearProcedure},
    {u"CONT",          "CONTRAST", makeContrastProcedure, hasAnyContrast},
    {u"DEBUG",         "DEBUG",    make<DebugProcedure>},
    {u"GROUP",         "GROUP",    makeGroupProcedure},
    {u"HSEQUAL",       "HSEQUAL",  makeEqualizationProcedure},
    {u"INT",           "INT",      makeInterfaceProcedure},
    {u"LOG",           "LOG",      makeSyslogProcedure},
    {u"LOGOUT",        "LOGOUT",   makeLogoutProcedure},
    {u"MLS",           "MLS",      make<TextViewer>},
    {u"RESET VALUES",  "RESET",    makeResetProcedure},
    {u"RESTART PHONE", "RESTART",  makeRestartProcedure},
    {u"SIG",           "SIG",      makeSignalingProcedure},
    {u"SSON",          "SSON",     makeSiteOptionProcedure},
    {u"TEST",          "TEST",     make<SelfTest>},
};
// clang-format on
constexpr Procedure VIEW = {u"VIEW", "VIEW", make<ViewProcedure>};
constexpr Procedure VPN = {u"VPN", "VPN", makeVpnProcedure};

class CraftMenu : public MenuScreen {
public:
    MenuPage buildLines() override {
        MenuPage page{.title = TEXT_CRAFT_PROCEDURES,
                      .prompt = menuText(PROMPT_SELECT_PROCEDURE_AND_PRESS_START),
                      .keys = {suggestedKey(SK_START, changesSelected()), {}, {}, menuKey(SK_EXIT, [] { leave(); })}};
        const bool isReadOnly = setting<eDATA_NVPROCSTAT>() != 0 && !m_addressIsTaken;
        if (!isReadOnly)
            for (const Procedure& procedure : PROCEDURES)
                if (!procedure.isShown || procedure.isShown())
                    page.rows.push_back(rowOf(procedure));
        page.rows.push_back(rowOf(VIEW));
        if (!isReadOnly)
            page.rows.push_back(rowOf(VPN));
        return page;
    }

    // After an address conflict, the technician must be able to change the address regardless of PROCSTAT.
    bool handle(const TaskMessage& message) override {
        m_addressIsTaken |= message.is(ADDRESS_IS_TAKEN);
        return message.is(ADDRESS_IS_TAKEN);
    }

private:
    MenuRow rowOf(const Procedure& procedure) {
        return menuRow(procedure.label, [this, &procedure] {
            logInfo("User entered Craft %s Local Procedure", procedure.logName);
            openOnTop(procedure.make());
        });
    }

    // If the menu was opened during startup (craftActiveFlag), that is still blocked, so the phone must restart.
    static void leave() {
        releaseFocus(UIAPP_CRAFT);
        if (craftSession.restartIsDue || craftActiveFlag)
            rebootBetweenCalls("Reboot due adress change");
    }

    bool m_addressIsTaken = false;
};

constexpr MenuScreenRow SCREENS[] = {{CraftScreenId::mainMenu, CraftScreenId::none, make<CraftMenu>},
                                     {CraftScreenId::vpn, CraftScreenId::none, makeVpnProcedureByCode}};

}  // namespace

std::span<const MenuScreenRow> craftScreens() {
    return SCREENS;
}
