// Reads the words of the server's commands, and writes the lines that it prints.
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

using Octets = std::vector<uint8_t>;

// A command that cannot be carried out. The text says why.
struct BadCommand : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of one line, read from left to right. A function throws BadCommand if a word that it needs is missing or
// wrong.
class Words {
public:
    explicit Words(const std::string& line);  // a word that begins with "#" begins a comment

    bool empty() const { return m_next == m_words.size(); }
    std::string word();
    uint32_t number(int base = 10);
    size_t oneOf(std::initializer_list<std::string_view> choices);  // returns its place among the choices, from 0
    // Both take all words that are left. The result is empty when there are none.
    Octets hexadecimal();  // there may be blanks between the octets
    std::string rest();    // with a blank between the words

private:
    std::vector<std::string> m_words;
    size_t m_next = 0;
};

std::string hexadecimal(std::span<const uint8_t> octets);  // "05 38 00"
Octets randomOctets(size_t count);

// These print a line for a message, such as "201 < RRQ keepalive" or, for a sent one, "201 > RCF". `phone` is the
// extension, "unnamed" without a user, or "unknown" or the address if it is not registered. Tests wait for such lines.
void reportReceived(const std::string& phone, const std::string& what);
void reportSent(const std::string& phone, const std::string& what);
void report(const std::string& line);  // prints just this line
