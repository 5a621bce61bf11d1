// A page in the browser, with the user's state: variables, selected options, and the position on the card.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "application/browser/deck/wml.h"
#include "application/browser/page/deckPicture.h"
#include "application/browser/page/variables.h"

// A page with its pictures, as fetched from the server.
struct FetchedPage {
    std::string url;
    std::shared_ptr<const Wml> deck;
    // In the order of Wml::pictures; std::nullopt if not fetched or unreadable.
    std::vector<std::optional<DeckPicture>> pictures;
};

class PageState {
public:
    static constexpr int NO_LINE = -1;

    // Starts at the first card. Sets the page's own variables, and then `variables`, which the previous page passes on.
    PageState(std::shared_ptr<const FetchedPage> page, const NamedValues& variables);

    const std::string& url() const { return m_page->url; }
    const Wml& deck() const { return *m_page->deck; }
    const Card& card() const { return *m_card; }
    const DeckPicture* picture(const WBImage& image) const;  // nullptr if not fetched or unreadable

    // Opens this card, or the first one if it does not exist. Variables and selected options are kept, unless the card
    // starts a new context (Card::startsNewContext).
    void open(std::string_view cardId);
    bool has(std::string_view cardId) const { return deck().findCard(cardId); }

    bool isSelected(const Option& option) const { return m_selectedOptions.at(option.pageIndex); }
    // Selects an option, or deselects it if it is already selected in a list that allows several. Updates the variables
    // of the list.
    void pick(const Option& option);
    // Replaces the references to variables in a text with their values.
    std::string expand(std::string_view text) const { return variables.expand(text); }

    Variables variables;
    // Both are lines of the card on the display, from 0, and not indexes into Card::lines.
    int firstLine = 0;          // the line at the top of the display
    int focusedLine = NO_LINE;  // the selected line

private:
    void reset();
    void selectFromVariables(const Card& card);
    void recordChoice(const Card& card, int select);

    std::shared_ptr<const FetchedPage> m_page;
    const Card* m_card = nullptr;
    std::vector<bool> m_selectedOptions;
};
