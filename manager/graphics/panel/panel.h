// The screen-sized widget on which every application screen is built: title, prompt, soft keys and text entry.
//
// Panels belong to the view manager, which makes them and never deletes them. Any task may call them.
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
#include "manager/graphics/panel/softkeyPanel.h"
#include "manager/graphics/widget/widget.h"

class CPanel : public CWidget, public EditTypes {
public:
    // For setBackgroundStyle. That of About has the name of the phone and its release on it.
    enum BackgroundStyle { BACKGROUND_PLAIN = 0, BACKGROUND_ABOUT = 1, BACKGROUND_WHITE = 3 };
    enum EditResult { EDIT_DONE = 1, EDIT_REFUSED = 0, EDIT_NOTHING = -1, EDIT_NO_ROOM = -3, EDIT_NOT_HANDLED = -4 };

    CPanel(int viewIndex, int panelId, const DisplayLayout& layout);
    ~CPanel() override;

    int getPanelId() const { return m_nPanelId; }
    int getViewIndex() const { return m_nViewIndex; }
    CTitleLine* getTitleLine() const { return m_pTitleLine.get(); }
    CInfoLine* getExtraLine() const { return m_pExtraLine.get(); }
    CSoftkeyPanel* getSoftkeyPanel() const { return m_pSoftkeyPanel.get(); }

    void start() override;
    void stop() override;
    void repaint() override;
    int suspendPaint() override;
    int resumePaint(bool flush) override;
    virtual void relayout();
    virtual int clear();
    int getBackgroundImage(std::string& name, CRect& crop) override;

    // --- Title and prompt. A null text clears; text id NO_TEXT_ID shows nothing. ---
    virtual void setTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setTitleMLS(int textId, bool repaint = false);
    virtual void setSubTitle(const UNICODE_CHAR* text, bool repaint = false);
    virtual void setSubTitleMLS(int textId, bool repaint = false);
    void setSubTitleAligned(const UNICODE_CHAR* text, int alignment, bool repaint = false);
    void setSubTitleMLSAligned(int textId, int alignment, bool repaint = false);
    virtual void setPrompt(const UNICODE_CHAR* text, int alignment = ALIGN_LEFT, bool repaint = false);
    virtual void setPromptMLS(int textId, int alignment = ALIGN_LEFT, bool repaint = false);
    void setTitleLineText(const UNICODE_CHAR* text);  // the field at the right end of the title line
    void storeSubTitle(const UNICODE_CHAR* text);     // for the next time it is shown
    void setTitleLineMode(int templateId);
    void setTitleLineData(const StatusLineRecord& record);
    void setSubTitleLineMode(int templateId);
    void setSubTitleLineData(const StatusLineRecord& record);
    void setPromptLineData(const StatusLineRecord& record);  // the information line of call-centre panels
    bool isPromptOnTitleLine() const { return m_bPromptOnTitle; }
    void showSymbolLine(bool show);

    // --- Soft keys ---
    virtual int setSoftKeys(const D_SOFTKEY* records, int count, bool repaint = false);
    virtual int setSoftKey(int index, const D_SOFTKEY& record);
    virtual int deleteSoftKeys(bool repaint = false);
    int updateSoftkeyPanel(CSoftkeyPanel::Records& records, int& count) const;  // see CSoftkeyPanel::updateSoftKeys
    int setSoftKeyState(bool confirm, bool highlight, int index);
    int setSoftKeyFlag(bool cancelEnabled);
    // A press at a position of the bar: what it means, with the key's index (-1 for none) and record. In edit mode the
    // panel also does what its own keys say.
    int handleKey(int position, int* index = nullptr, D_SOFTKEY* record = nullptr);

    // --- Text entry ---
    // Starts with a type above 0. Type 0 ends it and forgets the text, a negative one ends it and keeps the text.
    virtual int setEditMode(int type, int lineIndex = 0, int option = 0, int softKeySet = 0);
    int isEditMode() const;  // the type
    std::u16string getEditText() const;
    const UNICODE_CHAR* getEditBuffer() const;  // good until the text changes: for the task that enters it
    int getCursor() const;
    int setEditText(const UNICODE_CHAR* text, bool replaceOnKey, bool repaint = true);
    // Offers the present text: the first character that is typed replaces it. "Bksp" and the cursor keys keep it.
    void offerEditText();
    bool isEditTextOffered() const;
    int resetEditState();
    virtual int handleEditKey(int key, bool repaint = true);
    int handleEditKeyChar(int key, UNICODE_CHAR* unit, bool repaint = true);  // and the character it gave
    int handleEditKeyEx(int key, bool repaint = true);  // for addresses: four characters between two separators
    void charCommit();                                  // the multi-tap character stands
    int cursorLeft();
    int cursorRight(bool appendSpace);
    int deleteLastChar();
    int replaceLastChar(UNICODE_CHAR unit);
    int pauseEditMode(bool pause);
    int setCursorPos(int position);
    // These two answer -1 unless the text stands on a local line or on the browser's page.
    int setEditCursorPos(int isPassword);
    int setEditLineAttribute(int longestText);
    int setEditLineType(int lineIndex, int option);
    int setEditFlag(bool asciiSymbols);  // the symbol picker offers no others
    int setEditIndicator(bool show);
    int setCursorWidget(CWidget* widget);  // opens the symbol picker, or closes it with null
    bool isSymbolOverlayShown() const { return m_symbolOverlayShown; }
    int repaintEditLine();

protected:
    void draw() override;

    bool promptIsPresent() const;
    CLine* promptHolder() const;  // the line on which the prompt stands

    WidgetPointer<CTitleLine> m_pTitleLine;
    WidgetPointer<CPromptLine> m_pPromptLine;
    WidgetPointer<CInfoLine> m_pExtraLine;  // only in call-centre panels
    WidgetPointer<CSoftkeyPanel> m_pSoftkeyPanel;
    WidgetPointer<CEditLine> m_pEditLine;  // made when a text is first entered
    WidgetPointer<CSymbolOverlay> m_pSymbolOverlay;
    bool m_symbolOverlayShown = false;

    bool m_bPromptOnTitle = true;
    int m_nEditType = EDIT_OFF;
    int m_nEditOption = CAppLine::LIST_ROW;  // the style of the edit line

private:
    std::array<CWidget*, 5> parts() const;  // null for those that do not exist

    // --- Title and prompt ---
    bool promptCoversTitle() const { return m_bPromptOnTitle && promptIsPresent(); }
    void showPromptOnTitle();
    void promptCleared(bool wasShown, bool repaint);
    void showPromptOrTitle();  // on the line that holds them
    void restoreTitle(bool repaint);
    void restoreSubTitle(bool repaint);
    void drawRelease();

    // --- Text entry ---
    enum class Limit { ofLine, ofAddressGroup };

    bool isEditing() const { return m_nEditType > EDIT_OFF && !m_pauseEdit; }
    bool takesKeys() const;
    void startEditing(int lineIndex, int softKeySet);
    void stopEditing(bool keepText);

    int editKey(int key, bool repaint, Limit limit);
    int tapKey(int index, bool repaint, Limit limit);
    int navigationKey(int key);
    int symbolOverlayKey(int key);
    std::u16string_view tapCharacters(int index) const;
    int tapRow() const;
    int roomForText() const;
    bool addressGroupIsFull() const;
    bool takesSpaces() const;

    int lastEntered() const;  // place of the character that the last key gave; -1 when there is none
    void insertChar(UNICODE_CHAR unit);
    void commitPending();  // without a word to the display
    void forgetText();
    int insertSymbol();
    void switchEditType();
    void showEditText(bool repaint);
    void showEditCursor();
    void showEditIndicator();
    void updateEditKeys();
    void showCandidates(int index, int mark);
    void hideCandidates();
    void hideStrip();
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

    std::u16string m_editText;
    int m_nCursor = 0;       // before the pending character, if there is one
    int m_nPendingKey = -1;  // whose character may still change with the next tap
    int m_nTapIndex = 0;     // the character of the next tap
    bool m_bReplaceOnKey = false;
    bool m_bEditIndicator = true;
    bool m_bSymbolOption = false;
};
