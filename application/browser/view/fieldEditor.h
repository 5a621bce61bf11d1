// The editor of the field in which the user is typing. It stays open until the user leaves the field, even while a call
// covers the page.
#pragma once

#include "application/browser/deck/wml.h"
#include "manager/graphics/panel/webPanel.h"

class FieldEditor {
public:
    enum class KeyResult {
        yes,
        noRoom,  // the text is full, or the cursor can move no further
        no,      // the editor has no use for the key, or is paused
    };

    // The field begins with `text`. Call show() next. `input` must exist until close().
    void open(const Input& input, const std::u16string& text);
    void close();  // forgets the text: read it before
    bool isOpen() const { return m_input; }
    bool isShown() const { return m_panel; }
    const Input& input() const { return *m_input; }  // only while the editor is open

    // The text is kept while the editor is open but not shown. `screenLine` is the line on the display in which the
    // user types; 0: the first line below the title.
    void show(CWebPanel& panel, int screenLine);
    void hide();
    void pause(bool paused);  // true: leaves the dial pad to a call until show() or pause(false)

    // Call handle() and pressSoftKey() only while the editor is shown.
    KeyResult handle(int key);
    // `position` is that of the soft key, from 0. Returns what the key means. The caller must act at SOFTKEY_SAVE and
    // SOFTKEY_CANCEL. CPanel::EDIT_NO_ROOM: the text is full.
    int pressSoftKey(int position);
    std::u16string text() const;

private:
    void offerDone();

    const Input* m_input = nullptr;
    CWebPanel* m_panel = nullptr;  // null: the editor is not shown
    std::u16string m_text;         // the typed text, while the editor is not shown
    bool m_isPaused = false;
};
