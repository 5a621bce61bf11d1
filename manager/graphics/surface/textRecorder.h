// Notes which texts are painted and which of their characters can still be read at the end.
#pragma once

#include <QRectF>
#include <QString>
#include <string>
#include <vector>

class QPainter;

class TextRecorder {
public:
    // As the painter is about to draw it, in its font and at its place.
    void addText(const QPainter& painter, QPointF baseline, const QString& text);
    // Something opaque covers the painter's area.
    void cover(const QPainter& painter, const QRectF& area);

    // What can be read, in UTF-8: a line for each line on the display, its texts from left to right, two blanks apart.
    std::string lines() const;

private:
    struct Character {
        QChar unit;
        QPointF centre;
        bool visible;
    };
    struct Text {
        double left;
        double baseline;
        double height;
        std::vector<Character> characters;
    };

    std::vector<Text> m_texts;
};
