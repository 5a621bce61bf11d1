// A row of text on the display: draws a line record by its template.
#pragma once

#include <array>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/graphics/widget/widget.h"

class CLine : public CWidget {
public:
    CLine(const CRect& rect, int leftMargin, int rightMargin, const DisplayLayout& layout);

    void build() override;

    // The record's own template when it names one, else the given one. The caller repaints.
    virtual int setLineData(const StatusLineRecord& record, int defaultMode);
    virtual int setLineMode(int templateId);
    int getLineType() const { return m_nTemplateId; }
    void setFieldLimits(int leftMargin, int rightMargin);  // below 0: unchanged
    const StatusLineRecord& getTemplate() const { return m_LineRecord; }
    // Icon or level of one field, without a whole record.
    void setFieldValue(int field, int value);
    int fieldValue(int field) const { return m_LineRecord.fields[field].value; }

    void setHighlight(bool highlight);
    bool isHighlighted() const { return m_bHighlight; }
    void setSelectable(bool selectable);
    void setLineTextColor(int colour);                                     // COLOUR_NONE: none of its own
    const CRect& fieldRect(int field) const { return m_rcFields[field]; }  // as last drawn; -1 for one without room

protected:
    void draw() override;
    virtual void layoutFields();

    // The ground of the line, by the kind of display.
    virtual void paintLine();              // plain
    virtual void paintBackground();        // a stored picture of a row
    virtual void paintBackgroundOrFill();  // a picture of its own, else plain

    virtual int getBorderColor() const = 0;
    virtual int getFillColor() const = 0;
    virtual int getSelectedBorderColor() const = 0;
    virtual int getSelectedFillColor() const = 0;
    virtual int getTextColor() const = 0;
    virtual int getSelectedTextColor() const = 0;

    // Draws one field into the room that is left, and takes its share. Answers the share, -1 for all of it.
    int placeField(int field, const FieldTemplate& description, CRect& room);

    int m_nTemplateId = 0;
    bool m_bHighlight = false;
    bool m_bSelectable = false;
    StatusLineRecord m_LineRecord;
    std::array<CRect, FIELDS> m_rcFields;
    int m_nLeftMargin;
    int m_nRightMargin;
    int m_nTextColor = COLOUR_NONE;
};
