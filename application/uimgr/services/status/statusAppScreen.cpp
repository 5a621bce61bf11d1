#include "application/uimgr/services/status/statusAppScreen.h"

#include <algorithm>
#include <mutex>

namespace {

D_SOFTKEY keyOf(int textId) {
    D_SOFTKEY key;
    if (textId != NO_TEXT_ID) {
        key.nType = SOFTKEY_TEXT_ID;
        key.labelId = textId;
    }
    return key;
}

// Treats a key without a label as no key, and drops pictures, since the caller owns their memory.
D_SOFTKEY keptKey(D_SOFTKEY record) {
    if (record.nType == SOFTKEY_TEXT_ID && record.labelId == NO_TEXT_ID)
        record.nType = SOFTKEY_NONE;
    record.picture = nullptr;
    record.pictureBytes = 0;
    record.twoColourPicture = nullptr;
    return record;
}

// Makes the vector long enough for the index. Returns false if the index is out of range.
template <typename Entry>
bool extend(std::vector<Entry>& entries, int index, int most) {
    if (index < 0 || index >= most)
        return false;
    if (static_cast<int>(entries.size()) <= index)
        entries.resize(index + 1);
    return true;
}

template <typename Entry>
std::vector<Entry> firstOf(std::span<const Entry> entries, size_t most) {
    const auto kept = entries.first(std::min(entries.size(), most));
    return {kept.begin(), kept.end()};
}

}  // namespace

template <typename Change>
void CStatusAppScreen::change(Change change) {
    std::lock_guard lock(m_mutex);
    change(m_content);
}

void CStatusAppScreen::setKeyHandler(KeyHandler handler) {
    std::lock_guard lock(m_mutex);
    m_keyHandler = std::move(handler);
}

// Calls the handler without the lock, since it may change the screen.
void CStatusAppScreen::handleKey(int keyClass, int id) const {
    KeyHandler handler;
    {
        std::lock_guard lock(m_mutex);
        handler = m_keyHandler;
    }
    if (handler)
        handler(keyClass, id);
}

StatusScreenContent CStatusAppScreen::content() const {
    std::lock_guard lock(m_mutex);
    StatusScreenContent shown = m_content;
    if (m_lineCount >= 0)
        shown.lines.resize(m_lineCount);
    return shown;
}

// --- What it shows ---

void CStatusAppScreen::setTitle(const ScreenText& text) {
    change([&](auto& content) { content.title = text; });
}

void CStatusAppScreen::setSubTitle(const ScreenText& text) {
    change([&](auto& content) { content.subTitle = text; });
}

void CStatusAppScreen::setPrompt(const ScreenText& text) {
    change([&](auto& content) { content.prompt = text; });
}

void CStatusAppScreen::setTitleIcon(int icon) {
    change([&](auto& content) { content.titleIcon = icon; });
}

void CStatusAppScreen::setLine(int index, const ScreenText& text) {
    setLine(index, lineOf(text));
}

void CStatusAppScreen::setLine(int index, const StatusLineRecord& record) {
    change([&](auto& content) {
        if (extend(content.lines, index, LINES)) {
            content.lines[index] = record;
            content.offeredTexts.reset(index);
        }
    });
}

void CStatusAppScreen::setLines(std::span<const StatusLineRecord> records) {
    std::lock_guard lock(m_mutex);
    m_content.lines = firstOf(records, LINES);
    m_content.offeredTexts.reset();
    m_lineCount = -1;
}

void CStatusAppScreen::setNumOfLines(int count) {
    std::lock_guard lock(m_mutex);
    m_lineCount = std::clamp(count, 0, LINES);
}

StatusLineRecord CStatusAppScreen::getLine(int index) const {
    std::lock_guard lock(m_mutex);
    const bool exists = index >= 0 && index < static_cast<int>(m_content.lines.size());
    return exists ? m_content.lines[index] : StatusLineRecord();
}

std::u16string CStatusAppScreen::getLineText(int index) const {
    return typedTextOf(getLine(index));
}

void CStatusAppScreen::setLineText(int index, const std::u16string& offered) {
    storeTypedText(index, offered, !offered.empty());
}

void CStatusAppScreen::storeTypedText(int line, const std::u16string& typed, bool isStillOffered) {
    change([&](auto& content) {
        if (extend(content.lines, line, LINES)) {
            setTypedText(content.lines[line], typed);
            content.offeredTexts.set(line, isStillOffered);
        }
    });
}

void CStatusAppScreen::setLongLine(const ScreenText& text) {
    change([&](auto& content) {
        content.longText = text;
        content.longTextShown = !text.isEmpty();
    });
}

void CStatusAppScreen::setLongLineFlag(bool shown) {
    change([&](auto& content) { content.longTextShown = shown; });
}

ScreenText CStatusAppScreen::getLongLine() const {
    std::lock_guard lock(m_mutex);
    return m_content.longText;
}

void CStatusAppScreen::setSelectedAppLine(int line) {
    change([&](auto& content) { content.selectedLine = line; });
}

int CStatusAppScreen::getSelectedAppLine() const {
    std::lock_guard lock(m_mutex);
    return m_content.selectedLine;
}

void CStatusAppScreen::setBlockMode(bool on) {
    change([&](auto& content) { content.blockMode = on; });
}

void CStatusAppScreen::setStartupScreen(bool on) {
    change([&](auto& content) { content.startupScreen = on; });
}

// --- Keys ---

void CStatusAppScreen::setSKs(int index, int textId) {
    setSK(keyOf(textId), index);
}

void CStatusAppScreen::setSKs(std::span<const D_SOFTKEY> records) {
    std::vector<D_SOFTKEY> keys = firstOf(records, SOFT_KEYS);
    std::transform(keys.begin(), keys.end(), keys.begin(), keptKey);
    change([&](auto& content) { content.softKeys = std::move(keys); });
}

void CStatusAppScreen::setSK(const D_SOFTKEY& record, int index) {
    change([&](auto& content) {
        if (extend(content.softKeys, index, SOFT_KEYS))
            content.softKeys[index] = keptKey(record);
    });
}

std::vector<D_SOFTKEY> CStatusAppScreen::copyLines() const {
    return softKeysOf(content());
}

void CStatusAppScreen::setKeyMode(int mode) {
    change([&](auto& content) { content.keyMode = mode; });
}

void CStatusAppScreen::setSendDialKeys(bool on) {
    change([&](auto& content) { content.sendDialKeys = on; });
}

void CStatusAppScreen::setDialOut(bool allowed) {
    change([&](auto& content) { content.dialOut = allowed; });
}

void CStatusAppScreen::setCraftAccess(bool allowed) {
    change([&](auto& content) { content.craftAccess = allowed; });
}

// --- Text entry ---

void CStatusAppScreen::setTextEntry(bool on) {
    change([&](auto& content) { content.textEntry = on; });
}

void CStatusAppScreen::setTextEntry(int line, int length, bool password) {
    change([&](auto& content) {
        content.textEntry = true;
        content.selectedLine = line;
        content.entryLength = length;
        content.entryIsPassword = password;
    });
}

void CStatusAppScreen::setTextModeIndicator(bool shown) {
    change([&](auto& content) { content.textModeIndicator = shown; });
}

void CStatusAppScreen::setEditSaveSK(bool offered) {
    change([&](auto& content) { content.confirmKey = offered; });
}

void CStatusAppScreen::setEditCancelSK(bool offered) {
    change([&](auto& content) { content.cancelKey = offered; });
}
