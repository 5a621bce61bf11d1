#include "manager/maint/productionTest/stationCommands.h"

#include <cerrno>
#include <cstdlib>
#include <iterator>

#include "core/keys/keyCodes.h"
#include "core/log/formatText.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/messages/to/audio.h"
#include "core/product/modelType.h"
#include "manager/data/settingTable.h"
#include "manager/graphics/simulator/lamps.h"
#include "manager/graphics/simulator/simulatorSettings.h"
#include "manager/graphics/surface/scene.h"
#include "platform/board/board.h"
#include "platform/tasks/taskLib.h"

using namespace std::chrono_literals;

namespace {

// --- Lamps ---

struct LampRow {
    char command;
    int led;
    const char* prefix;
    const char* whenOff;
};
constexpr LampRow LAMPS[] = {
    {'m', LAMP_MUTE, "MUTE_", "mute_off"},    {'s', LAMP_SPEAKER, "SPKR_", "spkr_off"},
    {'w', LAMP_MESSAGE, "MSGW_", "msgw_off"}, {'h', LAMP_HEADSET, "HEDS_", "heds_off"},
    {'r', LAMP_RINGER, "RING_", "ring_off"},  {'\0', LAMP_HISTORY, "CLOG_", "clog_off"},
};

const char* LedStateText(int pattern) {
    constexpr const char* TEXTS[] = {"OFF", "ON ", "WK ", "IW ", "FL ", "IF ", "FT ", "BF ", "   ", "LS "};
    return pattern >= 0 && pattern < std::ssize(TEXTS) ? TEXTS[pattern] : "   ";
}

std::string stateOf(const LampRow& lamp) {
    constexpr int OFF = 0, ON = 1, FLASH = 4;
    const int pattern = GetLedPattern(lamp.led);
    const bool isLit = lamp.led == LAMP_RINGER ? pattern == ON || pattern == FLASH : pattern != OFF;
    return isLit ? std::string(lamp.prefix) + LedStateText(pattern) : lamp.whenOff;
}

std::string allLamps() {
    std::string text;
    for (const LampRow& lamp : LAMPS)
        text += stateOf(lamp) + "  ";
    text += "\n\nLine appearance LEDs state:\n";
    for (int line = 0; line < 8; line++)
        text +=
            formatText("LAP%d_R_%s  LAP%d_G_%s\n", line + 1, LedStateText(GetLedPattern(LAMP_FIRST_LINE_RED + line)),
                       line + 1, LedStateText(GetLedPattern(LAMP_FIRST_LINE_GREEN + line)));
    return text;
}

// --- Keys ---

// "k 0x600": decimal, hexadecimal or octal.
std::optional<int> numberIn(std::string_view command) {
    const std::string text(command.substr(1));
    char* end = nullptr;
    errno = 0;
    const long number = std::strtol(text.c_str(), &end, 0);
    const bool isNumber = text.starts_with(' ') && end != text.c_str() && errno == 0;
    return isNumber && number >= 0 && number <= 0xFFFF ? std::optional(static_cast<int>(number)) : std::nullopt;
}

bool pressKey(int code) {
    constexpr auto PRESS_TIME = 120ms;
    if (!isKeyCode(code) || !sendToTask(TASK_UIMGR, KEY_PRESSED, {.keyCode = code}))
        return false;
    taskDelay(PRESS_TIME);
    return sendToTask(TASK_UIMGR, KEY_RELEASED, {.keyCode = code});
}

bool moveHook(bool lifted) {
    return sendToTask(TASK_AUDIO, lifted ? HANDSET_LIFTED : HANDSET_REPLACED);
}

// --- Settings ---

std::string readSetting(const std::string& name) {
    const DATA_TAG tag = getTagByName(name);
    return tag ? maskedSettingText(tag) : "ERROR: INVALID PARAMETER NAME!\n";
}

std::string writeSetting(const std::string& assignment) {
    const size_t equals = assignment.find('=');
    if (equals == assignment.npos)
        return "FAILED: INVALID SYNTAX";
    const DATA_TAG tag = getTagByName(assignment.substr(0, equals));
    return tag && changeSetting(tag, assignment.substr(equals + 1)) ? "SUCCESS: VALUE CHANGED"
                                                                    : "FAILED: INVALID PARAMETER OR INTERNAL ERROR";
}

}  // namespace

int stationModelCode() {
    constexpr std::pair<int, int> CODES[] = {
        {MODELTYPE5308, 1}, {MODELTYPE5311, 2}, {MODELTYPE5321, 3}, {MODELTYPE5341, 4}, {MODELTYPE_NOTSET, 6}};
    for (const auto& [model, code] : CODES)
        if (eModelType == model)
            return code;
    return 0;
}

std::optional<std::string> executeStationCommand(std::string_view command) {
    if (command.empty())
        return std::nullopt;
    if (command[0] == 'A')
        return "p" + allLamps();
    for (const LampRow& lamp : LAMPS)
        if (lamp.command != '\0' && command[0] == lamp.command)
            return "p" + stateOf(lamp) + "\n";
    if (command[0] != 'k' && command[0] != 'K')
        return std::nullopt;
    const std::optional<int> number = numberIn(command);
    const bool isDone = number && (command[0] == 'k' ? pressKey(*number) : moveHook(*number != 0));
    return isDone ? std::optional<std::string>("ok\n") : std::nullopt;
}

std::optional<std::string> executeSettingCommand(std::string_view command) {
    const std::pair<std::string_view, std::string (*)(const std::string&)> COMMANDS[] = {
        {"1GetConfigParameter ", readSetting}, {"1SetConfigParameter ", writeSetting}};
    for (const auto& [name, answer] : COMMANDS)
        if (command.starts_with(name))
            return answer(std::string(command.substr(name.size())));
    return std::nullopt;
}

// --- The screen ---

constexpr int OCTETS_PER_PIXEL = 4;

Screenshot::Screenshot() : m_picture(Scene::instance().picture().convertToFormat(QImage::Format_RGB32)) {}

// A row of the widest display does not fit into a datagram.
int Screenshot::blocksPerRow() const {
    constexpr int WIDEST_ROW = 340;
    return m_picture.width() <= WIDEST_ROW ? 1 : 2;
}

std::string Screenshot::info() const {
    constexpr int TWO_BLOCKS_PER_ROW = 0x8002;
    return formatText("Dlines=%d cols=%d bitsPerPix=%d linesPerBlk=%d Model=5300 Family=53x1 ModelType=%d",
                      m_picture.height(), m_picture.width(), 8 * OCTETS_PER_PIXEL,
                      blocksPerRow() == 1 ? 1 : TWO_BLOCKS_PER_ROW, stationModelCode());
}

std::string Screenshot::blocks(int first, int count) const {
    std::string octets;
    const int length = m_picture.width() * OCTETS_PER_PIXEL / blocksPerRow();
    for (int block = first; block < std::min(first + count, blockCount()); block++)
        octets.append(reinterpret_cast<const char*>(m_picture.constScanLine(block / blocksPerRow())) +
                          block % blocksPerRow() * length,
                      length);
    return octets;
}
