// A status screen: a notice, a prompt or a form that covers the applications until it is removed. Any task can create
// and post one; the task "tStatusApp" shows the one with the highest priority.
//
//     auto screen = std::make_shared<CStatusAppScreen>();
//     screen->setTitle(TEXT_CONFIRMATION);
//     screen->setLine(0, u"Restart the phone?");
//     screen->setSKs(3, SK_BACK);
//     screen->setKeyHandler([screen = std::weak_ptr(screen)](int, int) { removeStatusAppScreenMsg(screen.lock()); });
//     displayStatusAppScreenMsg(screen, ScreenPriority::notice);
//
// The setters do not update the display: post the screen again to show the changes. The service keeps a posted screen
// until it is removed or its display time has expired, so the caller need not, except to post it again later.
#pragma once

#include <functional>
#include <memory>
#include <span>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "platform/tasks/mutex.h"

class CStatusAppScreen {
public:
    static constexpr int LINES = StatusScreenContent::MAX_LINES;
    static constexpr int SOFT_KEYS = 16;

    // Gets the keys that the user presses on this screen, including those that scroll or move the cursor, but not keys
    // that select a symbol, nor the soft keys "More", "Abc", "Symbol", "Light Off" and "Sleep". For dial keys, see
    // setSendDialKeys() and setDialOut(). Runs in the task "tStatusApp".
    //
    // `keyClass` is the class of the key (core/keys/keyCodes.h), and `id` identifies the key in its class:
    //   dial pad, line keys      the whole key code
    //   soft keys                the index, as in setSK; on a start-up screen without soft keys, the key's position
    //   navigation, fixed keys   the index within the class
    //   touch                    always 0, since `keyClass` is the whole key code
    using KeyHandler = std::function<void(int keyClass, int id)>;
    void setKeyHandler(KeyHandler handler);

    // --- Texts and lines. A ScreenText is a text id or a text. Indexes outside of 0 to LINES - 1 are ignored. ---
    void setTitle(const ScreenText& text);
    void setSubTitle(const ScreenText& text);
    void setPrompt(const ScreenText& text);
    void setTitleIcon(int icon);  // the arrows beside the title: a CTitleLine::Arrows

    void setLine(int index, const ScreenText& text);
    void setLine(int index, const StatusLineRecord& record);
    void setLines(std::span<const StatusLineRecord> records);  // replaces all lines, and shows all of them
    void setNumOfLines(int count);                // shows only the first lines, until setLines(); the others are kept
    StatusLineRecord getLine(int index) const;    // returns an empty record if there is no such line
    std::u16string getLineText(int index) const;  // returns the text of the line's entry field
    // Sets a default text to edit. The first character typed replaces it, unless "Bksp" or a cursor key comes first.
    void setLineText(int index, const std::u16string& offered);
    void setLongLine(const ScreenText& text);  // shows one long, wrapped text instead of the lines, unless it is empty
    void setLongLineFlag(bool shown);          // false shows the lines again
    ScreenText getLongLine() const;
    // -1 for none. The arrow keys do not move the selection: the key handler must call this.
    void setSelectedAppLine(int line);
    int getSelectedAppLine() const;
    void setBlockMode(bool on);      // no line is selected, and the user scrolls all lines together
    void setStartupScreen(bool on);  // shows the logo, and below it only the first two lines

    // --- Keys ---
    // Soft keys have an index from 0 to 15. Pictures on them are not shown.
    void setSKs(int index, int textId);               // NO_TEXT_ID removes the soft key
    void setSKs(std::span<const D_SOFTKEY> records);  // replaces all soft keys
    void setSK(const D_SOFTKEY& record, int index);
    std::vector<D_SOFTKEY> copyLines() const;  // returns the soft keys, not lines; also those for text entry ("Bksp")
    void setKeyMode(int mode);                 // a StatusKeyMode: which keys the screen gets
    void setSendDialKeys(bool on);             // the key handler also gets the dial keys that enter text
    // Allows the user to dial and answer calls while this screen has the focus. The dial keys then dial, except that on
    // hook, a screen with text entry or setSendDialKeys() gets them. Always allowed with the priorities "notice" and
    // "power".
    void setDialOut(bool allowed);
    void setCraftAccess(bool allowed);  // the user may open the craft menu from this screen

    // --- Text entry: the dial pad edits the selected line, if the line's template has an entry field ---
    void setTextEntry(bool on);
    // For a start-up screen: the user types after the text of this line, at most `length` characters, or as many as fit
    // if it is 0. A password is shown as asterisks.
    void setTextEntry(int line, int length, bool password);
    void setTextModeIndicator(bool shown);  // the title shows whether letters or digits are entered
    void setEditSaveSK(bool offered);       // if false, "Enter" is only shown while an entry field has a text
    void setEditCancelSK(bool offered);     // if false, there is no "Cancel"

    // --- For the service ---
    StatusScreenContent content() const;
    void handleKey(int keyClass, int id) const;  // calls the key handler
    // Stores the current text of the line. `isStillOffered`: the user has not edited the text of setLineText().
    void storeTypedText(int line, const std::u16string& typed, bool isStillOffered);

private:
    template <typename Change>
    void change(Change change);

    mutable Mutex m_mutex;
    StatusScreenContent m_content;
    int m_lineCount = -1;  // the number of lines to show, or -1 for all
    KeyHandler m_keyHandler;
};

using StatusScreenPointer = std::shared_ptr<CStatusAppScreen>;
