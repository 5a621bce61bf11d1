// The field of a page in which the user is typing. It belongs to him until he leaves it, also while a call is in front.
#pragma once

#include "application/browser/deck/wml.h"
#include "manager/graphics/panel/webPanel.h"

class FieldEditor {
public:
    enum class Taken { yes, noRoom, no };

    void open(const Input& input, const std::u16string& text);
    void close();
    bool isOpen() const { return m_input; }
    bool isShown() const { return m_panel; }
    const Input& input() const { return *m_input; }

    // On the display, which belongs to others at times. The text outlasts that.
    void show(CWebPanel& panel, int screenLine);
    void hide();
    void pause(bool paused);  // the dial pad belongs to the phone

    Taken take(int key);
    int pressSoftKey(int position);  // answers what it means, as CPanel::handleKey
    std::u16string text() const;

private:
    void offerDone();

    const Input* m_input = nullptr;
    CWebPanel* m_panel = nullptr;  // null: not on the display
    std::u16string m_text;         // as long as it is not
    bool m_isPaused = false;
};
