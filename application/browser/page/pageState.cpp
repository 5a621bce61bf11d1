#include "application/browser/page/pageState.h"

#include "core/text/takeUntil.h"

namespace {

constexpr char SEPARATOR = ';';

bool containsChoice(std::string_view list, std::string_view wanted, bool isMultiple) {
    if (!isMultiple)
        return list == wanted;
    while (!list.empty())
        if (takeUntil(list, SEPARATOR) == wanted)
            return true;
    return false;
}

void append(std::string& list, std::string_view choice) {
    if (!list.empty())
        list += SEPARATOR;
    list += choice;
}

}  // namespace

PageState::PageState(std::shared_ptr<const FetchedPage> page, const NamedValues& given)
    : m_page(std::move(page)), m_card(&m_page->deck->cards.front()) {
    reset();
    for (const NamedValue& variable : given)
        variables.set(variable.name, variable.value);
    for (const Card& card : deck().cards)
        selectFromVariables(card);
}

void PageState::reset() {
    variables = Variables::ofPhone();
    for (const NamedValue& variable : deck().variables)
        variables.set(variable.name, variables.expand(variable.value));
    m_selectedOptions.assign(deck().optionCount, false);
}

void PageState::selectFromVariables(const Card& card) {
    for (const CardLine& line : card.lines) {
        const Option* option = std::get_if<Option>(&line.content);
        if (!option)
            continue;
        const Select& select = card.selects.at(option->select);
        const std::string values = select.name.empty() ? expand(select.value) : variables.get(select.name);
        const std::string& indexes = select.indexName.empty() ? select.index : variables.get(select.indexName);
        m_selectedOptions[option->pageIndex] =
            values.empty() ? containsChoice(indexes, std::to_string(option->index), select.isMultiple)
                           : containsChoice(values, expand(option->value), select.isMultiple);
    }
    for (size_t i = 0; i < card.selects.size(); ++i)
        if (variables.get(card.selects[i].name).empty())
            recordChoice(card, static_cast<int>(i));
}

// Stores the selected options of a list in its variables, since a form submits them even if the user has not changed
// the list.
void PageState::recordChoice(const Card& card, int select) {
    std::string values, indexes;
    for (const CardLine& line : card.lines) {
        const Option* option = std::get_if<Option>(&line.content);
        if (!option || option->select != select || !isSelected(*option))
            continue;
        append(values, expand(option->value));
        append(indexes, std::to_string(option->index));
    }
    if (const std::string& name = card.selects.at(select).name; !name.empty())
        variables.set(name, values);
    if (const std::string& name = card.selects.at(select).indexName; !name.empty())
        variables.set(name, indexes);
}

const DeckPicture* PageState::picture(const WBImage& image) const {
    const size_t index = image.picture;
    return image.picture >= 0 && index < m_page->pictures.size() && m_page->pictures[index] ? &*m_page->pictures[index]
                                                                                            : nullptr;
}

void PageState::open(std::string_view cardId) {
    const Card* named = deck().findCard(cardId);
    m_card = named ? named : &deck().cards.front();
    firstLine = 0;
    focusedLine = NO_LINE;
    if (!m_card->startsNewContext)
        return;
    reset();
    for (const Card& card : deck().cards)
        selectFromVariables(card);
}

void PageState::pick(const Option& picked) {
    const bool isMultiple = m_card->selects.at(picked.select).isMultiple;
    for (const CardLine& line : m_card->lines) {
        const Option* option = std::get_if<Option>(&line.content);
        if (!option || option->select != picked.select)
            continue;
        const bool isPicked = option->pageIndex == picked.pageIndex;
        m_selectedOptions[option->pageIndex] = isMultiple ? m_selectedOptions[option->pageIndex] != isPicked : isPicked;
    }
    recordChoice(*m_card, picked.select);
}
