#include "manager/data/adminMenu.h"

#include <unistd.h>

#include "core/process/fileStore.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/octets/octetWriter.h"

namespace {

const std::string FOLDER = "/VelorDir/customerdata/", NAME = "AMADMIN.TXT";

// A record consists of type, data, label and icon, in little-endian byte order. Texts are padded with zeros.
constexpr size_t NUMBER_BYTES = 4, DATA_BYTES = 256, LABEL_UNITS = 18, MAX_LABEL_LENGTH = 16;

AdminMenuItem readItem(OctetReader& reader) {
    AdminMenuItem item{.type = static_cast<int>(reader.littleEndian(NUMBER_BYTES))};
    item.data = std::string(reader.text(DATA_BYTES)).c_str();
    for (size_t i = 0; i < LABEL_UNITS; ++i)
        item.label += static_cast<char16_t>(reader.littleEndian(sizeof(char16_t)));
    item.label = item.label.substr(0, item.label.find(u'\0'));
    item.icon = static_cast<int>(reader.littleEndian(NUMBER_BYTES));
    return item;
}

void writeItem(OctetWriter& writer, const AdminMenuItem& item) {
    const std::string data = item.data.substr(0, DATA_BYTES - 1);
    writer.littleEndian(item.type, NUMBER_BYTES).text(data).zeros(DATA_BYTES - data.size());
    std::u16string label = item.label.substr(0, MAX_LABEL_LENGTH);
    label.resize(LABEL_UNITS);
    for (const char16_t unit : label)
        writer.littleEndian(unit, sizeof unit);
    writer.littleEndian(item.icon, NUMBER_BYTES);
}

}  // namespace

std::optional<AdminMenu> loadAdminMenu() {
    const std::string bytes = readWholeFile(FOLDER, NAME, false).value_or("");
    OctetReader reader(octetsOf(bytes));
    AdminMenu menu;
    for (AdminMenuItem& item : menu)
        item = readItem(reader);
    return reader.failed() ? std::nullopt : std::optional(menu);
}

bool updateAMAdminData(const AdminMenu& menu) {
    OctetWriter writer;
    for (const AdminMenuItem& item : menu)
        writeItem(writer, item);
    return atomicWrite(phonePath(FOLDER + NAME), textOf(writer.view()));
}

void removeAdminMenu() {
    unlink(phonePath(FOLDER + NAME).c_str());
}
