/*
 * A merge sort from the bottom up, over places instead of items: runs of 1, 2, 4 … are merged from
 * `order` into `merged`, then the two swap. Each merge takes each place once whatever `less`
 * answers, so none is lost or doubled.
 */
#include "engine/base/TolerantSort.h"

#include <algorithm>
#include <numeric>

std::vector<int> TolerantOrder(int count, const std::function<bool(int, int)>& less) {
    std::vector<int> order(count), merged(count);
    std::iota(order.begin(), order.end(), 0);
    for (int64_t run = 1; run < count; run *= 2) {
        for (int64_t start = 0; start < count; start += 2 * run) {
            int64_t middle = std::min<int64_t>(start + run, count),
                    end = std::min<int64_t>(start + 2 * run, count);
            int64_t left = start, right = middle;
            for (int64_t to = start; to < end; ++to) {
                // The right one goes first only if it is truly less, which keeps equal items in
                // order.
                bool takeRight = left == middle || (right < end && less(order[right], order[left]));
                merged[to] = order[takeRight ? right++ : left++];
            }
        }
        order.swap(merged);
    }
    return order;
}
