// A row of text on the display: draws a line record by its template.
#pragma once

#include <array>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/graphics/widget/widget.h"

constexpr int CAPTION_FIELD = 0;  // of a title or a prompt

class CLine : public CWidget {
public:
    CLine(const CRect& rect, const DisplayLayout::Margins& margins, const DisplayLayout& layout);

    // The record's own template when it names one, else the given one. The caller repaints.
    virtual int setLineData(const StatusLineRecord& record, int defaultMode);
    virtual int setLineMode(int templateId);
    int getLineType() const;
    StatusLineRecord getTemplate() const;  // the record that it shows
    // Icon or level of one field, without a whole record.
    void setFieldValue(int field, int value);
    int fieldValue(int field) const;

    void setHighlight(bool highlight);
    bool isHighlighted() const;
    void setSelectable(bool selectable);       // then a highlight does not show
    void setLineTextColor(int colour);         // COLOUR_NONE: the line's own again
    void setFieldLimits(int left, int right);  // the margins; one below 0 stays as it is

    CRect fieldRect(int field) const;  // as last drawn; empty without room

protected:
    void draw() override;
    virtual void paintLine();  // the ground
    virtual void layoutFields();
    virtual LineTemplate shownTemplate() const { return lineTemplate(m_nTemplateId); }
    virtual DisplayLayout::Margins margins() const { return m_margins; }
    virtual int textBottom() const { return height() - 1; }  // the lowest row of pixels that fields may use

    virtual bool showsCaption() const { return false; }           // which shrinks a little to fit
    virtual bool pictureShowsCallState() const { return false; }  // then its icon is left out
    virtual bool keepsRoomOfIcon() const { return false; }        // at its start, so that rows without one line up

    // As the line stands: highlighted or not.
    virtual int getFillColor() const = 0;
    virtual int getTextColor() const = 0;

    // The ground of what is typed in place of the prompt.
    void paintEntry();
    int entryColour() const;

    int m_nTemplateId = LINE_TEXT;
    bool m_bHighlight = false;
    bool m_bSelectable = false;
    StatusLineRecord m_LineRecord;
    DisplayLayout::Margins m_margins;

private:
    class Placer;

    void takeField(int field, int kind, bool edited);  // from the record
    void chooseFont();

    CRect fieldArea() const;  // the room of the fields, between the margins
    CRect boxOf(const FieldTemplate& description, const CRect& room) const;
    // Draws one field into the room that is left, and takes its share of it.
    void placeField(int field, const FieldTemplate& description, CRect& room);

    int drawField(int field, const FieldTemplate& description, const CRect& box);  // answers the width used
    int drawToFit(int field, int alignment, const CRect& box, int colour);         // a little smaller if need be
    int drawLevelBar(int kind, int value, const CRect& box);
    int drawLevelPictures(int kind, int value, const CRect& box);
    int drawDots(const LineField& range, const CRect& box);
    int drawKeyLabel(int field, const CRect& box, int colour);
    int drawProgress(int value);

    std::array<CRect, FIELDS> m_rcFields;
    int m_nTextColor = COLOUR_NONE;
    int m_fieldColour = COLOUR_NONE;  // of the fields that are still to be drawn
};
