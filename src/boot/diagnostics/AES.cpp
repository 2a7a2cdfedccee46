/*
 * Enciphers text with Rijndael in chained blocks and writes it as Base64, and reads it back.
 * Setting has to accept key and iv first; until then both directions return a message in place of
 * a result. The iv's length is also the size of a block, so 16 bytes give AES and 32 the wider
 * Rijndael block. Encrypt puts a UTF-8 mark before the text and padding after it, and Decrypt
 * checks the padding and removes both.
 */
#include "boot/diagnostics/AES.h"

#include <array>
#include <bit>

#include "engine/base/Utf.h"
#include "framework/Logging.h"

namespace {

constexpr std::string_view UTF8_MARK = "\uFEFF";
constexpr char NO_KEY[] = "Key and Iv must be 16 or 32 character ";

/// In the field of 256 elements.
uint8_t Times(uint8_t a, uint8_t b) {
    // Multiplies bit by bit: for each set bit of b the doubled a is added by XOR. A double that
    // leaves the byte is reduced by 0x1b, so 0x80 times 2 is 0x1b.
    uint8_t product = 0;
    for (; b != 0; b >>= 1, a = static_cast<uint8_t>(a << 1 ^ (a & 0x80 ? 0x1b : 0)))
        if (b & 1) product ^= a;
    return product;
}

struct SubstitutionBoxes {
    SubstitutionBoxes() {
        for (int byte = 0; byte < 256; ++byte) {
            uint8_t inverse = 0;
            // Tries every candidate until the product is 1. Zero has no inverse and keeps 0.
            while (byte != 0 && Times(static_cast<uint8_t>(byte), ++inverse) != 1) {
            }
            uint8_t value = 0x63;
            // Joins the inverse with itself turned by 1 to 4 bits. Byte 1 has the inverse 1, so
            // the value is 0x63 ^ 0x1f = 0x7c.
            for (int turn = 0; turn < 5; ++turn) value ^= std::rotl(inverse, turn);
            forth[static_cast<size_t>(byte)] = value;
            back[value] = static_cast<uint8_t>(byte);
        }
    }
    std::array<uint8_t, 256> forth, back;
};

/// The cipher of one block, which lies column by column, four bytes in each.
class Rijndael {
public:
    using Block = std::vector<uint8_t>;

    // The longer of key and block sets the rounds: 16 bytes give 10, 32 give 14. There is one key
    // more than rounds, so 16 and 16 need 11 * 16 = 176 bytes.
    Rijndael(std::string_view key, size_t blockSize)
        : m_size(blockSize),
          m_rounds(std::max(key.size(), blockSize) / 4 + 6),
          m_keys(key.begin(), key.end()) {
        // Grows the key by four bytes a turn, each made from the last four and from those one key
        // length back.
        for (uint8_t constant = 1; m_keys.size() < (m_rounds + 1) * m_size;) {
            Block word(m_keys.end() - 4, m_keys.end());
            size_t place = m_keys.size() % key.size();
            // Place 16 occurs only with a key of 32 bytes, which needs this extra substitution in
            // its middle.
            if (place == 0 || place == 16)
                for (uint8_t& byte : word) byte = m_boxes.forth[byte];
            if (place == 0) {
                std::ranges::rotate(word, word.begin() + 1);
                // The constant doubles in the field each time: 1, 2, 4, up to 0x80, then 0x1b.
                word[0] ^= std::exchange(constant, Times(constant, 2));
            }
            // The size grows with each byte pushed, so the index moves on by itself.
            for (uint8_t byte : word) m_keys.push_back(byte ^ m_keys[m_keys.size() - key.size()]);
        }
    }

    void Encipher(Block& block) const {
        AddKey(block, 0);
        for (size_t round = 1; round <= m_rounds; ++round) {
            Block before = block;
            for (size_t i = 0; i < m_size; ++i) block[i] = m_boxes.forth[before[Shifted(i)]];
            // The last round does not mix, and Decipher skips the same one.
            if (round < m_rounds) MixColumns(block, {2, 3, 1, 1});
            AddKey(block, round);
        }
    }

    void Decipher(Block& block) const {
        // The steps of Encipher backwards, with the same keys from last to first. These factors
        // undo the mixing by 2, 3, 1, 1.
        for (size_t round = m_rounds; round >= 1; --round) {
            AddKey(block, round);
            if (round < m_rounds) MixColumns(block, {14, 11, 13, 9});
            Block before = block;
            // Writes to the place that Encipher read from, which undoes shift and substitution in
            // one step.
            for (size_t i = 0; i < m_size; ++i) block[Shifted(i)] = m_boxes.back[before[i]];
        }
        AddKey(block, 0);
    }

private:
    /// From where a byte comes when the rows are shifted.
    size_t Shifted(size_t place) const {
        // Row r comes from r columns further on: in 16 bytes place 1 takes byte 5, and 13 takes
        // byte 1. In 32 bytes rows 2 and 3 go one column further, so place 2 takes byte 14.
        size_t row = place % 4, columns = m_size == 32 && row >= 2 ? row + 1 : row;
        return (place + 4 * columns) % m_size;
    }

    void AddKey(Block& block, size_t round) const {
        // XOR is its own inverse, so both directions share this.
        for (size_t i = 0; i < m_size; ++i) block[i] ^= m_keys[round * m_size + i];
    }

    void MixColumns(Block& block, std::array<uint8_t, 4> factors) const {
        // Leaves the block full of zeros, into which the products are added.
        Block before = std::exchange(block, Block(m_size));
        for (size_t i = 0; i < m_size; ++i)
            for (size_t k = 0; k < 4; ++k) block[i] ^= Times(before[i / 4 * 4 + (i + k) % 4], factors[k]);
    }

    const SubstitutionBoxes m_boxes;
    size_t m_size, m_rounds;
    Block m_keys;
};

/// A question mark for each UTF-16 unit that ASCII lacks.
std::string AsAscii(std::string_view text) {
    std::string ascii;
    // A character outside the basic plane takes two units and gives two marks, so the length
    // checked in Setting is that in UTF-16.
    for (char16_t unit : ToUtf16(text)) ascii += unit < 0x80 ? static_cast<char>(unit) : '?';
    return ascii;
}

}  // namespace

void AES::Setting(std::string_view key, std::string_view iv) {
    std::string keyBytes = AsAscii(key), ivBytes = AsAscii(iv);
    auto fits = [](const std::string& bytes) { return bytes.size() == 16 || bytes.size() == 32; };
    // Refused values leave the old key and iv in place, but this flag blocks their use until a
    // later call fits.
    isKeyCheck = fits(keyBytes) && fits(ivBytes);
    if (!isKeyCheck)
        return UtilFunction::LogWarning(
            Format("*** Error AES Size key.Length={0}, iv.Length={1}", keyBytes.size(), ivBytes.size()));
    AES_Key = keyBytes;
    AES_IV = ivBytes;
}

std::string AES::Encrypt(std::string_view text) const {
    if (!isKeyCheck) {
        UtilFunction::LogWarning("*** Error Encrypt");
        return NO_KEY;
    }
    size_t size = AES_IV.size();
    std::string plain = std::string(UTF8_MARK).append(text), enciphered;
    // Always 1 to `size` bytes, each holding their number. With blocks of 16, a text of 5 bytes
    // and the mark make 8, so 8 are added; a text of 13 fills the block and gets 16 more.
    size_t padding = size - plain.size() % size;
    plain.append(padding, static_cast<char>(padding));
    Rijndael cipher(AES_Key, size);
    // Starts as the iv and afterwards holds the last enciphered block, which is mixed into the
    // next plain one.
    Rijndael::Block block(AES_IV.begin(), AES_IV.end());
    for (size_t at = 0; at < plain.size(); at += size) {
        for (size_t i = 0; i < size; ++i) block[i] ^= static_cast<uint8_t>(plain[at + i]);
        cipher.Encipher(block);
        enciphered.append(block.begin(), block.end());
    }
    return ToBase64(enciphered);
}

std::string AES::Decrypt(std::string_view text) const {
    if (!isKeyCheck) {
        UtilFunction::LogWarning("*** Error Decrypt");
        return NO_KEY;
    }
    size_t size = AES_IV.size();
    // With the iv in front, the block before each one lies `size` bytes back, for the first one
    // too. Bad Base64 counts as empty and fails the next check.
    std::string chain = AES_IV + FromBase64(text).value_or(""), plain;
    // At least one whole block has to follow the iv, so `plain` is not empty when its last byte is
    // read below.
    if (chain.size() == size || chain.size() % size != 0) throw std::invalid_argument("it is no cipher text");
    Rijndael cipher(AES_Key, size);
    for (size_t at = size; at < chain.size(); at += size) {
        Rijndael::Block block(&chain[at], &chain[at] + size);
        cipher.Decipher(block);
        for (size_t i = 0; i < size; ++i) plain += static_cast<char>(block[i] ^ chain[at - size + i]);
    }
    // Unsigned, or a byte from 0x80 on would become a huge number by its sign.
    size_t padding = static_cast<uint8_t>(plain.back());
    if (padding < 1 || padding > size || !plain.ends_with(std::string(padding, plain.back())))
        throw std::invalid_argument("the padding is wrong");
    // Cut before the marks are looked for, so that an empty text leaves just its mark. All marks
    // at the front go, even if the text began with one itself.
    plain.resize(plain.size() - padding);
    while (plain.starts_with(UTF8_MARK)) plain.erase(0, UTF8_MARK.size());
    return plain;
}

std::string AES::ReadByte(std::string_view bytes) {
    std::string dump;
    // Two hex digits and a space for each byte, also after the last: bytes 10 and 255 give "0A FF
    // ".
    for (unsigned char byte : bytes) dump += Format("{0:X2} ", int{byte});
    return dump;
}
