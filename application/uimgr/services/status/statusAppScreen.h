// A modal status screen: any task describes one and posts it, and the task "tStatusApp" shows the most important.
//
//     auto screen = std::make_shared<CStatusAppScreen>();
//     screen->setTitle(TEXT_CONFIRMATION);
//     screen->setLine(0, u"Restart the phone?");
//     screen->setSKs(3, SK_BACK);
//     screen->setKeyHandler([screen = std::weak_ptr(screen)](int, int) { removeStatusAppScreenMsg(screen.lock()); });
//     displayStatusAppScreenMsg(screen, ScreenPriority::notice);
//
// A change shows once the screen is posted again. The service keeps a posted screen until it is removed or its time is
// over, so its owner may forget it or keep it for the next time.
#pragma once

#include <functional>
#include <memory>
#include <span>

#include "application/uimgr/services/status/statusScreenContent.h"
#include "platform/tasks/mutex.h"

class CStatusAppScreen {
public:
    static constexpr int LINES = StatusScreenContent::MOST_LINES;
    static constexpr int SOFT_KEYS = 16;

    // Gets a key that is meant for the owner, in the task "tStatusApp": its class, and
    //   dial pad, line keys      the whole code
    //   soft keys                the index of the key in the description; on a start-up screen without any, its place
    //   navigation, fixed keys   the index within the class
    //   touch                    the class is the code itself
    using KeyHandler = std::function<void(int keyClass, int id)>;
    void setKeyHandler(KeyHandler handler);

    // --- What it shows. A text is a text id or the text itself. An index out of range changes nothing. ---
    void setTitle(const ScreenText& text);
    void setSubTitle(const ScreenText& text);
    void setPrompt(const ScreenText& text);
    void setTitleIcon(int icon);

    void setLine(int index, const ScreenText& text);
    void setLine(int index, const StatusLineRecord& record);
    void setLines(std::span<const StatusLineRecord> records);  // and all of them show
    void setNumOfLines(int count);                             // those beyond stay for later
    StatusLineRecord getLine(int index) const;    // an empty one outside the lines
    std::u16string getLineText(int index) const;  // what the user typed there
    // Offers a text to be edited. The first character that the user types replaces it; "Bksp" and the cursor keys keep
    // it.
    void setLineText(int index, const std::u16string& offered);
    void setLongLine(const ScreenText& text);  // one wrapped text in place of the lines
    void setLongLineFlag(bool shown);          // false: back to the lines
    ScreenText getLongLine() const;
    void setSelectedAppLine(int line);  // -1: none
    int getSelectedAppLine() const;
    void setBlockMode(bool on);      // no line is selected; what does not fit moves as a whole
    void setStartupScreen(bool on);  // the logo, and under it the first two lines

    // --- Keys ---
    void setSKs(int index, int textId);               // 0 to 3; NO_TEXT_ID empties it
    void setSKs(std::span<const D_SOFTKEY> records);  // without pictures
    void setSK(const D_SOFTKEY& record, int index);   // 0 to 15
    std::vector<D_SOFTKEY> copyLines() const;         // the soft keys, with those that the editor adds
    void setKeyMode(int mode);                        // a StatusKeyMode
    void setSendDialKeys(bool on);  // dial keys go to the owner as well while a text is entered, and not to the phone
    void setDialOut(bool allowed);  // a number may be dialled from this screen
    void setCraftAccess(bool allowed);

    // --- Text entry: the dial pad edits the selected line, if its template has an edited field ---
    void setTextEntry(bool on);
    void setTextEntry(int line, int length, bool password);  // on a start-up screen, behind the text of the line
    void setTextModeIndicator(bool shown);
    void setEditSaveSK(bool offered);  // off: Enter shows only once something is typed
    void setEditCancelSK(bool offered);

    // --- For the service ---
    StatusScreenContent content() const;
    void handleKey(int keyClass, int id) const;
    void keepTypedText(int line, const std::u16string& typed, bool isStillOffered);

private:
    template <typename Change>
    void change(Change change);

    mutable Mutex m_mutex;
    StatusScreenContent m_content;
    int m_lineCount = -1;  // -1: all that were given
    KeyHandler m_keyHandler;
};

using StatusScreenPointer = std::shared_ptr<CStatusAppScreen>;
