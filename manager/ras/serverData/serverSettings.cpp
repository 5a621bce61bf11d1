/*
 * Distributes the server's settings to the data store and to the objects that use them.
 * applyServerSettings() pairs the optional fields of an accepted login with the kinds used by
 * later updates, so applyNumber() and applyText() serve both cases. processLoginInfoUpdate()
 * chooses the action by the alternative that the update holds. Only a change of the extension can
 * make the caller wait for the user interface, so those two cases return their own result.
 */
#include "manager/ras/serverData/serverSettings.h"

#include <algorithm>
#include <sstream>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/options.h"
#include "manager/data/dataMgr.h"
#include "manager/data/phoneUser.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/registration/rasEndpoint.h"

namespace {

using Update = nsd::LoginInfoUpdate;

// The option bits restrict the use of the speaker, and reset volumes: see CDataMgr::genericOptionBit1Clear().
void applyAudioOptionBits(const nsd::GenericOptions& options) {
    setSetting<eDATA_ENABLEPROGRAMMING>(1);
    // The task hears of the options only if the update reports a change, not each time the server
    // repeats them.
    if (CDataMgr::getInstance()->updateGenericOptions(options.options, options.mask))
        sendToTask(TASK_OPTIONS, OPTION_BITS_CHANGED);
}

void setSnmpManagers(std::string addresses) {
    // Both separators are accepted, and empty parts are skipped: "a;b,,c" gives a, b and c.
    std::ranges::replace(addresses, ';', ',');
    std::istringstream stream(addresses);
    CServerList managers;
    for (std::string address; std::getline(stream, address, ',');)
        if (!address.empty())
            managers.setFromString(address);
    // Replaces the whole list, so an empty text removes all managers. It must be stored before the
    // SNMP settings are applied.
    setting<eDATA_SNMPADD>() = managers;
    applySnmpSettings();
}

// These two apply settings both from an accepted login and from later updates.
void applyNumber(uint16_t kind, uint32_t number) {
    if (kind == Update::primaryFlags) {
        // Only the low 8 bits are kept: 0x1FF is stored as 0xFF.
        setSetting<eDATA_PROGRAMFLAGS>(static_cast<uint8_t>(number));
    } else if (kind == Update::groupID) {
        setSetting<eDATA_GROUP>(number);
        setSetting<eDATA_NVGROUP>(number);
    }
}

void applyText(uint16_t kind, const std::string& text, LoginDialogue& dialogue) {
    switch (kind) {
        case Update::snmpCommunityString:
            if (setSetting<eDATA_SNMPSTRING>(text))
                applySnmpSettings();
            break;
        case Update::snmpaddr:
            setSnmpManagers(text);
            break;
        case Update::procPswd:
            setSetting<eDATA_PROCPSWD>(text);
            setSetting<eDATA_NVPROCPSWD>(text);
            break;
        case Update::uiLanguage:
            dialogue.useLanguage(text);
            break;
        case Update::backupFileName:
            setCallServerBackupFile(text, BackupFileEvent::CHANGED);
            break;
    }
}

void changeCredentials(const std::string& extension, const std::string& password, RasEndpoint& ras) {
    ras.client.extension = extension;
    ras.client.password = password;
    // The saved session must not outlive the credentials that it was made with.
    RasSecurity::resetSavedSession();
    storeCurrentCredentials({extension, password});
}

NextStep setTerminalService(TerminalService service, RasEndpoint& ras) {
    // The caller has to wait only if the login object accepts the change of service.
    return ras.login.SetTerminalService(service) ? NextStep::AWAIT_UI : NextStep::NOTHING;
}

NextStep clearExtension(RasEndpoint& ras) {
    logNotice("The call server takes the extension away");
    ras.phone.forceOnHook();
    ras.dialogue.useSystemLanguage();
    dropWaitingBackup();
    // If ownerWaits() is true, changeUser() takes over. The steps below are then left out, as they
    // would leave the phone without any user.
    if (ownerWaits(phoneUser())) {
        changeUser({UserChangeReason::refusal});
        return NextStep::NOTHING;
    }
    // Nobody takes over, so the user, the credentials and the saved session all go before the
    // phone changes to the UNNAMED service.
    clearCurrentUser();
    ras.client.extension.clear();
    ras.client.password.clear();
    RasSecurity::resetSavedSession();
    ras.dialogue.onUserLeaves();
    ras.phone.onExtensionRemoved();
    return setTerminalService(TerminalService::UNNAMED, ras);
}

NextStep applyExtension(const nsd::NewExtPwd& user, RasEndpoint& ras) {
    // A missing password means that the current one stays valid, also for a new extension.
    changeCredentials(user.userExtension, user.userPassword.value_or(ras.client.password), ras);
    // A different extension than the stored one needs the full change of service. For the same
    // extension, only the password can be new: it is stored and committed at once, and the user
    // interface has nothing to handle.
    if (user.userExtension != setting<eDATA_NVPREVPHONEXT>())
        return setTerminalService(TerminalService::FULL, ras);
    setSetting<eDATA_NVPREVPHONEPSWD>(ras.client.password);
    CDataMgr::getInstance()->commit();
    return NextStep::NOTHING;
}

}  // namespace

void applyServerSettings(const nsd::LoginAccepted& accepted, LoginDialogue& dialogue) {
    // Absent fields are skipped, so the settings they belong to keep their values.
    for (const auto& [kind, number] :
         {std::pair(Update::primaryFlags, accepted.primaryFlags), std::pair(Update::groupID, accepted.groupID)})
        if (number)
            applyNumber(kind, *number);
    if (accepted.genericOptions)
        applyAudioOptionBits(*accepted.genericOptions);
    for (const auto& [kind, text] :
         {std::pair(Update::snmpCommunityString, accepted.snmpCommunityString),
          std::pair(Update::snmpaddr, accepted.snmpaddr), std::pair(Update::procPswd, accepted.procPswd),
          std::pair(Update::uiLanguage, accepted.uiLanguage)})
        if (text)
            applyText(kind, *text, dialogue);
    // Does not go through applyText(), which would report the name as CHANGED instead of received
    // at registration.
    if (accepted.backupFileName)
        setCallServerBackupFile(*accepted.backupFileName, BackupFileEvent::AT_REGISTRATION);
}

void applyButtons(const std::vector<nsd::ButtonRecord>& records, RasEndpoint& ras) {
    // The table must be filled first, since the phone takes both the types and the labels from it.
    ras.buttons.ReceivedButtonInfo(records);
    ras.phone.setButtonTypes(ras.buttons);
    ras.phone.setButtonLabels(ras.buttons);
}

NextStep processLoginInfoUpdate(const Update& update, RasEndpoint& ras) {
    // This alternative is recognised by its number, not by the type of its content.
    if (asn1::alternativeOf(update) == Update::forgetExtPwd)
        return clearExtension(ras);
    if (const auto* user = std::get_if<nsd::NewExtPwd>(&update))
        return applyExtension(*user, ras);

    // An update holds one alternative, so at most one branch runs, and an alternative without a
    // branch has no effect. Numbers and texts share one type each, so they bring along the number
    // of their alternative for applyNumber() and applyText() to test. The phase keeps a VLAN in an
    // update from restarting the phone.
    if (const auto* qos = std::get_if<std::vector<nsd::QoSParameterValue>>(&update))
        ras.qos.parseQosSeq(*qos, ServerQos::Phase::AFTER_REGISTRATION);
    else if (const auto* alternates = std::get_if<std::vector<nsd::AlternateGatekeeper>>(&update))
        ras.search.ReceivedGatekeeperListFromUpdate(*alternates);
    else if (const auto* recovery = std::get_if<nsd::SignalingChannelRecovery>(&update))
        ras.channel.setLinkRecovery(*recovery);
    else if (const auto* buttons = std::get_if<std::vector<nsd::ButtonRecord>>(&update))
        applyButtons(*buttons, ras);
    else if (const auto* options = std::get_if<nsd::GenericOptions>(&update))
        applyAudioOptionBits(*options);
    else if (const auto* number = std::get_if<asn1::NumberAlternative>(&update))
        applyNumber(number->alternative, number->value);
    else if (const auto* text = std::get_if<asn1::TextAlternative>(&update))
        applyText(text->alternative, text->text, ras.dialogue);
    return NextStep::NOTHING;
}
