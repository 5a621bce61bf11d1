// All widgets on the display, and the dirty rectangles: the areas that must be repainted.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/geometry.h"
#include "platform/lifetime/neverDestroyed.h"

class CWidget;
class QImage;
class QPainter;
class QRect;

// Thread-safe.
class Scene {
public:
    static Scene& instance();

    void setSize(int width, int height);  // of the display, in pixels
    int width() const { return m_area.width(); }
    int height() const { return m_area.height(); }

    void add(CWidget* widget);  // its children are painted with it, and need not be added
    void remove(CWidget* widget);
    bool contains(const CWidget* widget) const;  // false if only its parent was added

    // Sets a callback that makes the GUI task call paint(). It is called by any task, under the display lock, when an
    // area must be repainted and none was pending before.
    void setWakeUp(std::function<void()> wakeUp);
    void invalidate(const CRect& area);  // marks an area of the display for repainting

    // Repaints the areas that have changed since the last call into `frame`, which has the size of the scene. Returns
    // these areas.
    std::vector<CRect> paint(QImage& frame);

    QImage picture();  // paints the whole display, for a screenshot

private:
    friend class CWidget;
    friend class NeverDestroyed<Scene>;
    Scene() = default;

    // Keeps the widgets sorted by z value, so that they are painted from bottom to top. A new widget is above existing
    // ones with the same value.
    static void insertByZValue(std::vector<CWidget*>& widgets, CWidget* widget);
    void updateZOrder(CWidget* widget);  // call after a change of its z value
    void mergeDirtyRects();              // replaces them with one rectangle that contains them all
    void paintArea(QPainter& painter, const QRect& area);
    void paintWidget(CWidget& widget, QPainter& painter, const QRect& changed, CPoint parentCorner);

    CRect m_area;
    std::vector<CWidget*> m_widgets;
    std::vector<CRect> m_dirtyRects;
    std::function<void()> m_wakeUp;
};
