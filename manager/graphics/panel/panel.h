// A panel fills the display below the status line. Every screen of an application is built on one. It has a title line,
// a prompt and soft keys, and lets the user enter a text.
//
// The view manager (viewManager.h) makes the panels and never deletes them. Any task may call them. Operations with a
// `repaint` argument show the change at once when it is true.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "manager/graphics/line/editLine.h"
#include "manager/graphics/line/infoLine.h"
#include "manager/graphics/line/promptLine.h"
#include "manager/graphics/line/symbolOverlay.h"
#include "manager/graphics/line/titleLine.h"
#include "manager/graphics/panel/editType.h"
#include "manager/graphics/panel/multiTapText.h"
#include "manager/graphics/panel/softkeyPanel.h"
#include "manager/graphics/widget/widget.h"

class CPanel : public CWidget, public EditTypes {
public:
    enum BackgroundStyle {  // for setBackgroundStyle (widget.h)
        BACKGROUND_PLAIN = 0,
        BACKGROUND_ABOUT = 1,  // with the name of the phone and its release, for the screen "About"
        BACKGROUND_WHITE = 3,
    };
    enum EditResult {
        EDIT_DONE = 1,
        EDIT_REFUSED = 0,       // no text is entered, the text entry is paused, or the text does not permit it
        EDIT_NOTHING = -1,      // there was no character to delete
        EDIT_NO_ROOM = -3,      // the text has its full length, or the cursor can move no further
        EDIT_NOT_HANDLED = -4,  // from handleEditKey: the text entry did not use the key, so the caller may use it
    };

    // viewIndex and panelId are the numbers by which the view manager finds the panel (viewManager.h).
    CPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CPanel() override;

    int getPanelId() const { return m_nPanelId; }
    int getViewIndex() const { return m_nViewIndex; }
    CTitleLine* getTitleLine() const { return m_pTitleLine.get(); }
    CInfoLine* getExtraLine() const { return m_pExtraLine.get(); }  // null, except in call-centre panels
    CSoftkeyPanel* getSoftkeyPanel() const { return m_pSoftkeyPanel.get(); }

    // These also reach the lines and the soft keys of the panel. It paints its changes from start() to stop(), but not
    // between suspendPaint and resumePaint. `flush`: it paints them then, and otherwise with the next repaint.
    void start() override;
    void stop() override;
    void repaint() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;
    virtual void relayout();  // only paints everything again. Nothing in the phone calls it
    virtual int clear();      // removes title, sub-title, prompt and soft keys, and ends the text entry
    int getBackgroundImage(std::string& name, CRect& crop) override;  // an empty name: the ground is white. Returns 1

    // --- Title, sub-title and prompt ---
    // NO_TEXT_ID removes any of them. So does null, but on a call-centre phone only a prompt. An empty text removes a
    // sub-title or a prompt, but the old title stays until a prompt replaces it. A prompt that begins with a blank
    // counts as empty.
    //
    // A prompt replaces title and sub-title, unless the screen has a line for it. On a call-centre phone both come back
    // after the prompt. On other phones only the title does: set the sub-title again, and set no title while the prompt
    // shows, since it would replace the prompt. Prompts ignore `alignment`.
    virtual void setTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setTitleMLS(int textId, bool repaint = false);
    virtual void setSubTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setSubTitleMLS(int textId, bool repaint = false);
    void setSubTitleAligned(const UNICODE_CHAR* text, int alignment, bool repaint = false);
    void setSubTitleMLSAligned(int textId, int alignment, bool repaint = false);
    virtual void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false);
    virtual void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false);
    void setTitleLineText(const UNICODE_CHAR* text);  // shows a text at the right end of the title line
    // Nothing in the phone calls it. On a call-centre phone it changes the sub-title that returns after the next
    // prompt, unless that is a text id.
    void storeSubTitle(const UNICODE_CHAR* text);
    // These give the lines another template, or show a whole record there.
    void setTitleLineMode(int templateId);  // -1: the usual template
    void setTitleLineData(const StatusLineRecord& record);
    void setSubTitleLineMode(int templateId);                  // in spite of its name, the line of the prompt
    void setSubTitleLineData(const StatusLineRecord& record);  // the same line
    void setPromptLineData(const StatusLineRecord& record);  // the information line, which only call-centre panels have
    bool isPromptOnTitleLine() const { return m_bPromptOnTitle; }  // the screen has no line for the prompt
    void showSymbolLine(bool show);  // true: the line to search the contacts stands in place of the prompt

    // --- Soft keys. The results are 1 unless a comment says otherwise ---
    // Does nothing while the panel shows its own edit keys: set the application's keys again after the text entry.
    virtual int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false);
    // Changes one key, but not its type. 0: there is no such key. -1: the edit keys show, and nothing changes.
    virtual int setSoftKey(int index, const D_SOFTKEY& record);
    virtual int deleteSoftKeys(bool repaint = false);  // also empties the bar while it shows edit keys
    // Nothing in the phone calls it. Tells what the bar shows, as CSoftkeyPanel::updateSoftKeys does.
    int updateSoftkeyPanel(CSoftkeyPanel::Records& records, int& count) const;
    // `confirm`: there is something to confirm, so "Save" and its like show. Pass false and -1 for the others, which
    // can highlight one of the application's keys.
    int setSoftKeyState(bool confirm, bool highlight, int index);
    int setSoftKeyFlag(bool cancelEnabled);  // false: any key "Cancel" is empty, also the application's
    // Call it when the user has pressed the key at a position, from 0. The result is the SoftKeyType that the press
    // means, or EDIT_NO_ROOM when there was no room for a symbol. While a text is entered, the panel itself does what
    // an edit key says, but only the caller can end the text entry, after SOFTKEY_SAVE or SOFTKEY_CANCEL.
    //
    // `record` gets the record of the key. `index` gets its number, from 0, with the results SOFTKEY_SAVE,
    // SOFTKEY_OWN_TEXT and SOFTKEY_TEXT, and otherwise -1.
    int handleKey(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);

    // --- Text entry. The results are EditResults unless a comment says otherwise ---
    // An EditType above 0 begins the text entry. 0 ends it and forgets the text; a negative type ends it and keeps the
    // text. `lineIndex` is the place of the line on the screen, `option` a CAppLine::Style, and `softKeySet` a
    // CSoftkeyPanel::EditSet, whose default is only for the end.
    virtual int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0);
    int isEditMode() const;  // the present EditType. EDIT_OFF: no text is entered
    std::u16string getEditText() const;
    const UNICODE_CHAR* getEditBuffer() const;  // the same text; it is valid only until the text changes
    int getCursor() const;                      // how many characters stand before the cursor
    // Cuts off what is too long. With replaceOnKey the first character that the user types replaces the whole text.
    int setEditText(const UNICODE_CHAR* text, bool replaceOnKey, bool repaint = true);
    // The first character that the user types now replaces the whole text. "Bksp" and the cursor keys edit it instead.
    void offerEditText();
    bool isEditTextOffered() const;  // the next character that the user types replaces the whole text
    int resetEditState();            // removes the whole text
    // Hand the keys of the dial pad, the line keys and the navigation keys to handleEditKey, and soft keys to
    // handleKey. While a text is entered, handleEditKey returns EDIT_DONE for all other keys and does nothing.
    virtual int handleEditKey(int key, bool repaint = true);
    // Nothing in the phone calls these two. `unit` gets the character that replaceLastChar would replace.
    int handleEditKeyChar(int key, UNICODE_CHAR* unit, bool repaint = true);
    int handleEditKeyEx(int key, bool repaint = true);  // for IP addresses: at most four characters between separators
    void charCommit();  // makes the last character final: the next tap on its key adds another character
    // These move the cursor by one character. Behind a blank at the end of the text, cursorLeft deletes the blank. At
    // the end of the text, cursorRight adds a blank if appendSpace is true. Neither does so in a password, or with
    // EDIT_DIGITS_ONLY.
    int cursorLeft();
    int cursorRight(bool appendSpace);
    int deleteLastChar();  // deletes the character before the cursor
    // Nothing in the phone calls it. It puts `unit` in place of the character before the cursor, or of the one that
    // another tap on its key can still change.
    int replaceLastChar(UNICODE_CHAR unit);
    int pauseEditMode(bool pause);   // true: the text takes no keys until a call with false
    int setCursorPos(int position);  // returns where the cursor stands now; 0 also when no text is entered
    // Call these two after setEditMode and before setEditText. The end of a text entry undoes them. On a LIST_ROW
    // (CAppLine::Style) they do nothing and return -1.
    int setEditCursorPos(int isPassword);            // other than its name says: 1 shows only stars, 0 the text
    int setEditLineAttribute(int longestText);       // how many characters the user may type; 0: the usual number
    int setEditLineType(int lineIndex, int option);  // moves the edited line; the arguments are those of setEditMode
    int setEditFlag(bool asciiSymbols);              // true: the symbol picker offers ASCII characters alone
    int setEditIndicator(bool show);                 // the icon on the title line that tells the EditType
    int setCursorWidget(CWidget* widget);  // null closes the symbol picker. Any widget opens it, if a text is entered
    bool isSymbolOverlayShown() const { return m_symbolOverlayShown; }  // the symbol picker is open
    int repaintEditLine();                                              // paints the line in which the user types

protected:
    void draw() override;

    bool changesPending(int key) const;  // the key would change the character that was typed last, not add one
    bool promptIsPresent() const;
    CLine* promptHolder() const;  // the line on which a prompt stands: the title line or one of its own

    WidgetPointer<CTitleLine> m_pTitleLine;
    WidgetPointer<CPromptLine> m_pPromptLine;
    WidgetPointer<CInfoLine> m_pExtraLine;  // only in call-centre panels
    WidgetPointer<CSoftkeyPanel> m_pSoftkeyPanel;
    WidgetPointer<CEditLine> m_pEditLine;  // null until a text is first entered
    WidgetPointer<CSymbolOverlay> m_pSymbolOverlay;
    bool m_symbolOverlayShown = false;

    bool m_bPromptOnTitle = true;
    int m_nEditType = EDIT_OFF;
    int m_nEditOption = CAppLine::LIST_ROW;  // the style of the edit line

private:
    std::array<CWidget*, 5> parts() const;  // some may be null

    // --- Title and prompt ---
    bool promptCoversTitle() const { return m_bPromptOnTitle && promptIsPresent(); }
    void showPromptOnTitle();
    void promptCleared(bool wasShown, bool repaint);
    void showPromptOrTitle();  // after something else has used their line
    void restoreTitle(bool repaint);
    void restoreSubTitle(bool repaint);
    void drawRelease();  // the name of the phone and its release

    // --- Text entry ---
    enum class Limit { ofLine, ofAddressGroup };  // the second one: four characters between two separators

    bool isEditing() const { return m_nEditType > EDIT_OFF && !m_pauseEdit; }
    bool acceptsKeys() const;  // the user can type now: the panel is the one on the display, too
    void startEditing(int lineIndex, int softKeySet);
    void stopEditing(bool storeText);

    int editKey(int key, bool repaint, Limit limit);
    int tapKey(int index, bool repaint, Limit limit);
    int navigationKey(int key);
    int symbolOverlayKey(int key);
    std::u16string_view tapCharacters(int index) const;  // of a key, numbered as in multiTapTable.h
    int tapRow() const;                                  // a MultiTapRow
    int textCapacity() const;                            // how many characters the whole text may have
    bool hasRoomFor(int count) const;                    // the user may type this many more characters
    bool addressGroupIsFull() const;
    bool acceptsSpaces() const;

    void commitPending();  // as charCommit, without a repaint
    void clearText();
    int insertSymbol();
    void switchEditType();
    void showEditText(bool repaint);  // with its cursor and its soft keys
    void showEditCursor();
    void moveCursor(int position);
    void showEditIndicator();
    void updateEditKeys();
    void showCandidates(int index, int mark);  // shows the characters of a key, with that at the place `mark` marked
    void hideCandidates();
    void hideStrip();  // hides the candidates, or the searched text that stands in their place in the contact search
    void openSymbolOverlay();
    void showSymbolCaption();
    void closeSymbolOverlay();

    int m_nViewIndex;
    int m_nPanelId;

    std::u16string m_szTitle;
    int m_nTitleId = 0;
    std::u16string m_szSubTitle;
    int m_nSubTitleId = 0;
    int m_nSubTitleAlign = -1;
    std::u16string m_szPrompt;
    int m_nPromptId = 0;

    MultiTapText m_editText;
    bool m_bEditIndicator = true;
    bool m_bSymbolOption = false;  // see setEditFlag
};
