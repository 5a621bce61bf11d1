// The layout of the window of a phone that runs on a PC, and the PC keys for the phone's keys. All positions are pixels
// of the window.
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
    QRect rect;
    QString label;
    QString letters;    // printed below the digit of a dial key
    int pcKey;          // a Qt::Key
    QString pcKeyName;  // the name of the PC key; empty if the label already shows it
};

struct SimulatorLamp {
    int led;  // a LampNumber
    Lamp::Colour colour;
    QRect rect;
    bool lit = false;  // updated by the window
};

struct SimulatorLayout {
    QSize size;  // of the window without button modules
    QRect display;
    int magnification = 1;  // 2 draws each pixel of a small display as 2 x 2 pixels
    QRect navigationPad;    // the arrow keys, with "OK" between them
    QRect handset;
    QRect hint;  // a text; a click on it shows or hides the names of the PC keys
    std::vector<SimulatorKey> keys;
    std::vector<SimulatorLamp> lamps;
};

SimulatorLayout simulatorLayout(const DisplayLayout& display);
