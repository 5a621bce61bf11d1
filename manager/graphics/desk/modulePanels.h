// The button modules that stand beside the phone in its window on a desk: a column each, with the pixels that the phone
// has sent.
#pragma once

#include <QRect>
#include <optional>
#include <vector>

#include "platform/desk/deskModule.h"

class QPainter;

struct ModuleKeyPlace {
    int module;  // from 1
    int key;     // from 1, or DeskModule::LABEL_KEY
    bool operator==(const ModuleKeyPlace&) const = default;
};

class ModulePanels {
public:
    explicit ModulePanels(int height) : m_height(height) {}

    bool refresh();  // true when they look different now
    QSize size() const;
    bool flash() const;          // any of their lamps or icons
    bool advance(int lampStep);  // true when one of these looks different now

    std::optional<ModuleKeyPlace> keyAt(QPoint place) const;
    void paint(QPainter& painter, int lampStep, std::optional<ModuleKeyPlace> held = {}) const;

private:
    int rowHeight() const;
    QRect keyPlace(int module, int row) const;
    void paintKey(QPainter& painter, const DeskModule::Face& face, const DeskModule::Key& key, const QRect& place,
                  int lampStep) const;

    const int m_height;
    unsigned m_changes = 0;
    std::vector<DeskModule::Face> m_faces;
    std::vector<bool> m_lit;  // at the last step
};
