#include "application/53xx/push/pushRequest.h"

#include <algorithm>
#include <charconv>
#include <climits>

#include "core/net/ipv6Address.h"
#include "core/xml/xmlReader.h"

namespace {

constexpr std::pair<std::string_view, PushType> TYPES[] = {
    {"display", PushType::display},     {"topline", PushType::topLine}, {"audio", PushType::audio},
    {"subscribe", PushType::subscribe}, {"receive", PushType::receive}, {"transmit", PushType::transmit},
    {"multicast", PushType::multicast},
};
constexpr std::pair<std::string_view, bool> MODES[] = {{"normal", false}, {"barge", true}};
constexpr std::pair<std::string_view, bool> METHODS[] = {{"get", false}, {"post", true}};
constexpr long MAX_ALERTS = 3;

constexpr uint32_t FIRST_GROUP = 0xEF000000, LAST_GROUP = 0xEFFFFFFF;  // 239.0.0.0 to 239.255.255.255
constexpr uint32_t NO_ADDRESS = 0xFFFFFFFF;
constexpr long FIRST_RTP_PORT = 10001;

std::string_view trimmed(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    text.remove_prefix(std::min(text.find_first_not_of(BLANKS), text.size()));
    return text.substr(0, text.find_last_not_of(BLANKS) + 1);
}

std::optional<long> numberIn(std::string_view text) {
    if (text.empty() || text.find_first_not_of("0123456789") != text.npos)
        return std::nullopt;
    long number = LONG_MAX;  // std::from_chars() leaves it unchanged if the number is out of range
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

const std::string_view* findAttribute(const XmlAttributes& attributes, std::string_view name) {
    const auto found = std::ranges::find(attributes, name, &XmlAttributes::value_type::first);
    return found == attributes.end() ? nullptr : &found->second;
}

class PushReader {
public:
    explicit PushReader(PushRequest& request) : m_request(request) {}

    std::optional<PushStatusCode> read(std::string_view document);  // returns the error, if any

private:
    void startElement(std::string_view element, const XmlAttributes& attributes);
    void endElement();
    void onPush(const XmlAttributes& attributes);
    void onGo(const XmlAttributes& attributes);
    void onSet(const XmlAttributes& attributes);
    void onPostField(const XmlAttributes& attributes);
    std::optional<PushStatusCode> check();

    // An unknown value makes the document invalid. Parsing continues, since a later error may be more specific.
    template <typename Value, size_t count>
    void choose(const std::pair<std::string_view, Value> (&choices)[count], std::string_view text, Value& value) {
        const auto* row = std::ranges::find(choices, text, &std::pair<std::string_view, Value>::first);
        m_isInvalid |= row == std::end(choices);
        if (row != std::end(choices))
            value = row->second;
    }

    PushRequest& m_request;
    int m_depth = 0;
    int m_pushDepth = 0;  // the depth of the open "Push" element, or 0
    bool m_isInvalid = false;
    bool m_hasFieldValue = false;
    std::optional<long> m_port;
    std::optional<uint32_t> m_group;
};

std::optional<PushStatusCode> PushReader::read(std::string_view document) {
    const auto onStart = [this](auto element, const auto& attributes) { startElement(element, attributes); };
    switch (readXml(document, {.startElement = onStart, .endElement = [this] { endElement(); }})) {
        case XmlResult::done:
            return check();
        case XmlResult::endsEarly:
            return PUSH_WITHOUT_ELEMENT;
        case XmlResult::notWellFormed:
            return PUSH_NOT_WELL_FORMED;
        case XmlResult::notXml:
            break;
    }
    return PUSH_INVALID;
}

// Ignores unknown elements, and all elements outside "Push". Within "Push", elements may be nested in any way.
void PushReader::startElement(std::string_view element, const XmlAttributes& attributes) {
    ++m_depth;
    if (m_pushDepth == 0) {
        if (element == "Push")
            onPush(attributes);
    } else if (element == "go") {
        onGo(attributes);
    } else if (element == "set") {
        onSet(attributes);
    } else if (element == "postfield") {
        onPostField(attributes);
    }
}

void PushReader::endElement() {
    if (m_depth-- == m_pushDepth)
        m_pushDepth = 0;
}

void PushReader::onPush(const XmlAttributes& attributes) {
    m_pushDepth = m_depth;
    for (const auto& [name, text] : attributes) {
        if (name == "alert")
            m_request.alertTones = static_cast<int>(std::min(numberIn(text).value_or(MAX_ALERTS), MAX_ALERTS));
        else if (name == "mode")
            choose(MODES, text, m_request.isBarge);
        else if (name == "type")
            choose(TYPES, text, m_request.type);
    }
}

void PushReader::onGo(const XmlAttributes& attributes) {
    for (const auto& [name, text] : attributes) {
        if (name == "href")
            m_request.href = text;
        else if (name == "method")
            choose(METHODS, text, m_request.usesPost);
    }
}

// In <set name="rtpLPort" value="20480"/>, the attribute next to the name is the value, regardless of its own name.
void PushReader::onSet(const XmlAttributes& attributes) {
    const auto name = std::ranges::find(attributes, "name", &XmlAttributes::value_type::first);
    if (name == attributes.end() || attributes.size() == 1)
        return;
    const bool isLast = std::next(name) == attributes.end();
    const std::string_view value = trimmed((isLast ? std::prev(name) : std::next(name))->second);
    if (name->second == "rtpLPort")
        m_port = numberIn(value);
    else if (name->second == "multicastip")
        m_group = parseIPv4(value);
}

void PushReader::onPostField(const XmlAttributes& attributes) {
    const std::string_view* value = findAttribute(attributes, "value");
    m_hasFieldValue |= value != nullptr;
    const std::string_view* name = findAttribute(attributes, "name");
    if (name && value)
        m_request.postFields.emplace(m_request.postFields.begin(), *name, *value);
}

std::optional<PushStatusCode> PushReader::check() {
    const bool isMulticast = m_request.type == PushType::multicast;
    const uint32_t group = m_group.value_or(NO_ADDRESS);
    if (isMulticast && !m_port)
        return MULTICAST_WITHOUT_PORT;
    if (isMulticast && group == NO_ADDRESS)
        return MULTICAST_WITHOUT_GROUP;
    if (m_port && *m_port < FIRST_RTP_PORT)
        return RTP_PORT_TOO_LOW;
    if (m_port && *m_port > UINT16_MAX)
        return RTP_PORT_TOO_HIGH;
    if (group != NO_ADDRESS && (group < FIRST_GROUP || group > LAST_GROUP))
        return GROUP_OUT_OF_RANGE;
    if (m_isInvalid)
        return PUSH_INVALID;
    if (m_request.usesPost && !m_hasFieldValue)
        return POST_WITHOUT_FIELDS;
    if (isMulticast) {
        m_request.multicastGroup = group;
        m_request.rtpPort = static_cast<uint16_t>(*m_port);
    }
    return std::nullopt;
}

}  // namespace

std::optional<PushStatusCode> WBXMLParse(std::string_view document, PushRequest& request) {
    return PushReader(request).read(document);
}
