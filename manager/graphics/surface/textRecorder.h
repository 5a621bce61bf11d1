// Determines which texts are readable on the display. Records every text that is painted, and what is painted over it.
#pragma once

#include <QRectF>
#include <QString>
#include <string>
#include <vector>

class QPainter;

class TextRecorder {
public:
    // Records a text in the painter's current font. `baseline` is the left end of the text.
    void addText(const QPainter& painter, QPointF baseline, const QString& text);
    // Records that an area is filled, which hides the texts below it.
    void cover(const QPainter& painter, const QRectF& area);

    // Returns the texts that are still readable, in UTF-8: a line for each line of the display that has any, with its
    // texts from left to right and two spaces between them.
    std::string lines() const;

private:
    struct Character {
        QChar unit;
        QPointF centre;
        bool visible;  // neither clipped nor covered
    };
    struct Text {
        double left;
        double baseline;
        double height;
        std::vector<Character> characters;
    };

    std::vector<Text> m_texts;
};
