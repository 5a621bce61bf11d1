// Paints the phone's display into a picture, without a window. Sets eModelType to the model for the lifetime of the
// object.
//
//     DisplayPicture display(MODELTYPE5311);
//     ... create widgets, and put them on the display (CQTSurface::AddItem) ...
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
    explicit DisplayPicture(int modelType) : m_previousModel(eModelType) {
        startQt();
        eModelType = modelType;
        const DisplayLayout& layout = displayLayout(modelType, ScreenStyle::ordinary);
        m_frame = QImage(layout.width, layout.height, QImage::Format_RGB32);
        Scene::instance().setSize(layout.width, layout.height);
    }
    ~DisplayPicture() {
        Scene::instance().setWakeUp(nullptr);
        eModelType = m_previousModel;
    }
    DisplayPicture(const DisplayPicture&) = delete;
    DisplayPicture& operator=(const DisplayPicture&) = delete;

    // Paints the changes, and returns the whole picture. changes() then lists the areas that were painted.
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
        static QGuiApplication* application = new QGuiApplication(argc, argv);  // never destroyed
        (void)application;
    }

    int m_previousModel;
    QImage m_frame;
    std::vector<CRect> m_changes;
};
