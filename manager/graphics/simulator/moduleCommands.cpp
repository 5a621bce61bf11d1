/*
 * Turns the words of a command into calls on the simulated modules or the power supply, and the
 * outcome into a reply. serveModule() chooses the action by the first word and passes on the rest,
 * so plug() and press() see only their own arguments. Kinds, keys and supplies are checked here,
 * but whether there is room for a module, or a module with that number, is decided by
 * plugModule(), pullModule() and pressModule().
 */
#include "manager/graphics/simulator/moduleCommands.h"

#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <cstdlib>

#include "core/keys/lampRate.h"
#include "core/product/modelType.h"
#include "manager/graphics/simulator/lamps.h"
#include "manager/graphics/simulator/modulePanels.h"
#include "platform/board/power.h"
#include "platform/simulator/moduleChain.h"
#include "platform/tables/rowFor.h"

namespace {

struct KindName {
    const char* name;
    SimulatedModule::Kind kind;
};
// The first row is also the kind that plug() takes if none is given.
constexpr KindName KINDS[] = {
    {"standard", SimulatedModule::standard}, {"rvk12", SimulatedModule::rvk12}, {"lrv24", SimulatedModule::lrv24}};

// Each part begins with a comma because listModules() puts it behind the number of the key: icon 5
// that flashes gives ", icon 5 flashes". An empty result means that the key has nothing to show
// and gets no line.
std::string shownBy(const SimulatedModule::Key& key) {
    constexpr int BLANK_ICON = 1;
    std::string shown;
    if (key.lamps[0] != 0)
        shown += std::string(", status ") + nameOf(LampRate{key.lamps[0]});
    if (key.lamps[1] != 0)
        shown += std::string(", select ") + nameOf(LampRate{key.lamps[1]});
    if (key.icon > BLANK_ICON)
        shown += ", icon " + std::to_string(key.icon) + (key.flashes ? " flashes" : "");
    return shown;
}

// Without modules the list is empty, which still counts as success.
SimulatorReply listModules() {
    std::string list;
    for (int number = 1; const SimulatedModule::Face& face : moduleDisplays()) {
        list += "module " + std::to_string(number++) + ", " + rowFor(KINDS, face.kind).name;
        list += face.isOn
                    ? ": light " + std::to_string(face.light) + " contrast " + std::to_string(face.contrast) + "\n"
                    : ": without power\n";
        for (int key = 1; key <= SimulatedModule::KEYS; ++key)
            if (const std::string shown = shownBy(face.keys[key - 1]); !shown.empty())
                list += "key " + std::to_string(key) + shown + "\n";
    }
    return {true, list};
}

SimulatorReply modulePicture() {
    constexpr int HEIGHT = 640;
    ModulePanels panels(HEIGHT);
    // size() depends on the modules that refresh() has read, so this comes first. Without modules
    // the width is 0, which makes the image null.
    panels.refresh();
    QImage picture(panels.size(), QImage::Format_RGB32);
    if (picture.isNull())
        return refused("There is no module.");
    picture.fill(Qt::white);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    // Step 0 is the start of each pattern, so a picture does not depend on the moment: "wink" is
    // lit in it, "inverted flash" is dark.
    panels.paint(painter, 0);
    // The painter has to let go of the picture before it is saved.
    painter.end();
    QBuffer png;
    png.open(QIODevice::WriteOnly);
    picture.save(&png, "PNG");
    return {true, png.data().toStdString()};
}

SimulatorReply plug(std::span<const std::string> words) {
    if (!supportsModules())
        return refused("This model takes no modules.");
    const std::string name = words.empty() ? KINDS[0].name : words[0];
    // std::atoi() returns 0 for a word that is not a number, the same as for a missing one.
    const int need = words.size() > 1 ? std::atoi(words[1].c_str()) : 0;
    for (const KindName& each : KINDS)
        if (name == each.name)
            return plugModule(each.kind, need) ? SimulatorReply{true} : refused("There is no room for one more.");
    return refused("A module is of the kind \"standard\", \"rvk12\" or \"lrv24\".");
}

SimulatorReply press(std::span<const std::string> words) {
    if (words.size() != 2)
        return refused("Which module, and which key? ./bench module press 1 5");
    const int key = words[1] == "label" ? SimulatedModule::LABEL_KEY : std::atoi(words[1].c_str());
    // A key that is not a number becomes 0, outside the range from 1 to KEYS. The number of the
    // module is not checked here; pressModule() returns false if it does not accept it.
    const bool hasKey = key == SimulatedModule::LABEL_KEY || (key >= 1 && key <= SimulatedModule::KEYS);
    return hasKey && pressModule(std::atoi(words[0].c_str()), key) ? SimulatorReply{true}
                                                                   : refused("There is no such key.");
}

}  // namespace

SimulatorReply serveModule(std::span<const std::string> words) {
    if (words.empty())
        return listModules();
    if (words[0] == "picture")
        return modulePicture();
    if (words[0] == "in")
        return plug(words.subspan(1));
    if (words[0] == "out")
        return pullModule() ? SimulatorReply{true} : refused("There is no module.");
    if (words[0] == "press")
        return press(words.subspan(1));
    return refused("A module is plugged \"in\" or pulled \"out\", or its keys are \"press\"ed.");
}

SimulatorReply servePower(std::span<const std::string> words) {
    if (words.size() == 1 && words[0] == "switch") {
        movePowerSwitch();
        return {true};
    }
    // The word is compared as text with the decimal value of each source, so "384" matches but
    // "0384" does not.
    for (const PowerSource source : {POWER_OF_CLASS_1, POWER_OF_CLASS_2, POWER_OF_CLASS_3, POWER_OF_ADAPTER})
        if (words.size() == 1 && words[0] == std::to_string(source)) {
            plugPower(source);
            return {true};
        }
    return refused("The supply gives 384, 649, 1295 or 1500; \"switch\" moves the switch on the back.");
}
