#include "sandbox/server/Answer.h"

#include <unordered_map>

static std::unordered_map<int, Answer::Function>& All() {
    static std::unordered_map<int, Answer::Function> answers;
    return answers;
}

Answer::Answer(PacketProtocol::ECLIENTINTER id, Function answer) {
    All()[static_cast<int>(id)] = std::move(answer);
}

const Answer::Function* Answer::Find(int id) {
    auto found = All().find(id);
    return found == All().end() ? nullptr : &found->second;
}
