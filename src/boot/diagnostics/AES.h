#pragma once
#include <string>
#include <string_view>

/// Enciphers texts to Base64, by Rijndael in CBC mode with PKCS#7 padding. Key and vector have 16 or 32
/// characters each; the vector's length is that of a block, so with 32 this is not the standard AES.
class AES {
public:
    AES(std::string_view key, std::string_view iv) { Setting(key, iv); }
    void Setting(std::string_view key, std::string_view iv);

    // Without `isKeyCheck` both answer with a sentence that says so.
    std::string Encrypt(std::string_view text) const;
    std::string Decrypt(std::string_view text) const;  // throws on what was not enciphered with this key

    static std::string ReadByte(std::string_view bytes);  // "EF BB BF "

    bool isKeyCheck = false;

private:
    std::string AES_Key, AES_IV;
};
