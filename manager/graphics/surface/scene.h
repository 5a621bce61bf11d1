// The picture on the display: the widgets that are shown, and the area that must be painted again.
#pragma once

#include <functional>
#include <vector>

#include "manager/graphics/display/geometry.h"

class CWidget;
class QImage;
class QPainter;
class QRect;

// Every call takes the display lock.
class Scene {
public:
    static Scene& instance();

    void setSize(int width, int height);
    int width() const { return m_area.width(); }
    int height() const { return m_area.height(); }

    void add(CWidget* widget);
    void remove(CWidget* widget);
    bool contains(const CWidget* widget) const;

    // Called once when the first change comes after a paint: the GUI task wakes up by it.
    void setWakeUp(std::function<void()> wakeUp);
    void invalidate(const CRect& area);

    // Paints what has changed into a picture of the scene's size, and answers the areas it touched.
    std::vector<CRect> paint(QImage& frame);

    // The whole of it as it is now, for whoever wants a copy.
    QImage picture();

private:
    friend class CWidget;
    Scene() = default;

    // From the lowest to the topmost; among equals the one that came last lies above.
    static void insertByHeight(std::vector<CWidget*>& widgets, CWidget* widget);
    void sortAgain(CWidget* widget);
    void joinAreas();
    void paintArea(QPainter& painter, const QRect& area);
    void paintWidget(CWidget& widget, QPainter& painter, const QRect& changed, CPoint parent);

    CRect m_area;
    std::vector<CWidget*> m_widgets;
    std::vector<CRect> m_changed;
    std::function<void()> m_wakeUp;
};
