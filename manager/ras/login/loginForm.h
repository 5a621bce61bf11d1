// The login form. It asks for one line at a time, and shows the next one when the previous one has been entered.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/to/tunnel.h"

// Returns true for the model 5310, whose display has one line and two soft keys.
bool hasSmallDisplay();

// The form is displayed for the lifetime of this object. Not thread-safe.
class LoginForm {
public:
    enum class Kind {
        ordinary,
        guest,         // also asks for the duration
        visitingUser,  // also asks whether this is a visiting user, and then possibly for the duration
    };
    // mode: an ordinary or a visiting user; duration: in hours. Both are selected with the arrow keys.
    enum class Line { extension, password, mode, duration };
    // The positions of the soft keys, from the left. On a small display, text lines have "Enter" at the position CLEAR.
    enum SoftKey { BACKSPACE, CLEAR, ENTER, CANCEL };

    // `extension` is the initial text, which the user can replace. dialOut: the user may also go off hook and make a
    // call. `handleKey` receives the keys described at KeyHandler, and the dial keys that type text.
    LoginForm(Kind kind, const std::string& extension, bool dialOut, CStatusAppScreen::KeyHandler handleKey);
    ~LoginForm();
    LoginForm(const LoginForm&) = delete;
    LoginForm& operator=(const LoginForm&) = delete;

    Kind kind() const { return m_kind; }
    Line selected() const { return m_lines[m_selected]; }
    Credentials credentials() const;
    bool isFilledIn() const;  // returns whether all displayed text lines have text
    bool choseVisitingUser() const { return m_asVisitingUser; }
    int stayHours() const { return m_hours; }

    // Shows and selects the next line. Returns false if there is none, or if a line below the selected one is already
    // shown: the user then wants to log in with the current contents of the form.
    bool revealNextLine();
    // `step` is -1 or 1.
    void moveSelection(int step);  // to the line above or below, if it is shown
    void changeChoice(int step);   // changes the selected line if it is a mode or a duration

private:
    size_t lineCount() const;
    StatusLineRecord record(Line line) const;
    void setSoftKeys();
    void post();

    const Kind m_kind;
    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    std::vector<Line> m_lines;
    size_t m_shownCount = 1;
    size_t m_selected = 0;  // the index of the selected line
    bool m_asVisitingUser = false;
    int m_hours;
};
