// Reads a small XML document from outside, element by element.
#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

using XmlAttributes = std::vector<std::pair<std::string_view, std::string_view>>;  // in the document's order

struct XmlHandlers {
    std::function<void(std::string_view element, const XmlAttributes& attributes)> begin;
    std::function<void()> end;                        // of the element that began last and is still open
    std::function<void(std::string_view text)> text;  // in UTF-8; a text may come in pieces
};

enum class XmlResult { done, noElement, notWellFormed, notXml };

// One that declares entities of its own, by which a short text can become a huge one, is taken for not well-formed.
XmlResult readXml(std::string_view document, const XmlHandlers& handlers);
