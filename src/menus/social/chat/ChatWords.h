#pragma once
#include <string>

struct UserChatData;

/// What is shown of a line, as marked text. Of a blocked player it gives neither name nor words away.
struct ChatWords {
    explicit ChatWords(const UserChatData& line);

    std::string name, message;
};
