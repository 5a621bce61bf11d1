/*
 * Keeps the copy of the tuning patch in flash in step with the setting TUNING_FILE.
 * FetchPatchFile() derives the copy's name from the setting, loads the copy it has, and downloads
 * only if that is missing or has another name. A download must prove to be XML, directly or after
 * decryption, before it is saved. NVTUNING_FILE is updated last, so after a failed download it
 * still names the previous copy.
 */
#include "manager/audio/tuning/patchFile.h"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <cstdio>

#include "core/log/eventLog.h"
#include "core/process/fileStore.h"
#include "manager/audio/tuning/tuningDocument.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/octets/octetReader.h"

namespace {

const std::string FOLDER = "/VelorDir/customerdata/";

// The phone's own files in that folder. A patch with such a name is rejected, because its copy would overwrite the
// file.
constexpr std::string_view RESERVED_NAMES[] = {"",
                                               ".",
                                               "..",
                                               "config.ini",
                                               "config_bkup.ini",
                                               "LMM.config",
                                               "FBACP.TXT",
                                               "EUACP_NEW.TXT",
                                               "FBUSR.TXT",
                                               "FBBR.TXT",
                                               "EUUSR.TXT",
                                               "EUBR.TXT",
                                               "FBTYPE.TXT",
                                               "TLV_AB0.TXT",
                                               "TLV_AB1.TXT",
                                               "FAVORITES.TXT",
                                               "HISTORY.TXT",
                                               "AMADMIN.TXT",
                                               "VPNLOG",
                                               "absentUsers",
                                               "certs",
                                               "lang",
                                               "CCtemp",
                                               "CCwave",
                                               "rtcpPipe",
                                               "vigilo_config.xml"};

// Takes what follows the last slash: "tuning/patch.xml" gives "patch.xml". Without a slash,
// rfind() returns npos, and npos + 1 wraps to 0, which keeps the whole string. An empty setting or
// one that ends in a slash gives "", which is a reserved name.
std::optional<std::string> nameOfCopy(const std::string& nameOrUrl) {
    const std::string name = nameOrUrl.substr(nameOrUrl.rfind('/') + 1);
    if (std::ranges::count(RESERVED_NAMES, name) > 0)
        return std::nullopt;
    return name;
}

constexpr size_t AES_OCTETS = 16;
using AesBlock = std::array<uint8_t, AES_OCTETS>;

std::optional<AesBlock> blockOfHex(const std::string& digits) {
    AesBlock block;
    size_t length = 0;
    // Needs exactly 32 hexadecimal digits without separators. Longer or malformed input fails in
    // OpenSSL, and shorter input fails the length check.
    if (OPENSSL_hexstr2buf_ex(block.data(), block.size(), &length, digits.c_str(), '\0') != 1 || length != block.size())
        return std::nullopt;
    return block;
}

// Returns an empty string if the file cannot be decrypted. The padding remains, since the XML parser ignores it.
std::string decrypt(const std::string& file) {
    const auto key = blockOfHex(setting<eDATA_TUNING_FILE_KEY>()), vector = blockOfHex(setting<eDATA_TUNING_FILE_IV>());
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    std::vector<uint8_t> plain(file.size());
    int length = 0;
    // The order matters: key and vector are tested before they are dereferenced, and the padding
    // is switched off after the initialisation, which resets the context. CBC needs whole blocks,
    // so 48 octets pass and 50 do not. With padding on, the update would hold back the last block.
    const bool done = key && vector && file.size() % AES_OCTETS == 0 &&
                      EVP_DecryptInit(cipher.get(), EVP_aes_128_cbc(), key->data(), vector->data()) == 1 &&
                      EVP_CIPHER_CTX_set_padding(cipher.get(), 0) == 1 &&
                      EVP_DecryptUpdate(cipher.get(), plain.data(), &length, octetsOf(file).data(),
                                        static_cast<int>(file.size())) == 1;
    return done ? std::string(textOf(plain)) : "";
}

bool IsValidXMLData(const std::string& file) {
    // Plain text has the marker before any null octet. Without the marker, find() returns npos,
    // which is less than nothing, so the result is false.
    return file.find("xml version=") < file.find('\0');
}

std::optional<std::string> downloadTo(const std::string& copy, const std::string& name,
                                      const TuningDownload& download) {
    std::string text;
    // Leaves the readable form in `text` for the code after the download, and returns whether it
    // parses as XML.
    const auto read = [&](const std::string& file) {
        text = IsValidXMLData(file) ? file : decrypt(file);
        const bool isReadable = isXml(text);
        if (!isReadable)
            logWarning("Invalid Audio XML file %s", copy.c_str());
        return isReadable;
    };
    if (!download(name, read))
        return std::nullopt;
    // Saves the decrypted text, so that loading the copy later needs no key.
    if (TFFS::Save(copy, text) != 0) {
        printLine("Download Patch file: Saving is not success!!!");
        return std::nullopt;
    }
    return text;
}

}  // namespace

void removePatchFile() {
    // Nothing is deleted if the setting is empty or names one of the phone's own files.
    if (const auto copy = nameOfCopy(setting<eDATA_NVTUNING_FILE>()))
        std::remove(phonePath(FOLDER + *copy).c_str());
}

std::optional<std::string> FetchPatchFile(const TuningDownload& download) {
    const std::string nameOrUrl = setting<eDATA_TUNING_FILE>();
    const auto copy = nameOfCopy(nameOrUrl), previousCopy = nameOfCopy(setting<eDATA_NVTUNING_FILE>());
    // An empty setting passes, since it means that the old copy has to go. A refused name returns
    // before anything is changed.
    if (!copy && !nameOrUrl.empty()) {
        logWarning("TUNING_FILE is refused: it names no file, or one of the phone's own");
        return std::nullopt;
    }
    make_directory(FOLDER);
    std::optional<std::string> text;
    if (std::string kept; previousCopy && TFFS::Load(*previousCopy, kept) == 0)
        text = kept;
    // Only file names are compared: a change from "a/tune.xml" to "b/tune.xml" downloads nothing
    // while the copy can be loaded.
    if (copy && (copy != previousCopy || !text)) {
        const auto downloaded = downloadTo(*copy, nameOrUrl, download);
        // Leaves the old copy and NVTUNING_FILE as they are, so the next call tries the download
        // again.
        if (!downloaded)
            return text;
        text = downloaded;
    }
    // Runs after the new copy has been saved. If both names are equal, the save has already
    // replaced the old copy, and removing it would delete the new one.
    if (previousCopy && previousCopy != copy)
        TFFS::Remove(*previousCopy);
    setSetting<eDATA_NVTUNING_FILE>(nameOrUrl);
    // `text` may still hold the copy that was just removed, so it must not be returned.
    if (!copy)
        return std::nullopt;
    printLine("LOAD IS SUCCESSFULL for Patch File");
    return text;
}
