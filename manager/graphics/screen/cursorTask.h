// The task "tCursor": blinks the cursor of one widget, and commits a multi-tap character after a while.
//
// It sleeps while no widget has the cursor.
#pragma once

class CWidget;

class CursorTask {
public:
    static CursorTask* getInstance();  // starts the task on first use

    void acquireCursor(CWidget* widget);
    void releaseCursor(CWidget* widget);

private:
    CursorTask() = default;
};
