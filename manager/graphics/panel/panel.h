// A panel fills the display below the status line. Every screen of an application is built on one. It has a title line,
// a prompt and soft keys, and lets the user enter a text.
//
// The view manager (viewManager.h) creates the panels and never deletes them. Panels are thread-safe. Operations with a
// `repaint` argument show the change immediately if it is true.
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
        EDIT_REFUSED = 0,       // no text is entered, text entry is paused, or the text does not permit the change
        EDIT_NOTHING = -1,      // there was no character to delete
        EDIT_NO_ROOM = -3,      // the text has its maximum length, or the cursor cannot move further
        EDIT_NOT_HANDLED = -4,  // from handleEditKey: text entry did not use the key, so the caller may use it
    };

    // `viewIndex` and `panelId` identify the panel in the view manager (viewManager.h).
    CPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CPanel() override;

    int getPanelId() const { return m_nPanelId; }
    int getViewIndex() const { return m_nViewIndex; }
    CTitleLine* getTitleLine() const { return m_pTitleLine.get(); }
    CSoftkeyPanel* getSoftkeyPanel() const { return m_pSoftkeyPanel.get(); }

    // These also apply to the lines and the soft keys of the panel. The panel is painted only between start() and
    // stop(). Changes made while painting is suspended are painted by resumePaint(true) or the next repaint().
    void start() override;
    void stop() override;
    void repaint() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;
    virtual void relayout();  // only repaints. Not used by the phone
    virtual int clear();      // removes title, sub-title, prompt and soft keys, and ends the text entry
    // Returns 1; an empty name means a white background.
    int getBackgroundImage(std::string& name, CRect& crop) override;

    // --- Title, sub-title and prompt ---
    // What removes them from the display:
    //
    //                NO_TEXT_ID   nullptr                       an empty text
    //     title      yes          not on a call-centre phone    no: it remains until the next prompt
    //     sub-title  yes          not on a call-centre phone    yes
    //     prompt     yes          yes                           yes, and also a text that begins with a space
    //
    // A prompt replaces title and sub-title, unless the screen has a separate line for it. On a call-centre phone, both
    // are restored after the prompt. On other phones only the title is: set the sub-title again, and do not set a title
    // while the prompt is shown, since it would replace the prompt. Prompts ignore `alignment`.
    virtual void setTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setTitleMLS(int textId, bool repaint = false);
    virtual void setSubTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setSubTitleMLS(int textId, bool repaint = false);
    void setSubTitleAligned(const UNICODE_CHAR* text, int alignment, bool repaint = false);
    void setSubTitleMLSAligned(int textId, int alignment, bool repaint = false);
    virtual void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false);
    virtual void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false);
    void setTitleLineText(const UNICODE_CHAR* text);  // at the right end of the title line
    void setTitleLineMode(int templateId);            // changes the template of the title line; -1 for the default one
    // These show a whole record on a line.
    void setTitleLineData(const StatusLineRecord& record);
    void setSubTitleLineData(const StatusLineRecord& record);  // despite its name, on the prompt line
    // Despite its name, on the information line, which only call-centre panels have.
    void setPromptLineData(const StatusLineRecord& record);
    void showSymbolLine(bool show);  // true: the line of the contact search replaces the prompt

    // --- Soft keys. Functions return 1 unless a comment says otherwise ---
    // Has no effect while the panel shows its own edit keys: set the application's keys again after text entry.
    virtual int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false);
    // Changes one key, but not its type. Returns 0 if there is no such key, or -1 if edit keys are shown.
    virtual int setSoftKey(int index, const D_SOFTKEY& record);
    virtual int deleteSoftKeys(bool repaint = false);  // also clears the edit keys if they are shown
    // Set `confirm` if there is something to confirm, to show "Save" and the other confirm keys. The application's key
    // `index` is highlighted if `confirm` and `highlight` are true, otherwise it is not; -1 for none.
    int setSoftKeyState(bool confirm, bool highlight, int index);
    int setSoftKeyFlag(bool cancelEnabled);  // false hides every key "Cancel", including the application's
    // Call when the user has pressed the soft key at a position, from 0. Returns the SoftKeyType for the press, or
    // EDIT_NO_ROOM if there was no space for a symbol. During text entry the panel executes the edit keys itself, but
    // only the caller can end text entry, after SOFTKEY_SAVE or SOFTKEY_CANCEL.
    //
    // `record` receives the record of the key. `index` receives the index of the key if the result is SOFTKEY_SAVE,
    // SOFTKEY_OWN_TEXT or SOFTKEY_TEXT, and otherwise -1.
    int handleKey(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);

    // --- Text entry. Functions return an EditResult unless a comment says otherwise ---
    // An EditType above 0 starts text entry. 0 ends it and clears the text; a negative type ends it and keeps the text.
    // `lineIndex` is the position of the line on the screen, `option` a CAppLine::Style, and `softKeySet` a
    // CSoftkeyPanel::EditSet. Always pass `softKeySet` when text entry starts.
    virtual int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0);
    int isEditMode() const;  // the current EditType; EDIT_OFF if no text is entered
    std::u16string getEditText() const;
    int getCursor() const;  // the number of characters before the cursor
    // Truncates a text that is too long. With `replaceOnKey`, the first character that the user types replaces it.
    int setEditText(const UNICODE_CHAR* text, bool replaceOnKey, bool repaint = true);
    // Lets the next character that the user types replace the text. "Bksp" and the cursor keys edit it instead.
    void offerEditText();
    bool isEditTextOffered() const;  // the next character that the user types replaces the text
    int resetEditState();            // clears the text
    // Pass the keys of the dial pad, the line keys and the navigation keys to handleEditKey, and soft keys to
    // handleKey. During text entry, handleEditKey ignores all other keys and returns EDIT_DONE.
    virtual int handleEditKey(int key, bool repaint = true);
    void charCommit();  // makes the last character final, so that the next tap on its key adds another one
    // These move the cursor by one character. At the end of the text, cursorLeft deletes a space before the cursor, and
    // cursorRight appends one if `appendSpace` is true, except in a password or with EDIT_DIGITS_ONLY.
    int cursorLeft();
    int cursorRight(bool appendSpace);
    int deleteLastChar();           // deletes the character before the cursor
    int pauseEditMode(bool pause);  // while paused, text entry accepts no keys
    // Call these two after setEditMode and before setEditText. The end of text entry resets them. On a LIST_ROW
    // (CAppLine::Style) they do nothing and return -1.
    int setEditCursorPos(int isPassword);       // despite its name, 1 masks the text with stars, and 0 shows it
    int setEditLineAttribute(int longestText);  // the maximum length of the text; 0 for the default

    int setEditIndicator(bool show);  // whether the title line shows an icon for the EditType
    // Despite its name, opens the symbol picker during text entry, for any widget. nullptr closes it.
    int setCursorWidget(CWidget* widget);
    bool isSymbolOverlayShown() const { return m_symbolOverlayShown; }

    // --- Not used by the phone. Those for text entry return an EditResult unless a comment says otherwise ---
    CInfoLine* getExtraLine() const { return m_pExtraLine.get(); }  // the information line; nullptr if there is none
    bool isPromptOnTitleLine() const { return m_bPromptOnTitle; }   // the screen has no separate line for the prompt
    void setSubTitleLineMode(int templateId);  // despite its name, changes the template of the prompt line
    // On a call-centre phone, changes the sub-title that is restored after the next prompt, unless that is a text id.
    void storeSubTitle(const UNICODE_CHAR* text);
    // Despite its name, gets what the soft keys show, like CSoftkeyPanel::updateSoftKeys().
    int updateSoftkeyPanel(CSoftkeyPanel::Records& records, int& count) const;
    const UNICODE_CHAR* getEditBuffer() const;  // the text of getEditText(), but valid only until the text changes
    // Like handleEditKey. `unit` receives the character that replaceLastChar would replace.
    int handleEditKeyChar(int key, UNICODE_CHAR* unit, bool repaint = true);
    int handleEditKeyEx(int key, bool repaint = true);  // for IP addresses: at most four characters between separators
    // Replaces the pending character (multiTapText.h), or otherwise the one before the cursor.
    int replaceLastChar(UNICODE_CHAR unit);
    int setCursorPos(int position);                  // returns the new position, or 0 if no text is entered
    int setEditLineType(int lineIndex, int option);  // moves the edited line; for the arguments see setEditMode
    int setEditFlag(bool asciiSymbols);              // true: the symbol picker offers only ASCII characters
    int repaintEditLine();

protected:
    void draw() override;

    // Returns whether the key would change the last typed character instead of adding one.
    bool changesPendingCharacter(int key) const;
    bool hasPrompt() const;
    CLine* lineForPrompt() const;  // the line for prompts: the title line or a separate one

    WidgetPointer<CTitleLine> m_pTitleLine;
    WidgetPointer<CPromptLine> m_pPromptLine;
    WidgetPointer<CInfoLine> m_pExtraLine;  // only in call-centre panels
    WidgetPointer<CSoftkeyPanel> m_pSoftkeyPanel;
    WidgetPointer<CEditLine> m_pEditLine;  // nullptr until text entry first starts
    WidgetPointer<CSymbolOverlay> m_pSymbolOverlay;
    bool m_symbolOverlayShown = false;

    bool m_bPromptOnTitle = true;
    int m_nEditType = EDIT_OFF;
    int m_nEditOption = CAppLine::LIST_ROW;  // a CAppLine::Style

private:
    std::array<CWidget*, 5> parts() const;  // some may be nullptr

    // --- Title and prompt ---
    bool promptCoversTitle() const { return m_bPromptOnTitle && hasPrompt(); }
    void showPromptOnTitle();
    void onPromptCleared(bool wasShown, bool repaint);
    void showPromptOrTitle();  // restores it after another use of the line
    void restoreTitle(bool repaint);
    void restoreSubTitle(bool repaint);
    void drawRelease();  // the name of the phone and its release

    // --- Text entry ---
    enum class Limit { ofLine, ofAddressGroup };  // ofAddressGroup: four characters between two separators

    bool isEditing() const { return m_nEditType > EDIT_OFF && !m_pauseEdit; }
    bool acceptsKeys() const;  // text entry is active, and the panel is on the display
    void startEditing(int lineIndex, int softKeySet);
    void stopEditing(bool storeText);

    int editKey(int key, bool repaint, Limit limit);
    int tapKey(int index, bool repaint, Limit limit);
    int navigationKey(int key);
    int symbolOverlayKey(int key);
    std::u16string_view tapCharacters(int index) const;  // of a key, numbered as in multiTapTable.h
    int tapRow() const;                                  // a MultiTapRow
    int textCapacity() const;                            // the maximum length of the text
    bool hasRoomFor(int count) const;                    // the text may grow by this many characters
    bool addressGroupIsFull() const;
    bool acceptsSpaces() const;

    void commitPending();  // like charCommit(), but without a repaint
    void clearText();
    int insertSymbol();
    void switchEditType();
    void showEditText(bool repaint);  // with its cursor and soft keys
    void showEditCursor();
    void moveCursor(int position);
    void showEditIndicator();
    void updateEditKeys();
    void showCandidates(int index, int mark);  // shows the characters of a key, and marks the one at the index `mark`
    void hideCandidates();
    void hideStrip();  // hides the candidate strip (symbolLine.h), even if a contact search uses it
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
