// Draws the button modules beside the phone, in its window on a PC. Each module is a column with the pixels that the
// phone has sent to it.
#pragma once

#include <QRect>
#include <optional>
#include <vector>

#include "platform/simulator/simulatedModule.h"

class QPainter;

struct ModuleKeyPlace {
    int module;  // 1 is the module next to the phone
    int key;     // 1 is the topmost key; or SimulatedModule::LABEL_KEY, the key to change labels
    bool operator==(const ModuleKeyPlace&) const = default;
};

class ModulePanels {
public:
    explicit ModulePanels(int height) : m_height(height) {}

    bool refresh();           // reads what the modules show. True: something has changed
    QSize size() const;       // of all modules; the width is 0 when there are none
    bool isFlashing() const;  // a lamp or an icon of a module flashes
    // Call it at each step of the flashing. `lampStep` is the number of the step, which lasts LAMP_STEP_MS (lamps.h).
    // True: a lamp or an icon looks different than at the last call.
    bool advance(int lampStep);

    // `place` counts from the upper left corner of the first module. None: there is no key.
    std::optional<ModuleKeyPlace> keyAt(QPoint place) const;
    void paint(QPainter& painter, int lampStep, std::optional<ModuleKeyPlace> pressedKey = {}) const;

private:
    int rowHeight() const;
    QRect keyPlace(int module, int row) const;
    void paintKey(QPainter& painter, const SimulatedModule::Face& face, const SimulatedModule::Key& key,
                  const QRect& place, int lampStep) const;

    const int m_height;
    unsigned m_changes = 0;
    std::vector<SimulatedModule::Face> m_faces;
    std::vector<bool> m_lit;  // which lamps and icons showed at the last step
};
