// All widgets on the display, and the areas of it that must be painted again.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/geometry.h"
#include "platform/lifetime/neverDestroyed.h"

class CWidget;
class QImage;
class QPainter;
class QRect;

// The caller need not hold the display lock.
class Scene {
public:
    static Scene& instance();

    void setSize(int width, int height);  // of the display, in pixels
    int width() const { return m_area.width(); }
    int height() const { return m_area.height(); }

    void add(CWidget* widget);  // with its children, which are not added themselves
    void remove(CWidget* widget);
    bool contains(const CWidget* widget) const;  // the widget itself was added, and not only its parent

    // `wakeUp` is called, by any task and under the display lock, when an area must be painted and none was waiting
    // before. It makes the GUI task call paint().
    void setWakeUp(std::function<void()> wakeUp);
    void invalidate(const CRect& area);  // this area of the display must be painted again

    // Paints the areas that have changed since the last call into `frame`, which has the size of the scene. The result
    // is these areas.
    std::vector<CRect> paint(QImage& frame);

    QImage picture();  // paints the whole display as it is now, for a screenshot

private:
    friend class CWidget;
    friend class NeverDestroyed<Scene>;
    Scene() = default;

    // Keeps the widgets in the order in which they are painted: by their z values. Of widgets with the same value the
    // one that came last lies above the others.
    static void insertByHeight(std::vector<CWidget*>& widgets, CWidget* widget);
    void sortAgain(CWidget* widget);
    void joinAreas();  // replaces the waiting areas by one around them all
    void paintArea(QPainter& painter, const QRect& area);
    void paintWidget(CWidget& widget, QPainter& painter, const QRect& changed, CPoint parentCorner);

    CRect m_area;
    std::vector<CWidget*> m_widgets;
    std::vector<CRect> m_changed;
    std::function<void()> m_wakeUp;
};
