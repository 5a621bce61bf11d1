// Where everything stands in the window that a phone has on a desk, and what its keys are on the keyboard of a PC.
#pragma once

#include <QRect>
#include <QString>
#include <vector>

#include "core/keys/keyCodes.h"
#include "manager/graphics/desk/lamps.h"

struct DisplayLayout;

struct DeskKey {
    enum Shape { PLAIN, DIAL, ARROW, ROUND };

    KeyCode code;
    Shape shape;
    QRect place;
    QString label;
    QString letters;    // of a dial key
    int pcKey;          // Qt::Key
    QString pcKeyName;  // where neither label nor letters tell
};

struct DeskLamp {
    int led;
    Lamp::Colour colour;
    QRect place;
    bool lit = false;
};

struct DeskLayout {
    QSize size;
    QRect display;
    int magnification = 1;  // of a small display
    QRect arrowCross;
    QRect handset;
    QRect hint;  // shows and hides the keys of the PC
    std::vector<DeskKey> keys;
    std::vector<DeskLamp> lamps;
};

DeskLayout deskLayout(const DisplayLayout& display);
