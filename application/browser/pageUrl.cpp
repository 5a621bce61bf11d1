#include "application/browser/pageUrl.h"

#include <algorithm>
#include <vector>

#include "core/text/characterClass.h"
#include "platform/octets/hexDigits.h"

namespace {

constexpr std::string_view AFTER_SCHEME = "://";

std::string lowercase(std::string_view text) {
    std::string small(text);
    std::ranges::transform(small, small.begin(), [](unsigned char c) { return static_cast<char>(toAsciiLower(c)); });
    return small;
}

struct Address {
    explicit Address(std::string_view text) {
        text = text.substr(0, text.find(' '));
        if (const size_t hash = text.find('#'); hash != text.npos) {
            fragment = text.substr(hash + 1);
            text = text.substr(0, hash);
        }
        parseScheme(text);
        if (text.starts_with("//")) {
            text.remove_prefix(2);
            const size_t end = std::min(text.find_first_of("/?"), text.size());
            host = text.substr(0, end);
            path = text.substr(end);
            if (path.starts_with('?'))
                path.insert(0, "/");
        } else {
            path = text;
        }
    }

    bool hasAbsolutePath() const { return path.starts_with('/'); }

    std::string scheme, host, path, fragment;

private:
    void parseScheme(std::string_view& text) {
        for (;;) {
            const size_t end = text.find_first_of(":/?");
            if (end == text.npos || text[end] != ':')
                return;
            scheme = text.substr(0, end);
            text.remove_prefix(end + 1);
            if (lowercase(scheme) != "url")
                return;
            scheme.clear();
        }
    }
};

std::string completedPath(const Address& given, const Address& base) {
    if (given.hasAbsolutePath())
        return given.path;
    if (!base.hasAbsolutePath())
        return !given.path.empty() ? given.path : !base.path.empty() ? base.path : "/";
    if (given.path.empty())
        return base.path;
    const size_t lastSlash = base.path.rfind('/', std::min(base.path.find('?'), base.path.size()));
    return base.path.substr(0, lastSlash + 1) + given.path;
}

// Turns "dir/./x/../b" into "dir/b". A path that ends in a directory keeps its slash.
std::string withoutDotSegments(std::string_view path) {
    std::vector<std::string_view> segments;
    const bool isAbsolute = path.starts_with('/');
    bool endsInDirectory = false;
    while (!path.empty()) {
        const size_t end = std::min(path.find('/'), path.size());
        const std::string_view segment = path.substr(0, end);
        endsInDirectory = end < path.size() || segment == "." || segment == "..";
        path.remove_prefix(std::min(end + 1, path.size()));
        if (segment == ".." && !segments.empty())
            segments.pop_back();
        else if (!segment.empty() && segment != "." && segment != "..")
            segments.push_back(segment);
    }
    std::string simple = isAbsolute ? "/" : "";
    for (const std::string_view segment : segments)
        simple.append(segment).append("/");
    if (!endsInDirectory && !segments.empty())
        simple.pop_back();
    return simple;
}

// Returns the host in lower case, without a trailing dot and without the default port of the scheme.
std::string normalisedHost(std::string_view host, std::string_view scheme) {
    const size_t at = host.rfind('@');
    const std::string user(host.substr(0, at == host.npos ? 0 : at + 1));
    std::string simple = lowercase(host.substr(user.size()));
    const std::string_view defaultPort = scheme == "http" ? ":80" : scheme == "https" ? ":443" : ":";
    for (const std::string_view ending : {defaultPort, std::string_view(":"), std::string_view(".")})
        if (simple.ends_with(ending))
            simple.resize(simple.size() - ending.size());
    return user + simple;
}

bool isUnreserved(unsigned char character) {
    return isAsciiAlnum(character) || std::string_view("*-.@_").find(character) != std::string_view::npos;
}

// Returns "10.0.0.1:5004", whether or not the URL has "//" after its scheme.
std::string rtpTarget(std::string_view url) {
    for (const std::string_view scheme : {"RTPRx:", "RTPTx:", "http:"}) {
        const size_t start = url.find(scheme);
        if (start == url.npos)
            continue;
        const bool hasSlashes = url.substr(start + scheme.size()).starts_with("//");
        const std::string target = url_parse(url.substr(start), "", hasSlashes ? URL_HOST : URL_PATH);
        return target == "/" ? "" : target;
    }
    return "";
}

}  // namespace

std::string url_parse(std::string_view name, std::string_view baseUrl, int parts) {
    const Address given(name);
    Address base(baseUrl);
    const bool ignoresBase =
        (!given.scheme.empty() && !base.scheme.empty() && given.scheme != base.scheme) || !given.host.empty();
    if (ignoresBase) {
        base.host.clear();
        base.path.clear();
    }
    const bool punctuated = parts & URL_PUNCTUATION;
    std::string result;
    if (const std::string& scheme = given.scheme.empty() ? base.scheme : given.scheme;
        parts & URL_SCHEME && !scheme.empty())
        result = scheme + (punctuated ? ":" : "");
    const std::string& host = given.host.empty() ? base.host : given.host;
    if (parts & URL_HOST && !host.empty())
        result += (punctuated ? "//" : "") + host;
    if (parts & URL_PATH) {
        const std::string path = completedPath(given, base);
        const bool followsHost = parts & URL_HOST && !host.empty();
        if (followsHost && !path.starts_with('/'))
            result += '/';
        result += punctuated || !path.starts_with('/') || path == "/" ? path : path.substr(1);
    }
    if (parts & URL_FRAGMENT && !given.fragment.empty())
        result += (punctuated ? "#" : "") + given.fragment;
    return result;
}

std::string url_resolve(std::string_view name, std::string_view page) {
    const size_t start = std::min(name.find_first_not_of(' '), name.size());
    std::string escaped;
    for (const char character : name.substr(start, name.find_last_not_of(' ') + 1 - start))
        escaped += character == ' ' ? "%20" : std::string(1, character);
    return url_parse(escaped, page, URL_ALL);
}

bool url_isAbsolute(std::string_view url) {
    const size_t end = url.find_first_of(":/?#");
    return end != url.npos && url[end] == ':';
}

bool is_supported_absolute_url(std::string_view url) {
    const std::string scheme = lowercase(url.substr(0, url.find(AFTER_SCHEME)));
    return scheme.size() < url.size() && (scheme == "http" || scheme == "https" || scheme == "wtai");
}

std::string url_simplify(std::string_view url) {
    std::string simple;
    if (const size_t schemeEnd = url.find(AFTER_SCHEME); schemeEnd != url.npos) {
        const std::string scheme = lowercase(url.substr(0, schemeEnd));
        url.remove_prefix(schemeEnd + AFTER_SCHEME.size());
        const size_t hostEnd = std::min(url.find_first_of("/?#"), url.size());
        simple = scheme + "://" + normalisedHost(url.substr(0, hostEnd), scheme);
        url.remove_prefix(hostEnd);
    }
    const size_t pathEnd = std::min(url.find_first_of(";?#"), url.size());
    return simple + withoutDotSegments(url.substr(0, pathEnd)) + std::string(url.substr(pathEnd));
}

std::string url_withQuery(std::string_view url, std::string_view fields) {
    const std::string_view page = url.substr(0, url.find('#'));
    std::string complete(page);
    if (!fields.empty())
        complete.append(page.find('?') == page.npos ? "?" : "&").append(fields);
    return complete.append(url.substr(page.size()));
}

std::string url_escape(std::string_view text) {
    std::string escaped;
    for (const unsigned char character : text)
        escaped += isUnreserved(character) ? std::string(1, static_cast<char>(character)) : percentEscape(character);
    return escaped;
}

std::string url_unescape(std::string_view text) {
    const auto valueOf = [](unsigned char digit) {
        return isDecDigit(digit) ? digit - '0' : static_cast<int>(toAsciiLower(digit)) - 'a' + 10;
    };
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool isEscape =
            text[i] == '%' && i + 2 < text.size() && isHexDigit(text[i + 1]) && isHexDigit(text[i + 2]);
        if (isEscape) {
            plain += static_cast<char>(valueOf(text[i + 1]) * 16 + valueOf(text[i + 2]));
            i += 2;
        } else {
            plain += text[i];
            if (text.substr(i).starts_with("%%"))
                ++i;
        }
    }
    return plain;
}

std::string rtpUrlHost(std::string_view url) {
    const std::string target = rtpTarget(url);
    return target.substr(0, target.find(':'));
}

std::string rtpUrlPort(std::string_view url) {
    const std::string target = rtpTarget(url);
    const size_t colon = target.find(':');
    return colon == target.npos ? "" : target.substr(colon + 1);
}
