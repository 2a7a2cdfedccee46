/*
 * Each byte has its neighbouring bits swapped and is then combined with the low byte of the key;
 * decrypting undoes the two steps in reverse order.
 */
#include "net/wire/EncDec.h"

namespace {

constexpr uint32_t MULTIPLIER = 0x915F77F5;
constexpr uint32_t ADDEND = 0x5BD1E9A7;
constexpr uint32_t ODD_BITS = 0xAA;

constexpr uint32_t Next(uint32_t key) {
    return key * MULTIPLIER + ADDEND;
}
constexpr uint32_t SwapNeighbours(uint32_t byte) {
    // Swapping twice gives the byte back: 0x06 becomes 0x09, and 0x09 becomes 0x06.
    return (byte & ODD_BITS) >> 1 | (byte << 1 & ODD_BITS);
}

}  // namespace

uint32_t EncDec::CrtRand(uint32_t& uSeed) {
    uint32_t old = uSeed;
    uSeed = Next(uSeed);
    return old;
}

uint32_t EncDec::Encrypt(uint8_t* to, const uint8_t* from, size_t length, uint32_t key) {
    for (size_t i = 0; i < length; ++i, key = Next(key))
        to[i] = static_cast<uint8_t>(SwapNeighbours(from[i]) ^ key);
    return key;
}

uint32_t EncDec::Decrypt(uint8_t* to, const uint8_t* from, size_t length, uint32_t key) {
    for (size_t i = 0; i < length; ++i, key = Next(key))
        to[i] = static_cast<uint8_t>(SwapNeighbours((from[i] ^ key) & 0xFF));
    return key;
}
