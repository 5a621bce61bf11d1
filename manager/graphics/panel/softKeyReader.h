// What the user has read under the soft keys of the display.
//
// Nobody reads a new label and presses its key within half a second: such a press was meant for what stood there
// before. So a key that the phone itself has given another meaning does not count until then; what the user's own key
// has brought, he may know by heart.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/tasks/deadline.h"

class SoftKeyReader {
public:
    static SoftKeyReader& instance();

    void show(int position, const std::u16string& meaning);  // by whoever has changed the display
    void expectOthers();                                     // of another application, which has the display by now
    bool hasRead(int position) const;

private:
    struct Key {
        std::u16string meaning;
        Deadline read = NO_WAIT;
    };

    std::array<Key, DisplayLayout::MOST_SOFT_KEYS> m_keys;
};
