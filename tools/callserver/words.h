// Parses the server's commands, and prints its log.
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

using Octets = std::vector<uint8_t>;

// Thrown if a command is invalid or fails. The text is the reason.
struct BadCommand : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of a line, read from left to right. The functions throw BadCommand if a word is missing or invalid.
class Words {
public:
    explicit Words(const std::string& line);  // a word that starts with "#" starts a comment

    bool empty() const { return m_next == m_words.size(); }
    std::string word();
    uint32_t number(int base = 10);
    size_t oneOf(std::initializer_list<std::string_view> choices);  // returns an index into `choices`
    // Both read all remaining words, and return an empty result if there are none.
    Octets hexadecimal();  // blanks between the octets are optional
    std::string rest();    // separated by single spaces

private:
    std::vector<std::string> m_words;
    size_t m_next = 0;
};

std::string hexadecimal(std::span<const uint8_t> octets);  // "05 38 00"
Octets randomOctets(size_t count);

// Log a message from or to a phone, as in "201 < RRQ keepalive" and "201 > RCF". `phone` is the extension, "unnamed"
// for a phone without a user, or "unknown" or the address if it is not registered. Tests wait for such lines.
void reportReceived(const std::string& phone, const std::string& what);
void reportSent(const std::string& phone, const std::string& what);
void report(const std::string& line);  // prints the line as it is
