/*
 * Keeps a record for each connected module and takes it through two stages: registered, then
 * powered. The link reports connections, messages and losses through the callbacks, and the
 * dialogue in the record decides what each message or timeout means. Before power is granted, the
 * module gets only the power query; after that, its ModuleDisplay chooses what to send. update()
 * drives all of this and gives each free module one message at most, so its caller must come back
 * at nextUpdate().
 */
#include "manager/module/modMgrL3.h"

#include <algorithm>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/messages/to/powerManager.h"
#include "manager/module/moduleKeys.h"

using namespace std::chrono_literals;

void CModMgrL3::connected(int place, ModuleKind kind) {
    m_modules[place] = std::make_unique<Module>(kind);
    // The query stays in the record until it is confirmed, so sendNextMessage() repeats it if the
    // module was busy and dropped it.
    m_modules[place]->powerQuery = ModuleMessage{TO_MODULE, QUERY, {PROPERTY_POWER}};
}

void CModMgrL3::disconnected(int place) {
    if (!m_modules[place])
        return;
    // The power manager's messages count places from 1: place 0 is reported as 1, and ModuleTask
    // subtracts 1 again when power is granted.
    sendToTask(TASK_POWERMANAGER, MODULE_GONE, place + 1);
    // Empties the place first, so that reportModules() no longer counts this module.
    const auto gone = std::move(m_modules[place]);
    ModuleBoard::instance().setInfo(place, std::nullopt);
    if (gone->display)
        reportModules();
}

void CModMgrL3::grantPower(int place) {
    // The module may have gone before its power was granted. A repeated grant is ignored too, as a
    // new ModuleDisplay would start the whole setup again.
    if (place < 0 || place >= MODULE_PLACES || !m_modules[place] || m_modules[place]->display)
        return;
    Module& module = *m_modules[place];
    module.display = std::make_unique<ModuleDisplay>(module.kind);
    ModuleBoard::instance().loadLevels(place);
    ModuleBoard::instance().setInfo(place, module.info);
    reportModules();
}

// The count includes all places up to the last module. One in between may be missing for a moment.
void CModMgrL3::reportModules() const {
    ModulesMsg modules;
    for (int place = MODULE_PLACES - 1; place >= 0; --place)
        if (const auto& module = m_modules[place]; module && module->display) {
            // The loop runs downwards, so the lowest place sets firstKind last. With powered
            // modules at places 0 and 2, count becomes 3 and firstKind is the kind at place 0.
            modules.count = std::max(modules.count, place + 1);
            modules.firstKind = static_cast<int>(module->kind);
        }
    for (const int task : {TASK_PHONE, TASK_OPTIONS, TASK_CRAFT, TASK_REMOTEAPP})
        sendToTask(task, MODULES_CHANGED, modules);
}

// --- From the modules ---

void CModMgrL3::received(int place, OctetView message, Time now) {
    // The place must hold a module, so the link may call this only between connected() and
    // disconnected().
    handleResult(place, m_modules[place]->dialogue.handle(message, now));
}

void CModMgrL3::handleResult(int place, const ModuleDialogue::Result& result) {
    Module& module = *m_modules[place];
    if (!result.reply.empty())
        m_link.sendFrame(place, result.reply);
    // Without a display, only the power query can have been sent. If power is granted before the
    // query is confirmed, the confirmation goes to the display, which has no action stored yet and
    // ignores it.
    if (result.outcome == ModuleDialogue::Result::confirmed) {
        if (module.display)
            module.display->onConfirmed();
        else
            module.powerQuery.reset();
    } else if (result.outcome == ModuleDialogue::Result::lost) {
        logWarning("Button module %d confirms no message", place + 1);
        // This calls disconnected(), which destroys the record that `module` refers to, so nothing
        // may use it afterwards.
        return m_link.disconnect(place);
    }
    if (result.received)
        handleMessage(place, *result.received);
}

void CModMgrL3::handleMessage(int place, const ModuleMessage& message) {
    Module& module = *m_modules[place];
    if (const auto power = readModulePower(message)) {
        sendToTask(TASK_POWERMANAGER, MODULE_WANTS_POWER, {place + 1, static_cast<int>(module.kind), *power});
    } else if (const auto name = readModuleName(message)) {
        module.info.name = *name;
    } else if (const auto version = readModuleVersion(message)) {
        module.info.version = *version;
    }
    // Without power, key presses are dropped, and the info waits in the record until grantPower()
    // publishes it.
    if (!module.display)
        return;
    ModuleBoard::instance().setInfo(place, module.info);
    if (message.type == TO_DISPLAY && message.command == KEY_PRESS && !message.payload.empty())
        handleModuleKey(place, message.payload[0]);
}

// --- To the modules ---

void CModMgrL3::update(Time now) {
    // Comes first because it may drop modules, whose places the loop then skips.
    m_link.checkTime(now);
    ModuleBoard::instance().beginUpdate();
    for (int place = 0; place < MODULE_PLACES; ++place) {
        if (m_modules[place])
            handleResult(place, m_modules[place]->dialogue.checkTime(now));
        // Tests the place again, since handleResult() may just have disconnected the module.
        if (m_modules[place] && m_modules[place]->dialogue.isFree())
            sendNextMessage(place, now);
    }
}

void CModMgrL3::sendNextMessage(int place, Time now) {
    Module& module = *m_modules[place];
    // A label time left over from an earlier call would keep nextUpdate() in the past while a
    // message is unconfirmed.
    module.nextLabels.reset();
    if (!module.display) {
        if (module.powerQuery)
            send(place, *module.powerQuery, now);
        return;
    }
    const ModuleContent content = ModuleBoard::instance().content(place);
    // If nothing is to be sent but labels changed less than a second ago, an update is scheduled
    // for the moment they are due.
    if (const auto message = module.display->nextMessage(content, now))
        send(place, *message, now);
    else if (ModuleDisplay::labelsDue(content) > now)
        module.nextLabels = ModuleDisplay::labelsDue(content);
}

// Skips a message that is too long. Otherwise it would be treated as unconfirmed, and the module would be disconnected.
void CModMgrL3::send(int place, const ModuleMessage& message, Time now) {
    Module& module = *m_modules[place];
    if (m_link.sendFrame(place, module.dialogue.send(message, now)))
        return;
    // cancelSend() frees the dialogue again. onConfirmed() makes the display record the message as
    // done; otherwise nextMessage() would return the same one each time.
    logFailure("Message %d is too long for button module %d", message.command, place + 1);
    module.dialogue.cancelSend();
    if (module.display)
        module.display->onConfirmed();
}

CModMgrL3::Time CModMgrL3::nextUpdate() const {
    std::optional<Time> next = m_link.nextCheck();
    const auto consider = [&next](std::optional<Time> time) {
        if (time && (!next || *time < *next))
            next = time;
    };
    for (const auto& module : m_modules)
        if (module) {
            consider(module->dialogue.nextCheck());
            consider(module->nextLabels);
        }
    return next.value_or(Time::max());
}
