// The form in which a user logs in: its lines, which come into sight one after the other, and what he has put there.
#pragma once

#include <vector>

#include "application/uimgr/services/status/statusAppScreen.h"
#include "core/messages/to/tunnel.h"

// The 5310 has one line, and room for two soft keys.
bool hasSmallDisplay();

// On the display as long as it lives. Its owner keeps other tasks away from it.
class LoginForm {
public:
    enum class Kind { ordinary, guest, visitingUser };
    enum class Line { extension, password, mode, duration };
    enum SoftKey { BACKSPACE, CLEAR, ENTER, CANCEL };

    LoginForm(Kind kind, const std::string& extension, bool dialOut, CStatusAppScreen::KeyHandler takeKey);
    ~LoginForm();
    LoginForm(const LoginForm&) = delete;
    LoginForm& operator=(const LoginForm&) = delete;

    Kind kind() const { return m_kind; }
    Line selected() const { return m_lines[m_selected]; }
    Credentials typed() const;
    bool isFilledIn() const;  // every text in sight
    bool asVisitingUser() const { return m_asVisitingUser; }
    int hours() const { return m_hours; }

    bool revealNextLine();  // false when there is none, or the selection is not on the last one in sight
    void moveSelection(int step);
    void changeChoice(int step);  // of a selected mode or duration

private:
    size_t lineCount() const;
    StatusLineRecord record(Line line) const;
    void setSoftKeys();
    void post();

    const Kind m_kind;
    const StatusScreenPointer m_screen = std::make_shared<CStatusAppScreen>();
    std::vector<Line> m_lines;
    size_t m_inSight = 1;
    size_t m_selected = 0;
    bool m_asVisitingUser = false;
    int m_hours;
};
