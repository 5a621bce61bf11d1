// Finds out what can be read on the display: it is told of every text that is painted, and of what then covers it.
#pragma once

#include <QRectF>
#include <QString>
#include <string>
#include <vector>

class QPainter;

class TextRecorder {
public:
    // The painter draws this text now, with its present font. `baseline` is the left end of the text.
    void addText(const QPainter& painter, QPointF baseline, const QString& text);
    // The painter fills this area now, which hides the texts under it.
    void cover(const QPainter& painter, const QRectF& area);

    // The texts that can still be read, in UTF-8. Each line of the display that has any is a line of the result, with
    // its texts from left to right and two blanks between them.
    std::string lines() const;

private:
    struct Character {
        QChar unit;
        QPointF centre;
        bool visible;  // neither cut off nor covered
    };
    struct Text {
        double left;
        double baseline;
        double height;
        std::vector<Character> characters;
    };

    std::vector<Text> m_texts;
};
