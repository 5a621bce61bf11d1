// Generates the phone's pictures from their table.
//
//   make_pictures TABLE DATA INDEX                        writes all pictures to DATA, and their names to INDEX
//   make_pictures TABLE --sheet FOLDER FILE.png [SCALE]   draws the pictures of a folder on one sheet, for review

#include <QGuiApplication>
#include <cstdlib>
#include <iostream>
#include <stdexcept>

#include "tools/pictures/archive.h"
#include "tools/pictures/contactSheet.h"
#include "tools/pictures/drawing.h"
#include "tools/pictures/pictureTable.h"

namespace {

// Appends the normal and the large variant of each name, as far as they exist. The large one gets
// the prefix "large/", so a folder such as "large/icons" selects only large pictures. Names
// outside the folder are skipped before drawing, so errors in them go unnoticed.
void drawVariants(const PictureRow& row, const std::string& folder, std::vector<SheetPicture>& pictures) {
    for (const std::string& name : row.names)
        for (bool large : {false, true}) {
            const std::string full = (large ? "large/" : "") + name;
            if (!full.starts_with(folder))
                continue;
            QImage picture = drawPicture(row, name, large);
            if (!picture.isNull())
                pictures.push_back({full, picture});
        }
}

// An empty folder selects everything. The first invalid row ends the run, and its error gets the
// path and line here. Errors from readPictureTable arise outside the try block and already contain
// the path.
std::vector<SheetPicture> drawAll(const std::string& table, const std::string& folder) {
    std::vector<SheetPicture> pictures;
    for (const PictureRow& row : readPictureTable(table))
        try {
            drawVariants(row, folder, pictures);
        } catch (const std::exception& error) {
            throw std::runtime_error(table + ":" + std::to_string(row.line) + ": " + error.what());
        }
    return pictures;
}

void run(const std::vector<std::string>& arguments) {
    if (arguments.size() >= 4 && arguments[1] == "--sheet") {
        int scale = arguments.size() > 4 ? std::atoi(arguments[4].c_str()) : 1;
        contactSheet(drawAll(arguments[0], arguments[2]), scale).save(QString::fromStdString(arguments[3]));
        return;
    }
    // The form with --sheet has been handled above, so exactly three arguments must remain.
    if (arguments.size() != 3)
        throw std::runtime_error("usage: make_pictures TABLE DATA INDEX | TABLE --sheet FOLDER FILE.png [SCALE]");
    PictureArchive archive;
    // All pictures are drawn before the first is added, so an invalid row ends the run before
    // write is called.
    for (const SheetPicture& picture : drawAll(arguments[0], ""))
        archive.add(picture.name, picture.image);
    archive.write(arguments[1], arguments[2]);
}

}  // namespace

int main(int count, char** values) {
    // Both variables must be set before the application object is created, as Qt reads them at
    // that point. The offscreen platform lets the tool run without a display.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_LOGGING_RULES", "default.warning=false");  // about a missing desktop session
    QGuiApplication application(count, values);
    try {
        run({values + 1, values + count});
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return EXIT_FAILURE;
    }
}
