#include "manager/provisioning/script/scriptLanguage.h"

#include <algorithm>
#include <optional>

#include "core/text/characterClass.h"
#include "manager/provisioning/http/webPage.h"

namespace {

// Longer lines and tokens are truncated.
constexpr size_t MAX_LINE_LENGTH = 351;
constexpr size_t MAX_NAME_LENGTH = 31;
constexpr size_t MAX_VALUE_LENGTH = 255;

bool isBlank(char character) {
    return character == ' ' || character == '\t';
}

// Truncates a list at a comma, since a part of a server's name would be another server.
std::string truncatedValue(const std::string& value) {
    return value.substr(0, std::min(value.rfind(',', MAX_VALUE_LENGTH), MAX_VALUE_LENGTH));
}

class Line {
public:
    explicit Line(std::string_view text) {
        for (const char character : text.substr(0, text.find('\0')))
            if (character != '\r' && m_text.size() < MAX_LINE_LENGTH)
                m_text += character;
    }

    // Returns the next word of the line, or std::nullopt at its end. In double quotes a word may contain blanks.
    std::optional<std::string> token(size_t maxLength = MAX_LINE_LENGTH) {
        while (m_at < m_text.size() && isBlank(m_text[m_at]))
            ++m_at;
        if (m_at == m_text.size())
            return std::nullopt;
        std::string token;
        for (bool quoted = false; m_at < m_text.size() && (quoted || !isBlank(m_text[m_at])); ++m_at) {
            const char character = m_text[m_at];
            if (character == '"')
                quoted = !quoted;
            else if (token.size() < maxLength)
                token += isBlank(character) ? ' ' : character;
        }
        return token;
    }

    // Returns the next word in upper case, for a command, a name or a label. Empty at the end of the line.
    std::string word() {
        std::string word = token(MAX_NAME_LENGTH).value_or("");
        std::ranges::transform(word, word.begin(), toAsciiUpper);
        return word;
    }

private:
    std::string m_text;
    size_t m_at = 0;
};

std::string_view withoutByteOrderMark(std::string_view text) {
    constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";  // some editors put it at the start of a file
    return text.substr(text.starts_with(BYTE_ORDER_MARK) ? BYTE_ORDER_MARK.size() : 0);
}

Line takeLine(std::string_view& rest) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    return Line(line);
}

// For warnings: in "PROCPSWD=4711" the first word contains a secret, so only the name at its start is returned.
std::string nameIn(const std::string& word) {
    return word.substr(
        0, std::ranges::find_if_not(word, [](char c) { return isAsciiAlnum(c) || c == '_'; }) - word.begin());
}

class Interpreter {
public:
    Interpreter(std::string_view text, const ScriptActions& actions)
        : m_rest(withoutByteOrderMark(text)), m_actions(actions) {}

    void run() {
        while (!m_rest.empty()) {
            Line line = takeLine(m_rest);
            const std::string command = line.word();
            if (command == "SET")
                set(line);
            else if (command == "GOTO")
                goTo(line);
            else if (command == "IF")
                goToIf(line);
            else if (command == "GET")
                get(line);
            else if (const std::string word = nameIn(command); !word.empty())
                m_actions.warn(word, "it is left out: a line begins with SET, IF, GOTO, GET or #");
        }
    }

private:
    void set(Line& line) const {
        const std::string name = line.word();
        const auto value = line.token();
        const auto warn = [&](const char* problem) { m_actions.warn("SET " + nameIn(name), problem); };
        if (!value || name.empty())
            return warn("it needs a name, a blank and a value");
        const bool isTooLong = value->size() > MAX_VALUE_LENGTH;
        if (isTooLong)
            warn("its value is too long: what stands behind 255 characters is lost");
        m_actions.set(name, isTooLong ? truncatedValue(*value) : *value);
        if (const auto rest = line.token(); rest && !rest->starts_with('#'))
            warn("its value ends at the blank, unless it stands between double quotes");
    }

    void goTo(Line& line) {
        const std::string label = line.word();
        if (label.empty())
            return;
        while (!m_rest.empty())
            if (Line next = takeLine(m_rest); next.word() == "#" && next.word() == label)
                return;
        m_actions.warn("GOTO " + label, "no such label (\"# LABEL\") follows, so the rest of the script is left out");
    }

    void goToIf(Line& line) {
        const std::string name = line.word(), comparison = line.word();
        const auto value = line.token(MAX_VALUE_LENGTH);
        if (name.size() < 2 || name[0] != '$' || comparison != "SEQ" || !value || line.word() != "GOTO")
            return m_actions.warn("IF " + nameIn(name.substr(name.starts_with('$'))),
                                  "it is left out: it needs the form IF $NAME SEQ VALUE GOTO LABEL");
        if (m_actions.equals(name.substr(1), *value))
            goTo(line);
    }

    void get(Line& line) {
        const std::string script = line.token(MAX_NAME_LENGTH).value_or("");
        if (!script.empty() && script.find(',') == std::string::npos && m_actions.get(script))
            m_rest = {};
    }

    std::string_view m_rest;
    const ScriptActions& m_actions;
};

}  // namespace

void interpretScript(std::string_view text, const ScriptActions& actions) {
    Interpreter(text, actions).run();
}

bool isScript(std::string_view text) {
    constexpr std::string_view COMMANDS[] = {"SET", "GOTO", "IF", "GET"};
    if (isWebPage(text))
        return false;  // though its styles may look like comments
    text = withoutByteOrderMark(text);
    while (!text.empty())
        if (const std::string word = takeLine(text).word(); word.starts_with('#') || std::ranges::count(COMMANDS, word))
            return true;
    return false;
}
