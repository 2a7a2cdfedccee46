#pragma once
#include <cstddef>
#include <cstdint>

/// Scrambles the bodies of frames. The key rolls on with every byte, and by one step from frame to frame; the
/// client and its servers count alike.
namespace EncDec {

/// The key as it is; moves it on by one step.
uint32_t CrtRand(uint32_t& uSeed);

/// Both return the key behind the last byte, with which the next stretch of the same frame begins. `to` may
/// be `from`.
uint32_t Encrypt(uint8_t* to, const uint8_t* from, size_t length, uint32_t key);
uint32_t Decrypt(uint8_t* to, const uint8_t* from, size_t length, uint32_t key);

}  // namespace EncDec
