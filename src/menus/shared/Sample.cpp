/*
 * Keeps a table of named functions that static Sample objects fill at start-up and Show looks up.
 * Being a multimap, it retains duplicates, so Show can report them.
 */
#include "menus/shared/Sample.h"

static std::multimap<std::string, std::function<void()>>& AllSamples() {
    // Created on first use, because static constructors of different files run in no fixed order.
    static std::multimap<std::string, std::function<void()>> s_samples;
    return s_samples;
}

Sample::Sample(std::string name, std::function<void()> show) {
    AllSamples().emplace(std::move(name), std::move(show));
}

void Sample::Show(const std::string& name) {
    size_t count = AllSamples().count(name);
    if (count != 1)
        throw std::runtime_error((count ? "there is more than one SAMPLE(" : "there is no SAMPLE(") + name +
                                 ")");
    AllSamples().find(name)->second();
}
