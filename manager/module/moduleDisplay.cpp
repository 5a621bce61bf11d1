/*
 * Finds the next message that brings a module closer to the wanted content. It remembers what the
 * module is known to show, compares that with the ModuleContent, and builds a message for the
 * first difference. The remembered state changes only in onConfirmed(), so a message that the
 * module refused is simply found and built again. Only one message may be under way at a time,
 * because there is room for only one confirmation action.
 */
#include "manager/module/moduleDisplay.h"

#include <algorithm>
#include <utility>

#include "manager/module/modLabel.h"

using namespace std::chrono_literals;

namespace {

constexpr int ICONS = 99;
// Also shown for icon numbers outside 1 to ICONS.
constexpr int BLANK_ICON = 1;

// The mask for the round left edge of a label.
const std::vector<uint8_t> EDGE_MASK = {
    0x00, 0x01, 0x15, 0x09,                                                                          //
    0xFF, 0x80, 0xFE, 0x00, 0xF8, 0x00, 0xF8, 0x00, 0xE0, 0x00, 0xE0, 0x00, 0xC0, 0x00, 0xC0, 0x00,  //
    0xC0, 0x00, 0x80, 0x00, 0x80, 0x00, 0x80, 0x00, 0x80, 0x00, 0xC0, 0x00, 0xC0, 0x00, 0xC0, 0x00,  //
    0xE0, 0x00, 0xE0, 0x00, 0xF8, 0x00, 0xF8, 0x00, 0xFE, 0x00, 0xFF, 0x80};

std::vector<uint8_t> joined(std::vector<uint8_t> head, const std::vector<uint8_t>& rest) {
    head.insert(head.end(), rest.begin(), rest.end());
    return head;
}

ModuleMessage buildStoreIcon(uint8_t icon, ModuleKind kind) {
    const std::vector<uint8_t> header =
        kind == ModuleKind::rvk12 ? std::vector<uint8_t>{icon, 0, 0, 13, 15} : std::vector<uint8_t>{icon, 16, 16};
    return {TO_DISPLAY, STORE_ICON, joined(header, modlabel_draw_icon(icon, kind))};
}

// `key` counts from 1 here, whereas the arrays count from 0.
ModuleMessage buildShowLabel(uint8_t key, std::u16string_view text, ModuleKind kind) {
    const std::vector<uint8_t> header = kind == ModuleKind::rvk12 ? std::vector<uint8_t>{key, 0, 0, 14, 119}
                                                                  : std::vector<uint8_t>{key, 1, 28, 20, 155};
    return {TO_DISPLAY, SHOW_LABEL, joined(header, modlabel_draw_text(text, kind))};
}

}  // namespace

// Queues 8 general messages and then 99 icons, 107 in all. Each waits for the confirmation of the
// one before. Once the icons are stored, iconMessage() needs to send only their numbers.
ModuleDisplay::ModuleDisplay(ModuleKind kind) : m_kind(kind) {
    const uint8_t kindCode = kind == ModuleKind::rvk12 ? 2 : 1;
    m_setupMessages = {{TO_MODULE, QUERY, {PROPERTY_NAME}},   {TO_MODULE, QUERY, {PROPERTY_VERSION}},
                       {TO_MODULE, SET_POWER, {1}},           {TO_DISPLAY, SHOW_DISPLAY, {3}},
                       {TO_DISPLAY, SET_KIND, {kindCode, 1}}, {TO_DISPLAY, SET_UP_LABELS, {3}},
                       {TO_DISPLAY, SET_UP_DISPLAY, {2}},     {TO_DISPLAY, SET_EDGE_MASK, EDGE_MASK}};
    for (int number = 1; number <= ICONS; ++number)
        m_setupMessages.push_back(buildStoreIcon(number, kind));
}

// The order of the steps is their priority: a later step gets its turn only when all earlier ones
// have nothing to send. While labels are being changed, lamps and icons are skipped, but labels
// are still sent.
std::optional<ModuleMessage> ModuleDisplay::nextMessage(const ModuleContent& content, Time now) {
    auto message = nextSetupMessage();
    if (!message)
        message = clearLampsMessage(content);
    if (!message)
        message = selfTestMessage(content);
    if (!message)
        message = backlightMessage(content);
    if (!message && !m_relabelling && hasTwoLamps(m_kind))
        message = lampsMessage(content, &ModuleKey::statusLamp, m_statusLamps, SET_STATUS_LAMPS);
    // Kinds with a single lamp per key keep its state in m_selectLamps, and leave m_statusLamps
    // unused.
    if (!message && !m_relabelling)
        message = lampsMessage(content, hasTwoLamps(m_kind) ? &ModuleKey::selectLamp : &ModuleKey::lamp, m_selectLamps,
                               SET_SELECT_LAMPS);
    if (!message && !m_relabelling)
        message = iconMessage(content);
    if (!message && now >= labelsDue(content))
        message = labelMessage(content);
    return message;
}

void ModuleDisplay::onConfirmed() {
    // Clears the action before running it, so that a second call cannot apply it twice.
    if (const auto act = std::exchange(m_onConfirmation, nullptr))
        act();
}

ModuleContent::Time ModuleDisplay::labelsDue(const ModuleContent& content) {
    constexpr auto LABEL_DELAY = 1s;
    // Labels changed at 10.0 s are due at 11.0 s. If labelsChanged moves on to 10.6 s in the
    // meantime, they are due at 11.6 s, so a series of quick changes is sent once.
    return content.labelsChanged + LABEL_DELAY;
}

// Replaces the stored action. That of a refused message is thus discarded without having changed
// the state.
ModuleMessage ModuleDisplay::tracked(ModuleMessage message, std::function<void()> onConfirmation) {
    m_onConfirmation = std::move(onConfirmation);
    return message;
}

std::optional<ModuleMessage> ModuleDisplay::nextSetupMessage() {
    if (m_setupMessages.empty())
        return std::nullopt;
    // The message stays at the front of the queue until it is confirmed.
    return tracked(m_setupMessages.front(), [this] { m_setupMessages.pop_front(); });
}

// Clears all lamps if relabelling or lampClearings has changed. While the user changes labels, the lamps stay dark.
std::optional<ModuleMessage> ModuleDisplay::clearLampsMessage(const ModuleContent& content) {
    // The end of relabelling needs no message, since the lamps were cleared when it began.
    // Forgetting their state makes lampsMessage() send every lamp again.
    if (m_relabelling && !content.relabelling) {
        m_relabelling = false;
        m_statusLamps = m_selectLamps = {};
    }
    // The first call only adopts the counter, so that earlier clearings are not repeated on a
    // newly connected module.
    if (!m_lampClearings)
        m_lampClearings = content.lampClearings;
    if (m_relabelling == content.relabelling && m_lampClearings == content.lampClearings)
        return std::nullopt;
    // The action records the values that this message was built from. If the counter goes from 4
    // to 5 while the message for 4 is under way, 4 is recorded, and the next call sees the
    // difference and clears again.
    return tracked({TO_MODULE, CLEAR_LAMPS, {1}},
                   [this, relabelling = content.relabelling, clearings = content.lampClearings] {
                       m_relabelling = relabelling;
                       m_lampClearings = clearings;
                       m_statusLamps = m_selectLamps = {};
                   });
}

std::optional<ModuleMessage> ModuleDisplay::selfTestMessage(const ModuleContent& content) {
    if (m_testsDisplay != content.testsDisplay)
        return tracked({TO_MODULE, TEST_DISPLAY, {content.testsDisplay}}, [this, on = content.testsDisplay] {
            m_testsDisplay = on;
            // Switching the display test on or off makes the lamp state unknown, so all lamps are
            // sent again.
            m_statusLamps = m_selectLamps = {};
        });
    if (!m_lampTests)
        m_lampTests = content.lampTests;
    if (m_lampTests == content.lampTests)
        return std::nullopt;
    return tracked({TO_DISPLAY, TEST_LAMPS, {0}}, [this, tests = content.lampTests] { m_lampTests = tests; });
}

std::optional<ModuleMessage> ModuleDisplay::backlightMessage(const ModuleContent& content) {
    // Brightness 5 is sent as level 4. Brightness 1 and darkness both give level 0, so a change
    // between these two sends nothing.
    if (const int level = content.isDark ? 0 : content.brightness - 1; level != m_light)
        return tracked({TO_DISPLAY, SET_LIGHT, {static_cast<uint8_t>(level)}}, [=, this] { m_light = level; });
    if (const auto contrast = static_cast<uint8_t>(content.contrast); contrast != m_contrast)
        return tracked({TO_DISPLAY, SET_CONTRAST, {contrast, contrast, 0}}, [=, this] { m_contrast = contrast; });
    return std::nullopt;
}

std::optional<ModuleMessage> ModuleDisplay::lampsMessage(const ModuleContent& content, LampRate ModuleKey::*lamp,
                                                         Lamps& shown, DisplayCommand command) {
    constexpr int RATE_SHIFT = 5;
    Lamps wanted;
    ModuleMessage message{TO_DISPLAY, command};
    for (int key = 0; key < MODULE_KEYS; ++key) {
        // The index is 0 for the first half of the keys and 1 for the second. A value in
        // testedLamps overrides the lamps of that whole half.
        wanted[key] = content.testedLamps[2 * key / MODULE_KEYS].value_or(content.keys[key].*lamp);
        // Packs the key number into the low five bits and the rate above them: index 3 with rate 2
        // gives 4 | 2 << 5 = 68. Key numbers must therefore stay below 32. Unchanged lamps are
        // left out.
        if (wanted[key] != shown[key])
            message.payload.push_back((key + 1) | static_cast<int>(*wanted[key]) << RATE_SHIFT);
    }
    if (message.payload.empty())
        return std::nullopt;
    // `shown` is a member of this object, as is the stored action, so the reference stays valid
    // until the confirmation.
    return tracked(message, [=, &shown] { shown = wanted; });
}

// A key must stop flashing before its icon changes, and may begin to flash only after that.
std::optional<ModuleMessage> ModuleDisplay::iconMessage(const ModuleContent& content) {
    constexpr uint8_t LEFT = 3, TOP = 9;
    for (int key = 0; key < MODULE_KEYS; ++key) {
        const auto number = static_cast<uint8_t>(key + 1);
        const auto [icon, flashes] = std::pair(content.keys[key].icon, content.keys[key].flashes);
        const Icon wanted{icon >= 1 && icon <= ICONS ? icon : BLANK_ICON, flashes};
        const bool changes = m_icons[key] != wanted;
        // From steady icon 5 to flashing icon 7, the key still changes, so SHOW_ICON goes first
        // and FLASH_KEY follows on the next call. On the way back, m_flashing is set, so FLASH_KEY
        // switches the flashing off before icon 5 is sent.
        if (m_flashing[key] != flashes && (m_flashing[key] || !changes))
            return tracked({TO_DISPLAY, FLASH_KEY, {number, flashes}}, [=, this] { m_flashing[key] = flashes; });
        if (changes)
            return tracked({TO_DISPLAY, SHOW_ICON, {number, static_cast<uint8_t>(wanted.number), LEFT, TOP, flashes}},
                           [=, this] { m_icons[key] = wanted; });
    }
    return std::nullopt;
}

std::optional<ModuleMessage> ModuleDisplay::labelMessage(const ModuleContent& content) {
    constexpr size_t MAX_LABEL_LENGTH = 15;
    // On a standard module, each confirmed label makes the mask due, so the mask is sent again
    // before the next label and after the last one.
    if (m_maskIsDue)
        return tracked({TO_DISPLAY, SET_EDGE_MASK, EDGE_MASK}, [this] { m_maskIsDue = false; });
    for (int key = 0; key < MODULE_KEYS; ++key) {
        // The text is cut before the comparison, so a change after the 15th character sends
        // nothing. The font is part of the comparison, so a new font causes every label to be sent
        // again.
        const Label wanted{content.keys[key].label.substr(0, MAX_LABEL_LENGTH), content.font};
        if (m_labels[key] != wanted)
            return tracked(buildShowLabel(key + 1, wanted.text, m_kind), [=, this] {
                m_labels[key] = wanted;
                m_maskIsDue = m_kind == ModuleKind::standard;
            });
    }
    return std::nullopt;
}
