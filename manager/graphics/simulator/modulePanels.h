// Draws the button modules beside the phone in its window on a PC. Each module is a column that shows the pixels which
// the phone has sent to it.
#pragma once

#include <QRect>
#include <optional>
#include <vector>

#include "platform/simulator/simulatedModule.h"

class QPainter;

struct ModuleKeyId {
    int module;  // 1 is the module next to the phone
    int key;     // from 1 at the top, or SimulatedModule::LABEL_KEY
    bool operator==(const ModuleKeyId&) const = default;
};

class ModulePanels {
public:
    explicit ModulePanels(int height) : m_height(height) {}

    bool refresh();           // reads what the modules show. Returns true if it has changed
    QSize size() const;       // of all modules; the width is 0 if there are none
    bool isFlashing() const;  // any lamp or icon of a module
    // Call every LAMP_STEP_MS while something flashes (lamps.h). `lampStep` is the number of the step. Returns true if
    // a lamp or an icon has changed since the last call.
    bool advance(int lampStep);

    // `point` is relative to the top left corner of the first module. Returns std::nullopt if there is no key.
    std::optional<ModuleKeyId> keyAt(QPoint point) const;
    void paint(QPainter& painter, int lampStep, std::optional<ModuleKeyId> pressedKey = {}) const;

private:
    int rowHeight() const;
    QRect keyRect(int module, int row) const;
    void paintKey(QPainter& painter, const SimulatedModule::Face& face, const SimulatedModule::Key& key,
                  const QRect& rect, int lampStep) const;

    const int m_height;
    unsigned m_changes = 0;
    std::vector<SimulatedModule::Face> m_faces;
    std::vector<bool> m_lit;  // which lamps and icons were on at the last step
};
