/*
 * Holds the state of a widget and passes changes on to the scene as areas to repaint; the drawing
 * itself happens later. Widgets form a tree in which a parent knows its children but does not own
 * them, and a widget is either in the scene or the child of another widget. A change of geometry,
 * visibility or order invalidates areas directly, whereas changes of content go through repaint(),
 * which can be suspended. Methods call each other while they hold the display lock, so it must be
 * possible to take it repeatedly in the same task.
 */
#include "manager/graphics/widget/widget.h"

#include <algorithm>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/surface/scene.h"
#include "manager/graphics/widget/cursorTask.h"

CWidget::CWidget(const CRect& rect, bool visible) : CWidget(rect, visible, ordinaryLayout()) {}

CWidget::CWidget(const CRect& rect, bool visible, const DisplayLayout& layout)
    : m_layout(layout), m_surface(CQTSurface::getInstance()), m_rect(rect), m_visible(visible) {}

CWidget::~CWidget() {
    DisplayLock lock;
    // The cursor task and the scene hold plain pointers to the widget, so both must give them up
    // before it disappears.
    CursorTask::getInstance()->releaseCursor(this);
    Scene::instance().remove(this);
    setParentItem(nullptr);
    // The children live on without a parent. They are not displayed until they are added somewhere
    // again.
    for (CWidget* child : m_children)
        child->m_parent = nullptr;
}

void CWidget::start() {
    DisplayLock lock;
    m_started = m_running = true;
    if (m_cursorMode != NO_CURSOR)
        acquireCursor();
}

// A block cursor marks a character that can still change, so the timeout for another tap starts
// again. With a line cursor there is nothing to wait for, and a timeout left over from another
// widget is cancelled.
void CWidget::acquireCursor() {
    if (m_cursorMode == BLOCK_CURSOR)
        CursorTask::getInstance()->awaitCommit();
    else
        CursorTask::getInstance()->cancelCommit();
    CursorTask::getInstance()->acquireCursor(this);
}

void CWidget::stop() {
    DisplayLock lock;
    m_started = m_running = false;
    CursorTask::getInstance()->releaseCursor(this);
}

void CWidget::repaint() {
    DisplayLock lock;
    if (m_running)
        invalidate();
    else
        ++m_pendingRepaints;
}

int CWidget::suspendPaint() {
    DisplayLock lock;
    m_running = false;
    // Only requests made from now on count for resumePaint().
    m_pendingRepaints = 0;
    return 1;
}

int CWidget::resumePaint(bool flush) {
    DisplayLock lock;
    // Must precede repaint() below, which would otherwise only count another request. It is also
    // set if the widget is not started, so that a later repaint() takes effect.
    m_running = true;
    if (!m_started)
        return -1;
    if (flush && m_pendingRepaints > 0)
        repaint();
    // Without `flush`, the requests are dropped here, and the changes appear with the next
    // repaint().
    m_pendingRepaints = 0;
    return 1;
}

void CWidget::invalidate() {
    CRect area = m_rect;
    const CWidget* widget = this;
    // Climbs to the topmost widget and converts the area to display coordinates on the way: a left
    // edge of 10 in a parent at 100 becomes 110. The loop stops early at a hidden widget, and then
    // nothing needs to be repainted.
    for (; widget->m_visible && widget->m_parent; widget = widget->m_parent)
        area.offset(widget->m_parent->m_rect.left, widget->m_parent->m_rect.top);
    if (widget->m_visible && widget->m_inScene)
        Scene::instance().invalidate(area);
}

// Repaints the widget and all its children. Each child is invalidated itself, since it may extend beyond the widget.
void CWidget::invalidateAll() {
    invalidate();
    for (CWidget* child : m_children)
        child->invalidateAll();
}

void CWidget::setVisible(bool visible) {
    DisplayLock lock;
    if (visible == m_visible)
        return;
    m_visible = true;  // an invisible widget has no area to repaint
    invalidateAll();
    m_visible = visible;
}

void CWidget::setZValue(double z) {
    DisplayLock lock;
    if (z == m_z)
        return;
    m_z = z;
    if (m_parent) {
        // The list is sorted by z-value, so the widget is taken out and inserted again at its new
        // place.
        std::erase(m_parent->m_children, this);
        Scene::insertByZValue(m_parent->m_children, this);
    } else if (m_inScene) {
        Scene::instance().updateZOrder(this);
    }
    invalidateAll();
}

void CWidget::setParentItem(CWidget* parent) {
    DisplayLock lock;
    // A widget that became a child of itself or of its own descendant would close a circle, and
    // the loops that climb to the topmost widget would never end.
    if (parent == m_parent || parent == this || isAncestorOf(parent))
        return;
    // Invalidates the area at the old place while the old parent is still known. The call at the
    // end does the same for the new place.
    invalidateAll();
    if (m_parent)
        std::erase(m_parent->m_children, this);
    m_parent = parent;
    // A detached widget does not return to the scene by itself; it stays off the display until it
    // is added again.
    if (!parent)
        return;
    Scene::instance().remove(this);
    Scene::insertByZValue(parent->m_children, this);
    invalidateAll();
}

bool CWidget::isAncestorOf(const CWidget* widget) const {
    DisplayLock lock;
    // Also handles nullptr, for which the result is false. A widget is not its own ancestor.
    for (; widget; widget = widget->m_parent)
        if (widget->m_parent == this)
            return true;
    return false;
}

void CWidget::setGeometryRect(const CRect& rect) {
    DisplayLock lock;
    if (rect == m_rect)
        return;
    // The old area must be repainted as well, or the widget would remain visible there.
    invalidateAll();
    m_rect = rect;
    invalidateAll();
}

int CWidget::setFieldText(const UNICODE_CHAR* text, int field, int maxLength) {
    if (!validField(field))
        return 0;
    DisplayLock lock;
    const int room = field == m_editField ? EDIT_LENGTH : FIELD_LENGTH;
    const std::u16string_view given = text ? text : u"";
    // A maximum beyond the capacity is reduced to it, and a negative one gives an empty text. With
    // 80 given, an ordinary field takes 50 units and the edited field 80.
    const size_t length = maxLength == AUTOMATIC ? room : std::clamp(maxLength, 0, room);

    Field& changed = m_fields[field];
    const size_t before = changed.text.size();
    // A text id would take precedence over the text in getFieldString().
    changed.textId = 0;
    changed.text = given.substr(0, length);
    // After typing or deleting a single character, the text keeps its scroll position.
    const size_t now = changed.text.size();
    // The lengths are unsigned, so the smaller is subtracted from the larger. From 30 to 31 units
    // the scroll position stays; from 30 to 12, draw() determines it anew.
    if (field == m_editField && (now == 0 || std::max(now, before) - std::min(now, before) > 1))
        m_scrollOffset = -1;
    return 1;
}

int CWidget::setFieldMLS(int textId, int field) {
    if (!validField(field))
        return 0;
    DisplayLock lock;
    const bool known = textId >= NO_TEXT_ID && textId <= LAST_TEXT_ID;
    // With an unknown id, the field keeps its previous plain text and shows that again.
    m_fields[field].textId = known ? textId : 0;
    if (!known)
        return -1;
    m_fields[field].text.clear();
    return 1;
}

const UNICODE_CHAR* CWidget::getFieldString(int field) const {
    if (!validField(field))
        return nullptr;
    DisplayLock lock;
    const Field& shown = m_fields[field];
    return shown.textId < FIRST_TEXT_ID ? shown.text.c_str() : languageTextOrEmpty(shown.textId);
}

int CWidget::getFieldTextWidth(int field) {
    if (!validField(field))
        return 0;
    DisplayLock lock;
    return m_surface->textWidth(getFieldString(field));
}

int CWidget::setFieldMark(int field, int start, int length) {
    if (!validField(field))
        return 0;
    DisplayLock lock;
    m_fields[field].markStart = start;
    m_fields[field].markLength = length;
    return 1;
}

void CWidget::clearFields() {
    DisplayLock lock;
    for (Field& field : m_fields)
        field.text.clear();
}

int CWidget::setEditField(bool password, int field, bool repaintNow) {
    DisplayLock lock;
    m_password = password;
    if (!validField(field))
        return 0;
    m_editField = field;
    if (repaintNow)
        repaint();
    return 1;
}

int CWidget::setEditCursor(CursorMode mode, int field, int position, bool repaintNow, bool keepCursorTask) {
    if (!validField(field))
        return 0;
    DisplayLock lock;
    // Removing the cursor from a field that is not being edited must not affect the one that is.
    if (mode == NO_CURSOR && field != m_editField)
        return 1;
    m_editField = field;
    m_cursorMode = mode;
    // Uses the text that is shown, so the end is also right for a text set by its id.
    if (position == AUTOMATIC)
        position = static_cast<int>(std::u16string_view(getFieldString(field)).size());
    m_cursorPosition = position;
    // Comes before the check of `keepCursorTask`, since the timeout must run even if the cursor
    // blinks in another widget.
    if (mode == BLOCK_CURSOR)
        CursorTask::getInstance()->awaitCommit();
    if (keepCursorTask)
        return 1;
    if (mode == NO_CURSOR)
        CursorTask::getInstance()->releaseCursor(this);
    else
        acquireCursor();
    if (repaintNow)
        repaint();
    return 1;
}

void CWidget::setPauseEdit(bool pause) {
    DisplayLock lock;
    m_pauseEdit = pause;
}

bool CWidget::cancelPendingCommit() {
    return CursorTask::getInstance()->cancelCommit();
}

void CWidget::setTextColor(int colour) {
    DisplayLock lock;
    m_textColour = colour;
}

void CWidget::setTextBackgroundColor(int colour) {
    DisplayLock lock;
    m_textBackgroundColour = colour;
}

void CWidget::setIcon(int iconId, bool repaintNow) {
    DisplayLock lock;
    // An unknown or unchanged icon causes no repaint.
    if (iconId < WIDGET_ICON_PLAIN || iconId > LAST_WIDGET_ICON || iconId == m_icon)
        return;
    m_icon = iconId;
    if (repaintNow)
        repaint();
}

void CWidget::setVisualState(int state) {
    constexpr int STATES = 6;
    DisplayLock lock;
    if (state < 0 || state >= STATES || state == m_visualState)
        return;
    m_visualState = state;
    repaint();
}

int CWidget::setTextTop(int offset) {
    DisplayLock lock;
    // Other offsets are ignored, but the height is returned in any case, so a caller can also use
    // this to query it.
    if (offset >= -1 && offset < height())
        m_textTop = offset;
    return height();
}

void CWidget::setFont(int sizeCode) {
    DisplayLock lock;
    if (sizeCode != FONT_UNCHANGED)
        m_fontSizeCode = sizeCode;
    // Applied even with FONT_UNCHANGED, which sets the widget's stored size on the surface again.
    m_surface->SetFontSize(m_fontSizeCode);
}

void CWidget::setBackgroundStyle(int style, bool repaintNow) {
    DisplayLock lock;
    if (style == m_backgroundStyle)
        return;
    m_backgroundStyle = style;
    if (repaintNow)
        repaint();
}

void CWidget::setScreenId(int screenId) {
    DisplayLock lock;
    m_screenId = screenId;
}

int CWidget::getScreenId() const {
    DisplayLock lock;
    // 0 means that no id was set. The search goes up to the nearest ancestor that has one, and
    // returns 0 if none does.
    if (m_screenId != 0 || !m_parent)
        return m_screenId;
    return m_parent->getScreenId();
}

// A plain widget has no picture and leaves both arguments untouched.
int CWidget::getBackgroundImage(std::string&, CRect&) {
    return 0;
}
