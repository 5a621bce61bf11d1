#include "tools/callserver/words.h"

#include <openssl/rand.h>

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <sstream>

namespace {

uint32_t numberOf(std::string_view text, int base) {
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number, base);
    if (error != std::errc{} || end != text.end())
        throw BadCommand("not a number: " + std::string(text));
    return number;
}

}  // namespace

Words::Words(const std::string& line) {
    std::istringstream stream(line);
    for (std::string word; stream >> word && !word.starts_with('#');)
        m_words.push_back(word);
}

std::string Words::word() {
    if (empty())
        throw BadCommand("a word is missing");
    return m_words[m_next++];
}

uint32_t Words::number(int base) {
    return numberOf(word(), base);
}

size_t Words::oneOf(std::initializer_list<std::string_view> choices) {
    const std::string given = word();
    const auto found = std::ranges::find(choices, given);
    if (found == choices.end())
        throw BadCommand("unknown: " + given);
    return found - choices.begin();
}

Octets Words::hexadecimal() {
    std::string digits = rest();
    std::erase(digits, ' ');
    if (digits.size() % 2 != 0)
        throw BadCommand("half an octet is missing");
    Octets octets;
    for (size_t i = 0; i < digits.size(); i += 2)
        octets.push_back(numberOf(std::string_view(digits).substr(i, 2), 16));
    return octets;
}

std::string Words::rest() {
    std::string text;
    while (!empty())
        text += (text.empty() ? "" : " ") + word();
    return text;
}

std::string hexadecimal(std::span<const uint8_t> octets) {
    constexpr char DIGITS[] = "0123456789ABCDEF";
    std::string text;
    for (const uint8_t octet : octets)
        text += {' ', DIGITS[octet / 16], DIGITS[octet % 16]};
    return text.erase(0, 1);
}

Octets randomOctets(size_t count) {
    Octets octets(count);
    if (RAND_bytes(octets.data(), static_cast<int>(count)) != 1)
        throw std::runtime_error("There are no random numbers");
    return octets;
}

void reportReceived(const std::string& phone, const std::string& what) {
    report(phone + " < " + what);
}

void reportSent(const std::string& phone, const std::string& what) {
    report(phone + " > " + what);
}

void report(const std::string& line) {
    std::puts(line.c_str());
    std::fflush(stdout);
}
