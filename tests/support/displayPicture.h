// What a phone shows, painted into a picture without a window. While the object exists, eModelType is its model.
//
//     DisplayPicture display(MODELTYPE5311);
//     ... make widgets, and put them on the display (CQTSurface::AddItem) ...
//     display.save("screen.png");
#pragma once

#include <QGuiApplication>
#include <QImage>
#include <string>

#include "core/product/modelType.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/surface/scene.h"

class DisplayPicture {
public:
    explicit DisplayPicture(int modelType) : m_formerModel(eModelType) {
        startQt();
        eModelType = modelType;
        const DisplayLayout& layout = displayLayout(modelType, ScreenStyle::ordinary);
        m_frame = QImage(layout.width, layout.height, QImage::Format_RGB32);
        Scene::instance().setSize(layout.width, layout.height);
    }
    ~DisplayPicture() {
        Scene::instance().setWakeUp(nullptr);
        eModelType = m_formerModel;
    }
    DisplayPicture(const DisplayPicture&) = delete;
    DisplayPicture& operator=(const DisplayPicture&) = delete;

    // Paints what has changed, and returns the whole picture. changes() then lists the areas that were painted.
    const QImage& paint() {
        m_changes = Scene::instance().paint(m_frame);
        return m_frame;
    }
    const std::vector<CRect>& changes() const { return m_changes; }

    bool save(const std::string& file) { return paint().save(QString::fromStdString(file)); }

private:
    static void startQt() {
        if (qGuiApp)
            return;
        qputenv("QT_QPA_PLATFORM", "offscreen");
        static int argc = 1;
        static char name[] = "display", *argv[] = {name, nullptr};
        static QGuiApplication* application = new QGuiApplication(argc, argv);  // until the process ends
        (void)application;
    }

    int m_formerModel;
    QImage m_frame;
    std::vector<CRect> m_changes;
};
