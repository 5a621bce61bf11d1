// The form on which a user logs in. It asks for one line after the other, and shows each line once the one before has
// been entered.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/to/tunnel.h"

// True for the model 5310, whose display has one line and room for two soft keys.
bool hasSmallDisplay();

// The form is on the display as long as this object exists. Only one task may use it at a time.
class LoginForm {
public:
    enum class Kind {
        ordinary,
        guest,         // also asks for the duration
        visitingUser,  // also asks whether the user is a visiting one, and if so, may ask for the duration
    };
    // mode: whether the user is a visiting one; duration: the hours of their stay. Both are chosen with the arrow keys.
    enum class Line { extension, password, mode, duration };
    // The positions of the soft keys, from the left. On a small display, a text line has "Enter" at the position CLEAR.
    enum SoftKey { BACKSPACE, CLEAR, ENTER, CANCEL };

    // Offers `extension`, until the user types another one. dialOut: the user may also take the phone off hook and make
    // a call. `handleKey` gets the keys that KeyHandler names, and the dial keys, which type the text.
    LoginForm(Kind kind, const std::string& extension, bool dialOut, CStatusAppScreen::KeyHandler handleKey);
    ~LoginForm();
    LoginForm(const LoginForm&) = delete;
    LoginForm& operator=(const LoginForm&) = delete;

    Kind kind() const { return m_kind; }
    Line selected() const { return m_lines[m_selected]; }
    Credentials credentials() const;
    bool isFilledIn() const;  // no text line on the display is empty
    bool choseVisitingUser() const { return m_asVisitingUser; }
    int stayHours() const { return m_hours; }

    // Shows the next line and selects it. False: there is none, or a line below the selected one shows already. The
    // user then wants to log in with what the form contains.
    bool revealNextLine();
    // step: -1 or 1.
    void moveSelection(int step);  // to the line above or below, if it is shown
    void changeChoice(int step);   // of the selected line, if it is a mode or a duration

private:
    size_t lineCount() const;
    StatusLineRecord record(Line line) const;
    void setSoftKeys();
    void post();

    const Kind m_kind;
    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    std::vector<Line> m_lines;
    size_t m_inSight = 1;   // how many lines are shown
    size_t m_selected = 0;  // the index of the selected line
    bool m_asVisitingUser = false;
    int m_hours;
};
