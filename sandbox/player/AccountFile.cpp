/*
 * Reads and writes an account as one JSON object whose members are the parts. A part passes
 * through as text, so its fields are of no concern here. A file that cannot be parsed, or holds
 * anything but objects, is renamed and counts as none.
 */
#include "sandbox/player/AccountFile.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/device/NewFile.h"

namespace AccountFile {

std::optional<Parts> Read(const std::string& file) {
    if (!std::filesystem::exists(file)) return {};
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("the account " + file + " cannot be read: " + std::strerror(errno));
    // The last argument turns exceptions off: broken text gives a discarded value, which is no
    // object and so fails the next check. An empty object passes it, and is an account without
    // parts.
    auto json = nlohmann::json::parse(stream, nullptr, false);
    if (!json.is_object() || !std::ranges::all_of(json, [](auto& part) { return part.is_object(); })) {
        Log::Warning("The account in " + file + " is damaged. It is kept as " + SetAside(file, "damaged") +
                     ", and another is begun.");
        return {};
    }
    Parts parts;
    for (auto& [name, part] : json.items()) parts[name] = part.dump();
    return parts;
}

void Write(const std::string& file, const Parts& parts) {
    NewFile next(file);
    next.Write("{\n");
    // The separator is empty before the first part only, so no comma trails, which JSON forbids.
    for (const char* before = ""; auto& [name, json] : parts) {
        next.Write(before + nlohmann::json(name).dump() + ": ");
        next.Write(json);  // a year makes some of them large: they are not put together first
        before = ",\n";
    }
    if (!next.Write("\n}\n") || !next.Finish())
        throw std::runtime_error("the account cannot be written to " + file + ": " + next.Error());
}

std::string SetAside(const std::string& file, const std::string& reason) {
    // The rename would replace a file of that name, so numbers are tried until one is free.
    for (int number = 1;; ++number) {
        std::string aside = file + "." + reason + "-" + std::to_string(number);
        if (std::filesystem::exists(aside)) continue;
        std::filesystem::rename(file, aside);
        return aside;
    }
}

}  // namespace AccountFile
