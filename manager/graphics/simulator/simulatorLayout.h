// Where everything stands in the window of a phone that runs on a PC, and which keys of the PC press the phone's
// keys. All places are pixels of the window.
#pragma once

#include <QRect>
#include <QString>
#include <vector>

#include "core/keys/keyCodes.h"
#include "manager/graphics/simulator/lamps.h"

struct DisplayLayout;

struct SimulatorKey {
    enum Shape { PLAIN, DIAL, ARROW, ROUND };

    KeyCode code;
    Shape shape;
    QRect place;
    QString label;
    QString letters;    // printed below the digit of a dial key
    int pcKey;          // a Qt::Key
    QString pcKeyName;  // the name of that key of the PC; empty when the label says it already
};

struct SimulatorLamp {
    int led;  // a LampNumber
    Lamp::Colour colour;
    QRect place;
    bool lit = false;  // the window keeps this up to date
};

struct SimulatorLayout {
    QSize size;  // of the window without button modules
    QRect display;
    int magnification = 1;  // 2: each pixel of a small display is drawn as 2 x 2 pixels
    QRect arrowCross;       // the arrow keys, with "OK" between them
    QRect handset;
    QRect hint;  // a text. A click on it shows or hides the names of the PC's keys
    std::vector<SimulatorKey> keys;
    std::vector<SimulatorLamp> lamps;
};

SimulatorLayout simulatorLayout(const DisplayLayout& display);
