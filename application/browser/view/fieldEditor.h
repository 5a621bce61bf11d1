// The editor of the current input field. It stays open until the user leaves the field, even while a call covers the
// page.
#pragma once

#include "application/browser/deck/wml.h"
#include "manager/graphics/panel/webPanel.h"

class FieldEditor {
public:
    enum class KeyResult {
        handled,
        noRoom,      // the text has its maximum length, or the cursor cannot move further
        notHandled,  // the editor does not use the key, or is paused
    };

    // `text` is the initial text. Call show() next. `input` must stay valid until close().
    void open(const Input& input, const std::u16string& text);
    void close();  // discards the text, so read it first
    bool isOpen() const { return m_input; }
    bool isShown() const { return m_panel; }
    const Input& input() const { return *m_input; }  // only while the editor is open

    // The text is kept while the editor is open but hidden. `screenLine` is the line of the field on the display, from
    // 0 for the first line below the title.
    void show(CWebPanel& panel, int screenLine);
    void hide();
    // While the editor is paused, the dial pad dials instead of typing. show() also ends the pause.
    void setPaused(bool paused);

    // Call handle() and pressSoftKey() only while the editor is shown.
    KeyResult handle(int key);
    // `position` is that of the soft key, from 0. Returns the action of the key, of which the caller must handle
    // SOFTKEY_SAVE and SOFTKEY_CANCEL. Returns CPanel::EDIT_NO_ROOM if the text has its maximum length.
    int pressSoftKey(int position);
    std::u16string text() const;

private:
    void showConfirmKeys();

    const Input* m_input = nullptr;
    CWebPanel* m_panel = nullptr;  // nullptr while the editor is hidden
    std::u16string m_text;         // the entered text while the editor is hidden
    bool m_isPaused = false;
};
