/*
 * Carries out the commands of ./bench on the simulated phone: it presses keys, moves the handset,
 * reports what display and lamps show, and reads or changes settings. serveSimulatorRequest()
 * finds the handler by the first word of the request and gives it the remaining words. A handler
 * answers with done(), which may carry text or a picture, or with refused() and a sentence for the
 * user.
 */
#include "manager/graphics/simulator/benchCommands.h"

#include <QBuffer>
#include <QImage>
#include <algorithm>
#include <span>

#include "core/keys/keypadKeys.h"
#include "core/messages/applicationIds.h"
#include "core/messages/waitForQueuedMessages.h"
#include "manager/data/settingTable.h"
#include "manager/graphics/display/displayState.h"
#include "manager/graphics/panel/softKeyGuard.h"
#include "manager/graphics/simulator/lamps.h"
#include "manager/graphics/simulator/moduleCommands.h"
#include "manager/graphics/simulator/permitCommand.h"
#include "manager/graphics/simulator/simulatorInput.h"
#include "manager/graphics/simulator/simulatorSettings.h"
#include "manager/graphics/simulator/usbCommand.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/surface/shownTexts.h"
#include "platform/tasks/taskLib.h"

namespace {

using Words = std::span<const std::string>;

SimulatorReply done(std::string content = "") {
    return {true, std::move(content)};
}

SimulatorReply keyNames() {
    std::string names;
    for (const KeypadKey& key : keypadKeys())
        names += std::string(names.empty() ? "" : " ") + key.name;
    return done(names + "\n");
}

// Waits until the phone has handled the previous keys, and accepts a press of this soft key (softKeyGuard.h).
void waitUntilAccepted(KeyCode key) {
    constexpr auto POLL_INTERVAL = 10ms, TIMEOUT = 2000ms;
    if (keyClass(key) != KEY_CLASS_SOFT)
        return;
    waitForQueuedMessages(TASK_UIMGR, TIMEOUT);
    // The focus is read only after the user interface has caught up, since an earlier key may have
    // moved it to another application.
    waitForQueuedMessages(taskOfApplication(displayState.focusApplication), TIMEOUT);
    // Asks again every 10 ms. If taskDelay() fails, the wait ends early and the caller presses the
    // key all the same.
    while (!SoftKeyGuard::instance().acceptsPress(keyIndex(key)))
        if (taskDelay(POLL_INTERVAL) == -1)
            return;
}

// Serves two commands: "key" waits before each soft key until the phone accepts it, "blind"
// presses without waiting. All names are looked up before the first press, so one unknown name
// among several means that no key is pressed.
template <bool READS_LABELS>
SimulatorReply pressKeys(Words names) {
    if (names.empty())
        return keyNames();
    std::vector<KeyCode> keys;
    for (const std::string& name : names) {
        const auto key = std::ranges::find(keypadKeys(), name, &KeypadKey::name);
        if (key == keypadKeys().end())
            return refused("There is no key \"" + name + "\". ./bench key names them all.");
        keys.push_back(key->code);
    }
    for (const KeyCode key : keys) {
        if (READS_LABELS)
            waitUntilAccepted(key);
        // Each key is released before the next is pressed. If the phone refuses one, the keys
        // before it have already taken effect.
        if (!setKeyPressed(key, true) || !setKeyPressed(key, false))
            return refused("The phone does not take keys now.");
    }
    return done();
}

SimulatorReply moveHook(Words state) {
    if (state.size() != 1 || (state[0] != "on" && state[0] != "off"))
        return refused("The handset is \"on\" the hook or \"off\" it.");
    return moveHandset(state[0] == "on" ? HOOK_ON : HOOK_OFF) ? done() : refused("The phone does not take keys now.");
}

SimulatorReply moveComputerCable(Words state) {
    if (state.size() != 1 || (state[0] != "in" && state[0] != "out"))
        return refused("The computer is plugged \"in\" or pulled \"out\".");
    plugComputer(state[0] == "in");
    return done();
}

SimulatorReply displayLevels(Words) {
    return done("backlight " + std::to_string(lcdBacklight()) + " contrast " + std::to_string(lcdContrast()) + "\n");
}

SimulatorReply litLamps(Words) {
    std::string lit;
    // Pattern number 0 counts as not lit. If no lamp is lit, the reply is still a success, with
    // empty text.
    for (const Lamp& lamp : phoneLamps())
        if (const LampPattern& pattern = lampPattern(GetLedPattern(lamp.led)); pattern.number != 0)
            lit += std::string(lamp.name) + ": " + pattern.name + "\n";
    return done(lit);
}

SimulatorReply screenTexts(Words) {
    return done(shownTexts());
}

SimulatorReply screenPicture(Words) {
    QBuffer png;
    png.open(QIODevice::WriteOnly);
    if (!Scene::instance().picture().save(&png, "PNG"))
        return refused("There is no picture.");
    // The string holds the raw bytes of the PNG, zero bytes included, so it must be handled by its
    // length.
    return done(png.data().toStdString());
}

SimulatorReply readSetting(Words name) {
    if (name.size() != 1)
        return refused("Which setting? ./bench get NAME");
    const DATA_TAG tag = getTagByName(name[0]);
    // Tag 0 means that the name is unknown.
    return tag ? done(maskedSettingText(tag) + "\n") : refused("There is no setting \"" + name[0] + "\".");
}

SimulatorReply writeSetting(Words assignment) {
    // The first equals sign separates name and value, so the value may contain more of them: A=b=c
    // sets A to "b=c", and A= passes an empty value. Everything must arrive as a single word.
    const size_t equals = assignment.size() == 1 ? assignment[0].find('=') : std::string::npos;
    if (equals == std::string::npos)
        return refused("Which setting? ./bench set NAME=VALUE");
    const std::string name = assignment[0].substr(0, equals);
    const DATA_TAG tag = getTagByName(name);
    if (!tag)
        return refused("There is no setting \"" + name + "\".");
    return changeSetting(tag, assignment[0].substr(equals + 1)) ? done() : refused(name + " does not take this value.");
}

// A new command needs only a row here. Its function gets the words after the command name.
constexpr struct {
    const char* name;
    SimulatorReply (*serve)(Words arguments);
} COMMANDS[] = {
    {"key", pressKeys<true>},  {"blind", pressKeys<false>}, {"hook", moveHook},      {"lamps", litLamps},
    {"text", screenTexts},     {"screen", screenPicture},   {"get", readSetting},    {"set", writeSetting},
    {"pc", moveComputerCable}, {"display", displayLevels},  {"permit", servePermit}, {"module", serveModule},
    {"power", servePower},     {"usb", serveUsb},
};

}  // namespace

SimulatorReply serveSimulatorRequest(const SimulatorRequest& request) {
    // The test for an empty request must precede request[0]. A request of one word leaves the
    // handler an empty span, which pressKeys() answers with the list of key names.
    for (const auto& command : COMMANDS)
        if (!request.empty() && request[0] == command.name)
            return command.serve(Words(request).subspan(1));
    return refused("./bench without a command says what it can do.");
}
