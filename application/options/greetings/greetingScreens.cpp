/*
 * Leads the agent through listing, editing, recording and deleting greetings, one step at a time.
 * go() is the way between the steps: it cleans up after the old one and prepares the new one, and
 * buildLines() then draws the page for m_step. The form works on the copy m_greeting, and the type
 * page on a second copy, m_choice, which Cancel abandons. store() writes a greeting back to the
 * shared table and tells the backup. On the recording page, a repeated timer message reaches
 * handle(), which updates the recording's state.
 */
#include "application/options/greetings/greetingScreens.h"

#include <algorithm>

#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/process/directories.h"
#include "core/product/modelType.h"
#include "core/text/widenedText.h"
#include "manager/audio/audio/push/audioPush.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/screen/scrollPanel.h"
#include "platform/files/atomicWrite.h"
#include "platform/tables/rowFor.h"

namespace {

using Type = AgentGreeting::Type;
using State = GreetingRecording::State;

constexpr MessageKind<> RECORDER_TICK{mtTIMENOTIFY, stPHONETIMER};
// GreetingRecording::update() must be called at least once a second.
constexpr auto TICK_INTERVAL = 500ms;
// The longest recording, 10 seconds, gives a bar of 240 pixels.
constexpr int PIXELS_PER_SECOND = 24;

// The index in the file name of a new greeting until it is saved, and what firstFree() returns if all slots are taken.
constexpr int NO_SLOT = std::tuple_size_v<AgentGreetings>;

// LABEL_ROW belongs to the form and the others to the type page, so two of them can be 1. Row 0 is
// the prompt on both pages.
enum Row { LABEL_ROW = 1, TYPE_ROW = 1, CRITERION_ROW = 2, MATCH_ROW = 3 };

struct TypeTexts {
    int name;
    std::vector<int> criteria;  // text ids, from the criterion after NONE
};

// The table rows do not name their type, so they must stay in the order of AgentGreeting::Type.
const TypeTexts& textsOf(Type type) {
    static const std::vector<int> OF_DIGITS{TEXT_ANYWHERE, TEXT_ON_LEFT, TEXT_ON_RIGHT, TEXT_EXACT_MATCH};
    static const TypeTexts TYPES[] = {
        {TEXT_MANUAL, {}},
        {TEXT_PROMPTED_DIGITS, OF_DIGITS},
        {TEXT_ANI, OF_DIGITS},
        {TEXT_VDN, OF_DIGITS},
        {TEXT_AUTO_ANSWER, {TEXT_ALL_CALLS, TEXT_IN_READY_MODE}},
    };
    return rowFor(TYPES, type);
}

bool matchesDigits(Type type) {
    return type != Type::manual && type != Type::autoAnswer;
}

// The old criterion and text may not fit the new type, so both are reset. ANYWHERE also suits
// autoAnswer, where the same number means ALL_CALLS.
AgentGreeting withType(AgentGreeting greeting, Type type) {
    greeting.type = type;
    greeting.criterion = type == Type::manual ? AgentGreeting::NONE : AgentGreeting::ANYWHERE;
    greeting.matchString.clear();
    return greeting;
}

std::u16string typeName(const AgentGreeting& greeting) {
    return menuText(textsOf(greeting.type).name);
}

std::u16string criterionName(const AgentGreeting& greeting) {
    const std::vector<int>& criteria = textsOf(greeting.type).criteria;
    // Criteria count from 1: IN_READY_MODE is 2 and takes the second text. For NONE the
    // subtraction wraps to a huge number, which fails the check below and gives "NA".
    const size_t index = greeting.criterion - 1;
    return index < criteria.size() ? menuText(criteria[index]) : u"NA";
}

// The label alone decides, so a greeting must not be saved without one; form() sees to that.
bool isFree(const AgentGreeting& greeting) {
    return greeting.label.empty();
}

int firstFree(const AgentGreetings& greetings) {
    return static_cast<int>(std::ranges::find_if(greetings, isFree) - greetings.begin());
}

std::u16string labelled(int textId) {
    return menuText(textId) + u':';
}

MenuRow labelledRow(int textId, const std::u16string& value, int lineMode = LINE_GREETING_VALUE) {
    return lineRow(lineMode, {labelled(textId), value});
}

// A key that is not offered stays as an empty one, so the other keys keep their positions.
MenuKey keyIf(bool offered, int textId, MenuAction act) {
    return offered ? menuKey(textId, std::move(act)) : MenuKey{};
}

}  // namespace

// --- All steps ---

void CGreetingScreens::open() {
    // Stays empty without a usable agent id; edit() then refuses to open a greeting.
    m_agent = agentIdForFiles().value_or("");
    m_index = 0;
    go(Step::list);
}

// Going to the list also ends a recording, cancels the timer and deletes the file of a greeting
// that was never saved.
void CGreetingScreens::close() {
    go(Step::list);
}

void CGreetingScreens::go(Step step) {
    // The destructor stops the sound and deletes a recording that was not stored.
    m_recording.reset();
    m_tick.cancel();
    panel().setEditMode(CPanel::EDIT_OFF);
    panel().discardEditedLine();
    if (step == Step::list)
        dropUnsaved();
    // A new greeting that is still manual gets autoAnswer as a proposal, which counts only once
    // the agent confirms it. A saved manual greeting keeps its type.
    if (step == Step::type)
        m_choice = m_isNew && m_greeting.type == Type::manual ? withType(m_greeting, Type::autoAnswer) : m_greeting;
    // For a new greeting of agent 5001, NO_SLOT gives "5001_7.wav". No slot uses that name, so the
    // recording cannot overwrite another greeting.
    if (step == Step::recording)
        m_recording.emplace(m_greeting, greetingWaveName(m_agent, m_isNew ? NO_SLOT : m_index));
    m_step = step;
    // The list selects the greeting that was open last, or the slot that assignSlot() has just
    // given it. The other pages start at row 1.
    selectRow(step == Step::list ? m_index : LABEL_ROW);
    holdDialPad(step == Step::form || step == Step::type);
}

MenuAction CGreetingScreens::goes(Step step) {
    return [this, step] { go(step); };
}

MenuPage CGreetingScreens::buildLines() {
    switch (m_step) {
        case Step::form:
            return form();
        case Step::type:
            return typeChoice();
        case Step::recording:
            return recorder();
        case Step::deletion:
            return deletion();
        case Step::list:
            break;
    }
    return list();
}

// While a row is edited, adds "Bksp" to the soft keys of the page.
MenuPage CGreetingScreens::greetingPage(std::vector<MenuRow> rows, std::array<MenuKey, 4> keys) {
    if (editedText()) {
        // form() and typeChoice() leave the fourth key empty for this.
        keys.back() = {{.nType = SOFTKEY_BACKSPACE}, [this] {
                           panel().deleteLastChar();
                           readEditedText();
                       }};
        // The row exists whenever editedText() is not null: the form always has its label row, and
        // typeChoice() adds the match row under the same condition.
        StatusLineRecord& line = rows[selectedRow()].line;
        for (const MenuKey& key : keys)
            line.softKeys[line.softKeyCount++] = key.label;
    }
    return {.title = TEXT_AGENT_GREETINGS,
            .subTitle = menuText(TEXT_GREETINGS) + u' ' + widened(std::to_string(m_index + 1)),
            .keepsTitle = true,
            .rows = std::move(rows),
            .keys = std::move(keys)};
}

// The one place that decides whether the selected row is being edited and which string receives
// the text. Null means that the row has no editable text.
std::u16string* CGreetingScreens::editedText() {
    if (m_step == Step::form && selectedRow() == LABEL_ROW)
        return &m_greeting.label;
    const bool editsMatch = m_step == Step::type && selectedRow() == MATCH_ROW && matchesDigits(m_choice.type);
    return editsMatch ? &m_choice.matchString : nullptr;
}

// Copies the panel's text into the greeting after each key, so that the next page is built from it
// and can offer Save or Done.
void CGreetingScreens::readEditedText() {
    if (std::u16string* text = editedText())
        *text = panel().getEditText();
}

bool CGreetingScreens::controlScreen(int key) {
    holdDialPad(m_step == Step::form || m_step == Step::type);
    // Without editable text, only the type page uses keys, to change the type or criterion. False
    // leaves the key to others.
    if (!editedText())
        return m_step == Step::type && changeChoice(key);
    // In a text, left deletes the last character instead of changing a choice.
    if (key == KEY_NavLeft)
        panel().deleteLastChar();
    else if (!isDialKey(key) && key != KEY_NavRight)
        return false;
    else if (panel().handleEditKey(key) == CPanel::EDIT_NO_ROOM)
        refuseKey();
    readEditedText();
    return true;
}

bool CGreetingScreens::handle(const TaskMessage& message) {
    if (!isCurrent())
        return false;
    // Checked at each message while the screen is current, so that the work of an agent who has
    // logged out is dropped and the list shows the new agent's greetings.
    if (agentIdForFiles().value_or("") != m_agent)
        open();
    if (!message.is(RECORDER_TICK))
        return false;
    if (m_recording) {  // open() has closed it if the agent has changed
        m_recording->update();
        // Started again after each tick while the recording page is open; go() cancels it.
        m_tick.start(TICK_INTERVAL, TASK_OPTIONS, RECORDER_TICK);
    }
    return true;
}

// --- The list ---

MenuPage CGreetingScreens::list() {
    const AgentGreetings greetings = agentGreetings();
    // The first free slot when the page is built. It may be taken by the time the agent saves, so
    // assignSlot() searches again.
    const int free = firstFree(greetings);
    // Edit needs a greeting in the selected slot, and the index is checked before it is used.
    const bool mayEdit = selectedRow() < std::ssize(greetings) && !isFree(greetings[selectedRow()]);
    MenuPage page{.prompt = menuText(std::ranges::all_of(greetings, isFree) ? PROMPT_PRESS_NEW_TO_CREATE_A_GREETING
                                                                            : PROMPT_CHOOSE_A_USER_GREETING),
                  .keys = {keyIf(free < std::ssize(greetings), SK_NEW, [this, free] { edit(free); }),
                           keyIf(mayEdit, SK_EDIT, changesSelected()),
                           {},
                           menuKey(SK_BACK, goesBack())}};
    for (int index = 0; index < std::ssize(greetings); ++index) {
        const std::u16string name = widened(std::to_string(index + 1)) + u". " + greetings[index].label;
        // Choosing a free slot works like New, since edit() recognizes it by its empty label.
        page.rows.push_back(lineRow(LINE_GREETING, {name}, [this, index] { edit(index); }));
    }
    return page;
}

void CGreetingScreens::edit(int index) {
    // Without an id there is no file name for a recording.
    if (m_agent.empty())
        return refuseKey();
    m_index = index;
    m_greeting = agentGreetings()[index];
    m_isNew = m_greeting.label.empty();
    // A slot without a label may still hold other values. A file name left in it would be deleted
    // by dropUnsaved() as if it belonged to the new greeting.
    if (m_isNew)
        m_greeting = {};
    go(Step::form);
}

// Deletes the recording of a new greeting that is being abandoned. store() clears m_isNew, so a
// saved recording is kept, and the exchange makes a second call harmless.
void CGreetingScreens::dropUnsaved() {
    if (std::exchange(m_isNew, false) && !m_greeting.fileName.empty())
        remove_tree(m_greeting.fileName);
}

// --- One greeting ---

MenuPage CGreetingScreens::form() {
    std::vector rows{
        menuRow(menuText(PROMPT_ENTER_GREETING_LABEL), {}),
        labelledRow(TEXT_LABEL, m_greeting.label, LINE_EDIT_GREETING_LABEL),
        lineRow(LINE_GREETING_TYPE, {labelled(TEXT_TYPE), typeName(m_greeting), menuText(TEXT_CHANGE)},
                goes(Step::type)),
    };
    if (m_greeting.type != Type::manual) {
        // With the text 5551, "/5551" follows the name of the criterion. For autoAnswer, the
        // criterion stands alone.
        const std::u16string digits = matchesDigits(m_greeting.type) ? u'/' + m_greeting.matchString : u"";
        rows.push_back(labelledRow(TEXT_TYPE_DATA, criterionName(m_greeting) + digits, LINE_GREETING_MATCH));
    }
    // A label and a recording are both needed, since calls skip a greeting without them and an
    // empty label marks a free slot.
    const bool isComplete = !m_greeting.label.empty() && !m_greeting.fileName.empty();
    const MenuAction saves = [this] {
        // If no slot is free or the file cannot be moved, the form stays open and the greeting is
        // still unsaved.
        if (m_isNew && !assignSlot())
            return refuseKey();
        store(m_greeting);
        go(Step::list);
    };
    if (isComplete)
        rows[LABEL_ROW].act = saves;
    return greetingPage(std::move(rows),
                        {menuKey(SK_RECORD, goes(Step::recording)), keyIf(isComplete, SK_SAVE, saves),
                         isComplete ? menuKey(SK_DELETE, goes(Step::deletion)) : menuKey(SK_CANCEL, goes(Step::list))});
}

// Call when the greeting is saved and not earlier, since a restore may fill slots in the meantime.
bool CGreetingScreens::assignSlot() {
    const int slot = firstFree(agentGreetings());
    const std::string file = GREETING_FOLDER + greetingWaveName(m_agent, slot);
    // The slot is checked first, so nothing is moved when all are taken. For slot 2, "5001_7.wav"
    // becomes "5001_3.wav".
    if (slot == NO_SLOT || !atomicRename(phonePath(m_greeting.fileName), phonePath(file)))
        return false;
    m_index = slot;
    m_greeting.fileName = file;
    return true;
}

// A saved greeting gets its new recording and type immediately, since calls would otherwise still use the old ones. A
// new label is only stored when the agent saves it.
void CGreetingScreens::storeChange() {
    // A new greeting has no slot yet, so its changes wait in m_greeting until Save.
    if (!m_isNew) {
        AgentGreeting changed = m_greeting;
        // Uses the label from the table, while m_greeting keeps the one being edited for the form.
        changed.label = agentGreetings()[m_index].label;
        store(changed);
    }
    go(Step::form);
}

void CGreetingScreens::store(const AgentGreeting& greeting) {
    AgentGreetings greetings = agentGreetings();
    // Must happen before the next go(), which would otherwise delete the recording as unsaved.
    m_isNew = false;
    // Without a difference, neither the calls nor the backup are bothered. A new recording under
    // the same file name is still noticed by its checksum.
    if (std::exchange(greetings[m_index], greeting) == greeting)
        return;
    // The table must be up to date before the backup task gets the message.
    setAgentGreetings(greetings);
    sendToTask(TASK_BACKUPRESTORE, BACK_UP_GREETINGS);
}

// --- The type, and which calls match ---

MenuPage CGreetingScreens::typeChoice() {
    std::vector rows{lineRow(LINE_TEXT, {menuText(PROMPT_SELECT_TYPE_MATCH_CRITERION)}),
                     labelledRow(TEXT_TYPE, typeName(m_choice), LINE_CHOICE),
                     labelledRow(TEXT_MATCH_CRITERION, criterionName(m_choice), LINE_CHOICE)};
    rows[TYPE_ROW].line.fields[2].value = ICON_ARROWS_BOTH_WAYS;
    // The manual type has no criteria to switch between, so its row has no arrows.
    rows[CRITERION_ROW].line.fields[2].value = m_choice.type == Type::manual ? ICON_BLANK : ICON_ARROWS_BOTH_WAYS;
    if (matchesDigits(m_choice.type))
        rows.push_back(labelledRow(TEXT_STRING_TO_MATCH, m_choice.matchString, LINE_EDIT_MATCH_STRING));
    const bool isComplete = !matchesDigits(m_choice.type) || !m_choice.matchString.empty();
    const MenuAction confirms = [this, isComplete] {
        // Done is hidden while the text to match is missing, but the page's confirm action still
        // ends up here.
        if (!isComplete)
            return refuseKey();
        // m_choice began as a copy of m_greeting, so the label and the recording are kept.
        m_greeting = m_choice;
        storeChange();
    };
    MenuPage page =
        greetingPage(std::move(rows), {keyIf(isComplete, SK_DONE, confirms), {}, menuKey(SK_CANCEL, goes(Step::form))});
    page.confirm = confirms;
    return page;
}

bool CGreetingScreens::changeChoice(int key) {
    constexpr int TYPES = static_cast<int>(Type::autoAnswer) + 1;
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    const int step = key == KEY_NavRight ? 1 : -1;
    // Criteria count from 1, so they are shifted to 0 for the modulo. With four, right from EXACT
    // gives (4 - 1 + 1 + 4) % 4 + 1 = 1, ANYWHERE. For manual the number is 0, which the condition
    // below keeps out of the division.
    const int criteria = static_cast<int>(textsOf(m_choice.type).criteria.size());
    // Types run against the enum: right from autoAnswer gives (4 - 1 + 5) % 5 = 3, vdn, and left
    // gives (4 + 1 + 5) % 5 = 0, manual.
    if (selectedRow() == TYPE_ROW)
        m_choice = withType(m_choice, static_cast<Type>((static_cast<int>(m_choice.type) - step + TYPES) % TYPES));
    else if (selectedRow() == CRITERION_ROW && criteria > 0)
        m_choice.criterion =
            static_cast<AgentGreeting::Criterion>((m_choice.criterion - 1 + step + criteria) % criteria + 1);
    return true;
}

// --- The recording ---

MenuPage CGreetingScreens::recorder() {
    // go() has created m_recording before it sets the step, so it exists here.
    const State state = m_recording->state();
    const bool hasSound = state == State::recorded || state == State::playing;
    const int advice =
        state == State::recording ? PROMPT_PRESS_STOP_TO_STOP_THE_RECORDING : PROMPT_PRESS_RECORD_TO_RECORD_GREETING;
    const std::u16string secondsLeft = widened(std::to_string(GreetingRecording::MAX_SECONDS - m_recording->seconds()));
    std::vector rows{lineRow(LINE_GREETING_VALUE, {hasSound ? u"" : menuText(advice)}),
                     labelledRow(TEXT_LABEL, m_greeting.label)};
    if (eModelType != MODELTYPE5308) {
        rows.push_back(lineRow(LINE_PROGRESS_BAR, {}));
        // After 4 seconds the bar is 96 pixels long.
        rows.back().line.fields[0].value = PIXELS_PER_SECOND * m_recording->seconds();
    }
    rows.push_back(hasSound ? lineRow(LINE_GREETING_TIME, {menuText(TEXT_RECORDED), m_recording->durationText()})
                            : labelledRow(TEXT_SECONDS_REMAINING, secondsLeft, LINE_GREETING_TIME));

    const MenuAction records = [this] { recordOrPlay(&GreetingRecording::record); };
    // While pushed audio is active, recording is not offered, but an existing recording can still
    // be played.
    const bool mayRecord = !CAudioPush::isPushActive();
    std::array<MenuKey, 4> keys{MenuKey{}, {}, menuKey(SK_CANCEL, goes(Step::form)), {}};
    if (hasSound) {
        keys[0] = menuKey(SK_DONE, [this] {
            // storeIn() stops the sound first, so Done also works during playing. If it fails, the
            // page stays open.
            if (m_recording->storeIn(m_greeting))
                storeChange();
            else
                refuseKey();
        });
        keys[1] = keyIf(state == State::recorded, SK_PLAY, [this] { recordOrPlay(&GreetingRecording::play); });
        keys[3] = keyIf(mayRecord, SK_RESTART, records);
    } else if (state == State::recording) {
        keys[0] = {{.nType = SOFTKEY_STOP, .labelId = SK_STOP}, [this] { m_recording->stop(); }};
    } else if (mayRecord) {
        keys[0] = {{.nType = SOFTKEY_RECORD, .labelId = SK_RECORD}, records};
    }
    MenuPage page = greetingPage(std::move(rows), std::move(keys));
    page.readOnly = true;
    return page;
}

void CGreetingScreens::recordOrPlay(bool (GreetingRecording::*start)()) {
    if (!(*m_recording.*start)())
        refuseKey();
    // From here on, the ticks keep update() running, so the page notices a stream that ends by
    // itself.
    m_tick.start(TICK_INTERVAL, TASK_OPTIONS, RECORDER_TICK);
}

// --- Deletion ---

// The prompt is a row, since the title line shows the agent's work state.
MenuPage CGreetingScreens::deletion() {
    // Shows the greeting as it is in the form, including a label that is not saved yet. Cancel
    // returns there with nothing changed.
    return {.title = TEXT_AGENT_GREETINGS,
            .rows = {lineRow(LINE_TEXT, {menuText(PROMPT_PRESS_DELETE_AGAIN_TO_CONFIRM)}),
                     labelledRow(TEXT_LABEL, m_greeting.label), labelledRow(TEXT_RECORDING, m_greeting.duration),
                     labelledRow(TEXT_TYPE, typeName(m_greeting))},
            .readOnly = true,
            .keys = {menuKey(SK_DELETE, [this] { remove(); }), menuKey(SK_CANCEL, goes(Step::form))}};
}

void CGreetingScreens::remove() {
    // The file of a new greeting is deleted by go() through dropUnsaved(). A saved one is deleted
    // here, and storing an empty greeting frees its slot.
    if (!m_isNew) {
        remove_tree(m_greeting.fileName);
        store({});
    }
    go(Step::list);
}
