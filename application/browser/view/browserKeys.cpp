// The action of each key in each mode of the browser.
#include "application/browser/deck/inputMask.h"
#include "application/browser/view/browserView.h"
#include "application/uimgr/services/alertTones.h"
#include "core/keys/keyCodes.h"
#include "core/text/utf8Text.h"

WBView::Mode WBView::mode() const {
    return m_game              ? Mode::game
           : m_load            ? Mode::loading
           : m_editor.isOpen() ? Mode::editing
           : m_isErrorPage     ? Mode::errorPage
                               : Mode::reading;
}

// The first row that matches is used. A key without a row is ignored.
std::span<const WBView::KeyRow> WBView::keysOf(Mode mode) {
    static constexpr KeyRow READING[] = {
        {KEY_NavUp, KEY_NavUp, &WBView::lineUp},         {KEY_NavDown, KEY_NavDown, &WBView::lineDown},
        {KEY_NavUpPage, KEY_NavUpPage, &WBView::pageUp}, {KEY_NavDownPage, KEY_NavDownPage, &WBView::pageDown},
        {KEY_NavLeft, KEY_NavLeft, &WBView::goBack},     {KEY_NavRight, KEY_NavRight, &WBView::goForward},
        {KEY_NavOk, KEY_NavOk, &WBView::select},         {KEY_La1, KEY_La8, &WBView::chooseLine},
        {KEY_Sk1, KEY_Sk4, &WBView::pressSoftKey},       {KEY_NUM_0, KEY_Pound, &WBView::pressAccessKey},
    };
    static constexpr KeyRow EDITING[] = {
        {KEY_Sk1, KEY_Sk4, &WBView::pressEditorKey},
        {KEY_NUM_0, KEY_NavOk, &WBView::type},
    };
    static constexpr KeyRow LOADING[] = {
        {KEY_Sk1, KEY_Sk4, &WBView::pressSoftKey},
        {KEY_NUM_0, KEY_NavOk, &WBView::queueKey},
    };
    static constexpr KeyRow ERROR[] = {
        {KEY_NavLeft, KEY_NavLeft, &WBView::goBack},
        {KEY_NavRight, KEY_NavRight, &WBView::goForward},
        {KEY_Sk1, KEY_Sk4, &WBView::pressSoftKey},
        {KEY_NUM_0, KEY_NavOk, &WBView::playErrorTone},
    };
    static constexpr KeyRow GAME[] = {{KEY_NUM_0, KEY_NavOk, &WBView::playKey}};
    switch (mode) {
        case Mode::game:
            return GAME;
        case Mode::editing:
            return EDITING;
        case Mode::loading:
            return LOADING;
        case Mode::errorPage:
            return ERROR;
        default:
            return READING;
    }
}

void WBView::handleKey(int key) {
    if (!m_display.isOpen())
        return;
    m_consecutiveEvents = 0;
    m_isHandlingKey = true;
    for (const KeyRow& row : keysOf(mode()))
        if (key >= row.first && key <= row.last)
            return (this->*row.action)(key);
}

// Queues the key for the page that is being loaded, if the user has requested that page.
void WBView::queueKey(int key) {
    if (m_load->isUserInitiated)
        m_queuedKeys.push_back(key);
}

void WBView::playErrorTone(int) {
    tAlert_send(ALERT_ERROR_TONE);
}

// --- Lines ---

void WBView::moveFocus(int line) {
    if (m_editor.isOpen() && !leaveField())
        return;
    m_display.moveFocus(m_page, line);
    const CardLine* content = m_display.focusedLine(m_page);
    if (const Input* input = content ? std::get_if<Input>(&content->content) : nullptr)
        startEditing(*input);
}

void WBView::lineUp(int) {
    step(m_display.lineAbove(m_page));
}

void WBView::lineDown(int) {
    step(m_display.lineBelow(m_page));
}

void WBView::step(std::optional<int> line) {
    tAlert_send(line ? ALERT_CLICK : ALERT_ERROR_TONE);
    if (line)
        moveFocus(*line);
}

void WBView::pageUp(int) {
    if (m_page.firstLine == 0 && m_page.focusedLine <= 0)
        return playErrorTone(0);
    tAlert_send(ALERT_CLICK);
    m_page.firstLine = std::max(m_page.firstLine - PageDisplay::screenLines(), 0);
    moveFocus(m_page.focusedLine < 0 ? PageState::NO_LINE
                                     : std::max(m_page.focusedLine - PageDisplay::screenLines(), 0));
}

void WBView::pageDown(int) {
    if (m_page.firstLine + PageDisplay::screenLines() >= m_display.layout().lineCount)
        return playErrorTone(0);
    tAlert_send(ALERT_CLICK);
    m_page.firstLine += PageDisplay::screenLines();
    moveFocus(m_page.focusedLine < 0
                  ? PageState::NO_LINE
                  : std::min(m_page.focusedLine + PageDisplay::screenLines(), m_display.layout().lineCount - 1));
}

void WBView::chooseLine(int key) {
    const int line = m_page.firstLine + keyIndex(key);
    tAlert_send(ALERT_CLICK);
    if (keyIndex(key) >= PageDisplay::screenLines() || !m_display.layout().rowAt(line))
        return;
    moveFocus(line);
    if (m_page.focusedLine == line)
        activate();
}

void WBView::select(int) {
    tAlert_send(ALERT_CLICK);
    activate();
}

void WBView::activate() {
    const CardLine* line = m_display.focusedLine(m_page);
    if (!line)
        return;
    if (const auto* link = std::get_if<WBLink>(&line->content))
        run(*WBTaskPointer(link->task));
    else if (const auto* image = std::get_if<WBImage>(&line->content); image && image->task)
        run(*WBTaskPointer(image->task));
    else if (const auto* option = std::get_if<Option>(&line->content))
        pick(*option);
    else if (const auto* input = std::get_if<Input>(&line->content); input && !m_editor.isOpen())
        startEditing(*input);  // the user returns to a field that they have left
}

void WBView::pick(const Option& option) {
    m_page.pick(option);
    showPage();
    if (const std::optional<WBTask> task = option.onPick)
        run(*task);
}

void WBView::pressAccessKey(int key) {
    const WBTaskPointer task = m_page.card().accessKeys[keyIndex(key)];
    if (!task)
        return;
    tAlert_send(ALERT_CLICK);
    run(*task);
}

// --- History and soft keys ---

void WBView::goBack(int) {
    tAlert_send(ALERT_CLICK);
    goBackWith({});
}

void WBView::goBackWith(NamedValues variables) {
    openFromHistory(m_history.previous(), Move::back, std::move(variables));
}

void WBView::goForward(int) {
    tAlert_send(ALERT_CLICK);
    openFromHistory(m_history.next(), Move::forward, {});
}

void WBView::openFromHistory(const std::string& url, Move move, NamedValues variables) {
    if (url.empty())
        return;
    if (m_isErrorPage || !isOnThisPage(url))
        return load({.url = url}, move, std::move(variables));
    m_cardTimer.cancel();
    updateHistory(move, url);
    openCard(cardIdOf(url), move);
}

void WBView::pressSoftKey(int key) {
    if (const WBDo* pressed = m_display.pressSoftKey(key - KEY_Sk1))
        runKey(WBDo(*pressed));
    else
        tAlert_send(ALERT_CLICK);
}

void WBView::runKey(const WBDo& key) {
    using Type = WBDo::Type;
    const bool mayRun = m_load ? key.type == Type::stop : key.type != Type::exit;
    tAlert_send(mayRun ? ALERT_CLICK : ALERT_ERROR_TONE);
    if (m_load && (key.type == Type::stop || key.type == Type::refresh))
        return m_loader.stop();
    if (!mayRun)
        return;
    if (key.type == Type::home)
        openHome();
    else if (key.type == Type::refresh)
        reload();
    else if (key.task)
        run(*key.task);
}

// --- Fields ---

void WBView::startEditing(const Input& input) {
    m_editor.open(input, fromUtf8(m_page.variables.get(input.name)));
    updateDialPad();  // before showEditor(), which requests the dial pad for the editor
    showEditor();
}

void WBView::showEditor() {
    if (!m_display.isOpen() || !m_editor.isOpen())
        return;
    m_editor.show(m_display.panel(), m_page.focusedLine - m_page.firstLine);
    m_display.showCaption(m_page);
}

bool WBView::leaveField() {
    const Input& input = m_editor.input();
    const std::u16string typed = m_editor.text();
    const std::optional<std::u16string> text = typed.empty() ? typed : reformatString(typed, input.format);
    if (!text || (text->empty() && !input.mayBeEmpty)) {
        tAlert_send(ALERT_ERROR_TONE);
        m_display.warn(text ? PROMPT_PLEASE_FILL_IN_THIS_FIELD : PROMPT_THE_FORMAT_IS_WRONG);
        return false;
    }
    m_page.variables.set(input.name, toUtf8(*text));
    endEditing();
    return true;
}

void WBView::endEditing() {
    m_editor.close();
    showPage();
}

void WBView::refuseMoreText() {
    tAlert_send(ALERT_ERROR_TONE);
    m_display.warn(TEXT_MAXLENGTH_REACHED);
}

void WBView::type(int key) {
    m_editor.setPaused(false);
    const FieldEditor::KeyResult result = m_editor.handle(key);
    if (result == FieldEditor::KeyResult::noRoom) {
        if (isDialKey(key))
            return refuseMoreText();
        return playErrorTone(key);  // a cursor key at the end of the text
    }
    if (result == FieldEditor::KeyResult::handled) {
        m_display.removeWarning(m_page);
        return tAlert_send(ALERT_CLICK);
    }
    switch (key) {
        case KEY_NavUp:
            return lineUp(key);
        case KEY_NavDown:
            return lineDown(key);
        case KEY_NavOk:
            return submitField();
        default:
            if (keyClass(key) == KEY_CLASS_LINE)
                chooseLine(key);
    }
}

void WBView::pressEditorKey(int key) {
    const int action = m_editor.pressSoftKey(key - KEY_Sk1);
    if (action == CPanel::EDIT_NO_ROOM)
        return refuseMoreText();
    tAlert_send(ALERT_CLICK);
    if (action == SOFTKEY_SAVE)
        submitField();
    else if (action == SOFTKEY_CANCEL)
        endEditing();
}

void WBView::submitField() {
    const std::string onSubmit = m_editor.input().onSubmit;
    if (!leaveField())
        return;
    tAlert_send(ALERT_CLICK);
    if (onSubmit.empty())
        return;
    if (onSubmit.starts_with('#'))
        for (const auto& each : m_page.card().dos)
            if (each->id == std::string_view(onSubmit).substr(1) && each->task)
                return run(WBTask(*each->task));
    follow(m_page.expand(onSubmit));
}
