// The page of the browser: drawn by the browser's task into a picture of its own, shown as a copy.
#pragma once

#include <QImage>
#include <memory>

// The page as last handed over; null before the first. The display never waits for the browser.
std::shared_ptr<const QImage> shownBrowserPage();
void showBrowserPage(const QImage& page);
