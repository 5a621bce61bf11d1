// The words of the server's file and door, and of the lines that it prints.
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>

using Octets = std::vector<uint8_t>;

// A line that cannot be obeyed; the text says why.
struct BadCommand : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words of one line, taken from the left. Each call throws BadCommand when the next word is not what it wants.
class Words {
public:
    explicit Words(const std::string& line);  // "#" begins a comment

    bool empty() const { return m_next == m_words.size(); }
    std::string word();
    uint32_t number(int base = 10);
    size_t oneOf(std::initializer_list<std::string_view> choices);  // its place among them
    Octets hexadecimal();                                           // all that is left; blanks may part the octets
    std::string rest();

private:
    std::vector<std::string> m_words;
    size_t m_next = 0;
};

std::string hexadecimal(std::span<const uint8_t> octets);  // "05 38 00"
Octets randomOctets(size_t count);

// The line for one message: "201 < RRQ keepalive". Tests wait for these.
void reportReceived(const std::string& phone, const std::string& what);
void reportSent(const std::string& phone, const std::string& what);
void report(const std::string& line);
