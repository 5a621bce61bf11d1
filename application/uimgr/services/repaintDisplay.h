// Makes the GUI task repaint the whole display, after a change that may affect any widget, such as a change of
// language. Lists are repainted without reloading their lines from the application. Thread-safe.
#pragma once

#include "manager/graphics/surface/scene.h"

inline void repaintDisplay() {
    Scene& scene = Scene::instance();
    scene.invalidate(CRect::ofSize(0, 0, scene.width(), scene.height()));
}
