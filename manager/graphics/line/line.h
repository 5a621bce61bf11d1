// A line of text on the display. A record (statusLineRecord.h) contains what the line shows; a template
// (lineTemplate.h) defines the position of each field.
//
// This is the base class of all lines: of lists, the title, the prompt and others. Its functions do not repaint.
#pragma once

#include <array>

#include "manager/graphics/line/statusLineRecord.h"
#include "manager/graphics/widget/widget.h"

constexpr int CAPTION_FIELD = 0;  // the text of a title or a prompt

class CLine : public CWidget {
public:
    CLine(const CRect& rect, const DisplayLayout::Margins& margins, const DisplayLayout& layout);

    // Shows a record with the template that it names, or with `defaultTemplate` if it names none. Returns 1.
    virtual int setLineData(const StatusLineRecord& record, int defaultTemplate);
    // Changes only the template. Returns 1, or -1 if this line does not support it.
    virtual int setLineMode(int templateId);
    int getLineType() const;               // a template id, not a CAppLine::Style
    StatusLineRecord getTemplate() const;  // despite its name, returns the record that the line shows
    // The icon or level in a field (LineField::value). `field` must be from 0 to 14.
    void setFieldValue(int field, int value);
    int fieldValue(int field) const;

    void setHighlight(bool highlight);
    bool isHighlighted() const;
    // Despite its name, true draws the line in the colours of an unselected one, without changing isHighlighted().
    void setSelectable(bool selectable);
    void setLineTextColor(int colour);         // COLOUR_NONE restores the default colour. Currently unused
    void setFieldLimits(int left, int right);  // the margins in pixels; a negative value leaves a margin unchanged

    // Returns where the field was last drawn, relative to the corner of the line. Empty if it used no space.
    CRect fieldRect(int field) const;

protected:
    void draw() override;
    virtual void paintLine();  // draws the background, before the fields
    virtual void layoutFields();
    virtual LineTemplate shownTemplate() const { return lineTemplate(m_nTemplateId); }
    virtual DisplayLayout::Margins margins() const { return m_margins; }
    virtual int textBottom() const { return height() - 1; }  // the lowest row of pixels for the fields

    // Returns whether the caption (field 0) gets a slightly smaller font if it is too long.
    virtual bool shrinksCaption() const { return false; }
    // Returns whether the background picture shows the state of the line's call, so that the icon for it is left out.
    virtual bool pictureShowsCallState() const { return false; }
    // Returns whether to reserve the space of a missing icon, so that all texts are aligned.
    virtual bool keepsRoomForIcon() const { return false; }

    // Palette indexes for the current state of the line, highlighted or not.
    virtual int getFillColor() const = 0;
    virtual int getTextColor() const = 0;

    void paintEntry();        // draws the background of a line that replaces the prompt during text entry
    int entryColour() const;  // the colour of that background

    int m_nTemplateId = LINE_TEXT;
    bool m_bHighlight = false;
    bool m_bSelectable = false;
    StatusLineRecord m_LineRecord;
    DisplayLayout::Margins m_margins;

private:
    class Placer;

    void copyField(int field, int kind, bool edited);  // copies a field from the record. `edited`: the user can edit it
    void chooseFont();

    CRect fieldArea() const;  // the area between the margins
    CRect boxOf(const FieldTemplate& description, const CRect& room) const;
    // Draws a field into the remaining space, and removes the part that it uses from `room`.
    void placeField(int field, const FieldTemplate& description, CRect& room);

    // Each of these draws one kind of field, and returns the width used.
    int drawField(int field, const FieldTemplate& description, const CRect& box);
    int drawToFit(int field, int alignment, const CRect& box, int colour);  // in a slightly smaller font if necessary
    int drawLevelBar(int kind, int value, const CRect& box);
    int drawLevelPictures(int kind, int value, const CRect& box);
    int drawDots(const LineField& range, const CRect& box);
    int drawKeyLabel(int field, const CRect& box, int colour);
    int drawProgress(int value);

    std::array<CRect, FIELDS> m_rcFields;
    int m_nTextColor = COLOUR_NONE;
    int m_fieldColour = COLOUR_NONE;  // of the fields not yet drawn; COLOUR_NONE for getTextColor()
};
