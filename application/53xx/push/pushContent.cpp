#include "application/53xx/push/pushContent.h"

#include <algorithm>

#include "application/browser/pageUrl.h"
#include "core/text/characterClass.h"
#include "core/text/utf8Text.h"
#include "core/xml/xmlReader.h"

namespace {

constexpr size_t MAX_TEXT_LENGTH = 254;  // bytes of UTF-8
// The maximum lengths of parameters of pushed audio.
constexpr size_t MAX_TIMER = 9, MAX_ADDRESS_LENGTH = 15, MAX_PORT_LENGTH = 7;

enum class Element { none, response, topLine, audio, audioTimer, prompt, subscribe, url };
using enum Element;

constexpr struct {
    std::string_view name;
    Element element;
    Element parent;
} ELEMENTS[] = {
    {"Response", response, none},  {"Topline", topLine, response},
    {"Audio", audio, response},    {"AudioTimer", audioTimer, audio},
    {"Promptline", prompt, audio}, {"Subscribe", subscribe, response},
    {"Url", url, audio},           {"Url", url, subscribe},
};

constexpr std::string_view CODECS[] = {"PCMU", "PCMA"};
constexpr std::string_view PACKET_SIZES[] = {"10", "20", "30", "40", "50", "60"};

bool choose(const auto& choices, std::string_view text, std::string& choice) {
    choice = text;
    return std::ranges::find(choices, text) != std::end(choices);
}

bool hasLengthUpTo(const std::string& text, size_t longest) {
    return !text.empty() && text.size() <= longest;
}

// Collapses whitespace into single spaces, as in HTML. Truncates long text without splitting a character.
std::u16string displayText(std::string_view utf8) {
    std::string text;
    for (const char character : utf8) {
        if (!isAsciiSpace(character))
            text += character;
        else if (!text.empty() && text.back() != ' ')
            text += ' ';
    }
    return fromUtf8(std::string_view(text).substr(0, MAX_TEXT_LENGTH));
}

class ContentReader {
public:
    std::optional<PushContent> read(std::string_view document);

private:
    void startElement(std::string_view name, const XmlAttributes& attributes);
    void onText(std::string_view text);
    bool handle(Element element, const XmlAttributes& attributes);  // returns false if the element is not valid
    bool readUrl(std::string_view address);
    bool readStream(std::string_view address);
    std::optional<PushContent> content() const;

    std::vector<Element> m_open{none};
    bool m_isValid = true;

    // The element in the response. If there are several, the last one is used.
    struct {
        Element kind = none;
        std::string text;  // for the top line, or the prompt of audio
        AudioContent audio;
        bool hasStream = false;
        bool isForAllServers = false;
        std::string server;
    } m_child;
};

std::optional<PushContent> ContentReader::read(std::string_view document) {
    const XmlResult result = readXml(
        document, {.startElement = [this](auto name, const auto& attributes) { startElement(name, attributes); },
                   .endElement = [this] { m_open.pop_back(); },
                   .text = [this](auto text) { onText(text); }});
    return result == XmlResult::done && m_isValid ? content() : std::nullopt;
}

void ContentReader::startElement(std::string_view name, const XmlAttributes& attributes) {
    const auto* row = std::ranges::find_if(
        ELEMENTS, [&](const auto& known) { return known.name == name && known.parent == m_open.back(); });
    const Element element = row == std::end(ELEMENTS) ? none : row->element;
    m_isValid = m_isValid && element != none && handle(element, attributes);
    m_open.push_back(element);
}

void ContentReader::onText(std::string_view text) {
    if (m_open.back() == topLine || m_open.back() == prompt)
        m_child.text += text;
}

bool ContentReader::handle(Element element, const XmlAttributes& attributes) {
    if (m_open.back() == response)
        m_child = {.kind = element};
    if (element == prompt)
        m_child.text.clear();
    const auto readAttribute = [&](std::string_view name, std::string_view value) {
        switch (element) {
            case audio:
                return name == "codec" ? choose(CODECS, value, m_child.audio.codec)
                                       : name == "packetsize" && choose(PACKET_SIZES, value, m_child.audio.packetSize);
            case audioTimer:
                m_child.audio.timer = value;
                return name == "value" && value.size() <= MAX_TIMER;
            case subscribe:
                m_child.isForAllServers = value == "all";
                return name == "type" && (value == "all" || value == "me");
            case url:
                return name != "href" || readUrl(value);
            default:
                return true;
        }
    };
    return std::ranges::all_of(attributes, [&](const auto& given) { return readAttribute(given.first, given.second); });
}

bool ContentReader::readUrl(std::string_view address) {
    if (m_open.back() == audio)
        return readStream(address);
    m_child.server = address;
    return true;
}

// "RTPRx://10.1.1.1:20480" plays audio from this address, and "RTPTx://..." sends the user's voice to it. The address
// may be replaced by "START" or "STOP".
bool ContentReader::readStream(std::string_view address) {
    const std::string scheme = url_parse(address, "", URL_SCHEME), host = url_parse(address, "", URL_HOST);
    m_child.hasStream = true;
    m_child.audio.transmits = scheme == "RTPTx";
    m_child.audio.stops = host == "STOP";
    if (scheme != "RTPRx" && scheme != "RTPTx")
        return false;
    if (host == "START" || host == "STOP")
        return true;
    m_child.audio.remoteAddress = rtpUrlHost(address);
    m_child.audio.remotePort = rtpUrlPort(address);
    return hasLengthUpTo(m_child.audio.remoteAddress, MAX_ADDRESS_LENGTH) &&
           hasLengthUpTo(m_child.audio.remotePort, MAX_PORT_LENGTH);
}

std::optional<PushContent> ContentReader::content() const {
    const std::u16string text = displayText(m_child.text);
    if (m_child.kind == topLine && !text.empty())
        return TopLineContent{text};
    if (m_child.kind == audio && m_child.hasStream) {
        AudioContent content = m_child.audio;
        content.prompt = text;
        return content;
    }
    if (m_child.kind == subscribe && (m_child.isForAllServers || !m_child.server.empty()))
        return SubscribeContent{m_child.isForAllServers ? "" : m_child.server};
    return std::nullopt;
}

}  // namespace

std::optional<PushContent> readPushContent(std::string_view document) {
    return ContentReader().read(document);
}
