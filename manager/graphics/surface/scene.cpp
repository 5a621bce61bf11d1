/*
 * Collects dirty rectangles from any task and repaints them when paint() is called. The first
 * rectangle after a paint() triggers the wake-up callback; later ones just join the list until
 * paint() takes it. Painting fills each area with white and then draws the widget trees from the
 * lowest z value to the highest, giving the surface a painter for each widget in turn. One display
 * lock covers the lists and the drawing, and is taken again in nested calls.
 */
#include "manager/graphics/surface/scene.h"

#include <QImage>
#include <QPainter>
#include <algorithm>
#include <utility>

#include "manager/graphics/surface/qtRect.h"
#include "manager/graphics/widget/widget.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {
constexpr size_t MAX_DIRTY_RECTS = 16;  // if there are more, they are merged into one
}  // namespace

Scene& Scene::instance() {
    static NeverDestroyed<Scene> scene;
    return *scene;
}

void Scene::setSize(int width, int height) {
    DisplayLock lock;
    m_area = CRect::ofSize(0, 0, width, height);
    // Old rectangles may lie outside the new size. Emptying the list also makes invalidate() call
    // the wake-up.
    m_dirtyRects.clear();
    invalidate(m_area);
    CQTSurface::getInstance()->clearPictures();
}

void Scene::add(CWidget* widget) {
    DisplayLock lock;
    if (!widget || contains(widget))
        return;
    insertByZValue(m_widgets, widget);
    widget->m_inScene = true;
    // Here and in remove(), invalidateAll() runs while m_inScene is true, so keep this order.
    widget->invalidateAll();
}

void Scene::remove(CWidget* widget) {
    DisplayLock lock;
    if (!widget || !contains(widget))
        return;
    widget->invalidateAll();
    widget->m_inScene = false;
    std::erase(m_widgets, widget);
}

bool Scene::contains(const CWidget* widget) const {
    DisplayLock lock;
    return widget && widget->m_inScene;
}

void Scene::insertByZValue(std::vector<CWidget*>& widgets, CWidget* widget) {
    // Stops at the first greater value: a new 1 in 0, 1, 1, 2 goes just before the 2.
    const auto above =
        std::find_if(widgets.begin(), widgets.end(), [&](const CWidget* other) { return other->m_z > widget->m_z; });
    widgets.insert(above, widget);
}

// The caller holds the lock, and the widget must already be in the scene, since it is inserted in
// any case. It ends up above others with the same value.
void Scene::updateZOrder(CWidget* widget) {
    std::erase(m_widgets, widget);
    insertByZValue(m_widgets, widget);
}

void Scene::setWakeUp(std::function<void()> wakeUp) {
    DisplayLock lock;
    m_wakeUp = std::move(wakeUp);
}

void Scene::invalidate(const CRect& area) {
    DisplayLock lock;
    const CRect visible = area.intersected(m_area);
    if (visible.isEmpty())
        return;
    // Must be read before the new area is added. Later areas need no wake-up, since the pending
    // paint() takes them too.
    const bool first = m_dirtyRects.empty();
    // Skips an area that lies entirely within one pending rectangle.
    const bool isDirty = std::any_of(m_dirtyRects.begin(), m_dirtyRects.end(),
                                     [&](const CRect& changed) { return changed.intersected(visible) == visible; });
    if (!isDirty)
        m_dirtyRects.push_back(visible);
    if (m_dirtyRects.size() > MAX_DIRTY_RECTS)
        mergeDirtyRects();
    if (first && m_wakeUp)
        m_wakeUp();
}

void Scene::mergeDirtyRects() {
    CRect all = m_dirtyRects.front();
    for (const CRect& area : m_dirtyRects)
        all = {std::min(all.left, area.left), std::min(all.top, area.top), std::max(all.right, area.right),
               std::max(all.bottom, area.bottom)};
    m_dirtyRects = {all};
}

std::vector<CRect> Scene::paint(QImage& frame) {
    DisplayLock lock;
    // Empties the list before painting, so an area that a widget invalidates while it draws is
    // kept for the next call.
    std::vector<CRect> changed = std::exchange(m_dirtyRects, {});
    if (changed.empty())
        return changed;
    // The region splits overlapping areas into separate rectangles, so no pixel is painted twice.
    // The returned areas may still overlap.
    QRegion region;
    for (const CRect& area : changed)
        region += toQt(area);
    // Paints one rectangle at a time, since Qt draws large pictures much more slowly when it clips to several.
    QPainter painter(&frame);
    for (const QRect& area : region)
        paintArea(painter, area);
    return changed;
}

// Leaves the dirty rectangles alone, so the next paint() still updates the real display.
QImage Scene::picture() {
    DisplayLock lock;
    QImage frame(width(), height(), QImage::Format_RGB32);
    QPainter painter(&frame);
    paintArea(painter, frame.rect());
    return frame;
}

void Scene::paintArea(QPainter& painter, const QRect& area) {
    painter.setClipRect(area);
    painter.fillRect(area, Qt::white);
    for (CWidget* widget : m_widgets)
        paintWidget(*widget, painter, area, {0, 0});
}

// Positions are relative to the parent: a child at (10, 5) in a parent at (100, 50) is painted at
// (110, 55). An invisible widget hides its children too.
void Scene::paintWidget(CWidget& widget, QPainter& painter, const QRect& changed, CPoint parentCorner) {
    if (!widget.m_visible)
        return;
    const CRect area = widget.m_rect.movedBy(parentCorner.x, parentCorner.y);
    if (!area.isEmpty() && changed.intersects(toQt(area))) {
        painter.save();
        painter.translate(area.left, area.top);
        // Comes after the translation, so it is in widget coordinates, and intersects so that
        // nothing outside the changed area is touched.
        painter.setClipRect(0, 0, area.width(), area.height(), Qt::IntersectClip);
        widget.m_surface->SetPainter(&painter);
        widget.draw();
        widget.m_surface->SetPainter(nullptr);
        painter.restore();
    }
    // Children are visited even if the parent itself needs no painting, since they are not clipped
    // to it and may extend beyond it.
    for (CWidget* child : widget.m_children)
        paintWidget(*child, painter, changed, {area.left, area.top});
}
