/*
 * Covers a square with two layers of hexes taken by chance, where pixels that run over an edge
 * come in again at the opposite one.
 */
#include "content/pack/Pave.h"

#include <random>

namespace Packing {

Image Pave(const std::vector<Image>& hexes) {
    constexpr int COLUMN = 54, ROW = 72;
    Image paved(PavedSide, PavedSide);
    // It has no seed of its own, so the same hexes give the same picture on each run.
    std::minstd_rand chance;
    for (int shift : {COLUMN / 2, 0}) {  // the first layer fills what ragged edges leave open in the second
        for (int left = 0; left < PavedSide; left += COLUMN) {
            // Odd columns start 36 pixels lower, half a hex.
            for (int top = left / COLUMN % 2 * ROW / 2; top < PavedSide; top += ROW) {
                const Image& hex = hexes[chance() % hexes.size()];
                for (int y = 0; y < hex.Height(); ++y)
                    for (int x = 0; x < hex.Width(); ++x)
                        if (std::uint32_t pixel = hex.Row(y)[x]; pixel >> 24 == 0xff)
                            paved.Row((top + y + shift) % PavedSide)[(left + x + shift) % PavedSide] = pixel;
            }
        }
    }
    return paved;
}

}  // namespace Packing
