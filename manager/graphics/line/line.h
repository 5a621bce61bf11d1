// A line of text on the display. A record (statusLineRecord.h) says what the line shows; a template (lineTemplate.h)
// says where each field of the record stands.
//
// This is the base class of all lines: of a list, the title, the prompt and others. Its functions only change what the
// line will show: the caller repaints.
#pragma once

#include <array>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/graphics/widget/widget.h"

constexpr int CAPTION_FIELD = 0;  // the field that holds the text of a title or a prompt

class CLine : public CWidget {
public:
    CLine(const CRect& rect, const DisplayLayout::Margins& margins, const DisplayLayout& layout);

    // Shows a record by the template that it names, or by the template `defaultTemplate` if it names none. Returns 1.
    virtual int setLineData(const StatusLineRecord& record, int defaultTemplate);
    virtual int setLineMode(int templateId);  // changes the template alone. Returns 1; -1: this line keeps its template
    int getLineType() const;                  // the id of the template. It is no CAppLine::Style
    StatusLineRecord getTemplate() const;     // the record that the line shows, in spite of the name
    // The icon or level in a field (LineField::value). `field` must be from 0 to 14.
    void setFieldValue(int field, int value);
    int fieldValue(int field) const;

    void setHighlight(bool highlight);
    bool isHighlighted() const;
    // In spite of its name, true draws the line in the colours of an unselected one. isHighlighted() stays as it is.
    void setSelectable(bool selectable);
    void setLineTextColor(int colour);         // COLOUR_NONE: the line's usual colour. Nothing in the phone calls it
    void setFieldLimits(int left, int right);  // the margins in pixels. A value below 0 leaves that margin as it is

    // Where the field was last drawn, counted from the line's corner; empty: it took no room.
    CRect fieldRect(int field) const;

protected:
    void draw() override;
    virtual void paintLine();     // draws the ground, before the fields
    virtual void layoutFields();  // draws the fields
    virtual LineTemplate shownTemplate() const { return lineTemplate(m_nTemplateId); }
    virtual DisplayLayout::Margins margins() const { return m_margins; }
    virtual int textBottom() const { return height() - 1; }  // the lowest row of pixels that fields may use

    virtual bool showsCaption() const { return false; }  // field 0 is a caption: it shrinks a little to fit
    // True: the picture behind the line shows the state of its call, so the icon for the state is left out.
    virtual bool pictureShowsCallState() const { return false; }
    virtual bool keepsRoomForIcon() const { return false; }  // also without an icon: all texts begin at one place

    // Palette indexes for the line as it is now, highlighted or not.
    virtual int getFillColor() const = 0;
    virtual int getTextColor() const = 0;

    void paintEntry();        // draws the ground of a line that replaces the prompt while the user types
    int entryColour() const;  // the colour of that ground

    int m_nTemplateId = LINE_TEXT;
    bool m_bHighlight = false;
    bool m_bSelectable = false;
    StatusLineRecord m_LineRecord;
    DisplayLayout::Margins m_margins;

private:
    class Placer;

    void copyField(int field, int kind, bool edited);  // copies it from the record; edited: the user can edit it
    void chooseFont();

    CRect fieldArea() const;  // the room of the fields, between the margins
    CRect boxOf(const FieldTemplate& description, const CRect& room) const;
    // Draws one field into the room that is left, and takes its share of it.
    void placeField(int field, const FieldTemplate& description, CRect& room);

    // These draw one kind of field each, and return the width that it takes.
    int drawField(int field, const FieldTemplate& description, const CRect& box);
    int drawToFit(int field, int alignment, const CRect& box, int colour);  // a little smaller if need be
    int drawLevelBar(int kind, int value, const CRect& box);
    int drawLevelPictures(int kind, int value, const CRect& box);
    int drawDots(const LineField& range, const CRect& box);
    int drawKeyLabel(int field, const CRect& box, int colour);
    int drawProgress(int value);

    std::array<CRect, FIELDS> m_rcFields;
    int m_nTextColor = COLOUR_NONE;
    int m_fieldColour = COLOUR_NONE;  // of the fields that are still to be drawn; COLOUR_NONE: getTextColor()
};
