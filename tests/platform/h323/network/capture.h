// Passes messages to tshark as if they had been captured on the way to the call server.
#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <map>
#include <span>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "tests/support/temporaryRoot.h"

// Returns the same value several times, in tshark's format.
inline std::string repeated(const std::string& value, int times, const std::string& separator = "") {
    std::string text = value;
    while (--times > 0)
        text += separator + value;
    return text;
}

class Capture {
public:
    // Adds a call signalling message on its TCP connection, in a TPKT frame.
    void addSignalling(std::span<const std::uint8_t> message) {
        Octets packet;
        put(packet, 40000, 2);
        put(packet, 1720, 2);
        put(packet, m_sequence, 4);
        put(packet, 1, 4);
        put(packet, 0x5018, 2);  // header of five words, PSH and ACK
        put(packet, 65535, 2);
        put(packet, 0, 4);
        put(packet, 0x0300, 2);
        put(packet, message.size() + 4, 2);
        packet.insert(packet.end(), message.begin(), message.end());
        m_sequence += message.size() + 4;
        addIp(6, packet);
    }

    // Adds a RAS message.
    void addRas(std::span<const std::uint8_t> message) {
        Octets packet;
        put(packet, 49300, 2);
        put(packet, 1719, 2);
        put(packet, message.size() + 8, 2);
        put(packet, 0, 2);
        packet.insert(packet.end(), message.begin(), message.end());
        addIp(17, packet);
    }

    // Values by tshark's field names. Several values of one field are separated by commas.
    using Fields = std::map<std::string, std::string>;

    // Returns what tshark decodes in the only packet, for the fields in `wanted`.
    Fields read(const Fields& wanted) const {
        std::string options = "-T fields";
        for (const auto& field : wanted)
            options += " -e " + field.first;
        const std::string line = dissect(options);
        std::istringstream values(line.substr(0, line.find('\n')));
        Fields found;
        for (const auto& field : wanted)
            std::getline(values, found[field.first], '\t');
        return found;
    }

    // Expects that tshark decodes these values and reports no problem with the packet.
    void expect(Fields expected) const {
        expected["_ws.expert"] = expected["_ws.malformed"] = "";
        Fields found = read(expected);
        for (const auto& [name, value] : expected)
            EXPECT_EQ(found[name], value) << name;
    }

private:
    using Octets = std::vector<std::uint8_t>;

    std::string dissect(const std::string& options) const {
        const TemporaryRoot directory;
        const std::string file = directory.path() / "messages.pcap";
        std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(m_file.data()), m_file.size());
        std::FILE* output = popen(("tshark -r " + file + " " + options + " 2>/dev/null").c_str(), "r");
        if (!output)
            throw std::runtime_error("tshark does not start");
        std::string text;
        for (int character; (character = std::fgetc(output)) != EOF;)
            text += static_cast<char>(character);
        if (pclose(output) != 0)
            throw std::runtime_error("tshark failed");
        return text;
    }

    static void put(Octets& octets, std::uint64_t value, int count) {
        while (count-- > 0)
            octets.push_back(static_cast<std::uint8_t>(value >> 8 * count));
    }

    void addIp(std::uint8_t protocol, const Octets& content) {
        const std::size_t length = content.size() + 20;
        put(m_file, 0, 8);
        put(m_file, length, 4);
        put(m_file, length, 4);
        put(m_file, 0x4500, 2);
        put(m_file, length, 2);
        put(m_file, 0, 4);
        put(m_file, 64, 1);
        put(m_file, protocol, 1);
        put(m_file, 0, 2);
        put(m_file, 0x7F000001, 4);
        put(m_file, 0x7F000002, 4);
        m_file.insert(m_file.end(), content.begin(), content.end());
    }

    // The header of a capture file with raw IP packets.
    Octets m_file = {0xA1, 0xB2, 0xC3, 0xD4, 0, 2, 0, 4, 0, 0, 0, 0, 0, 0, 0, 0, 0, 4, 0, 0, 0, 0, 0, 101};
    std::uint32_t m_sequence = 1;
};
