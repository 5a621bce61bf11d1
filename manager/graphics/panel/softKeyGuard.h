// Decides which presses of soft keys are ignored: those of keys whose labels the user cannot have read yet.
//
// When a label changes automatically, its key is ignored for 0.6 seconds, since a press was meant for the previous
// label. When the user has caused the change by a key press, the key works immediately, since experienced users press
// the next key without reading its label. "Answer" and "More" always work immediately.
#pragma once

#include <array>
#include <string>

#include "manager/graphics/display/displayLayout.h"
#include "platform/tasks/deadline.h"

class SoftKeyGuard {
public:
    static SoftKeyGuard& instance();

    // Positions are numbered from 0.
    // Call for each position whenever the soft keys are painted. `label` is empty if there is no key. For a key with a
    // picture, it is any text that distinguishes the key from others. The key is new if `label` differs from the last
    // one at this position.
    void recordLabel(int position, const std::u16string& label);
    // Call when another application gets the display: every label is then new, even if its text is the same.
    void clearLabels();
    bool acceptsPress(int position) const;  // returns false if a press must be ignored

private:
    struct Key {
        std::u16string label;
        Deadline ignoredUntil = NO_WAIT;
    };

    std::array<Key, DisplayLayout::MAX_SOFT_KEYS> m_keys;
};
