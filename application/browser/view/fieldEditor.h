// The editor of the field in which the user is typing. It stays open until the user leaves the field, even while a call
// covers the page.
#pragma once

#include "application/browser/deck/wml.h"
#include "manager/graphics/panel/webPanel.h"

class FieldEditor {
public:
    enum class Taken {
        yes,
        noRoom,  // the text is full, or the cursor is at the end
        no,      // the key means nothing to the editor
    };

    void open(const Input& input, const std::u16string& text);
    void close();
    bool isOpen() const { return m_input; }
    bool isShown() const { return m_panel; }
    const Input& input() const { return *m_input; }  // only while the editor is open

    // The text is kept while the editor is open but not shown. `screenLine` counts from the top of the page on the
    // display.
    void show(CWebPanel& panel, int screenLine);
    void hide();
    void pause(bool paused);  // true: a call has the dial pad for a while

    Taken take(int key);
    int pressSoftKey(int position);  // returns what the soft key means, as CPanel::handleKey does
    std::u16string text() const;

private:
    void offerDone();

    const Input* m_input = nullptr;
    CWebPanel* m_panel = nullptr;  // null: the editor is not shown
    std::u16string m_text;         // the typed text, while the editor is not shown
    bool m_isPaused = false;
};
