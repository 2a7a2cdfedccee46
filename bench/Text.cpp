/*
 * Times the making of text layouts and the drawing of finished ones, each over the same thousand
 * labels. HarfBuzz shaping those labels by itself gives the measure to hold them against. Layouts
 * are made anew in every round of the one benchmark, but before the loop in the other, so the two
 * costs stay apart.
 */
#include <benchmark/benchmark.h>
#include <hb.h>

#include "engine/draw/Texture.h"
#include "engine/draw/text/TextLayout.h"

// Laying out and drawing a thousand labels, beside what HarfBuzz alone takes to shape their letters.

namespace {

const std::vector<std::string>& Labels() {
    static const std::vector<std::string> labels = [] {
        std::vector<std::string> made;
        // The number makes each label a different text.
        for (int i = 0; i < 1000; ++i) made.push_back("Lv." + std::to_string(i) + " Maerin of the gate");
        return made;
    }();
    return labels;
}

void ShapeLettersAlone(benchmark::State& state) {
    hb_blob_t* file = hb_blob_create_from_file("/usr/share/fonts/truetype/lato/Lato-Regular.ttf");
    hb_face_t* face = hb_face_create(file, 0);
    hb_font_t* font = hb_font_create(face);
    hb_buffer_t* buffer = hb_buffer_create();
    for (auto _ : state) {
        for (const std::string& label : Labels()) {
            // This also forgets the direction, script and language, so they must be guessed again
            // for each label before `hb_shape`, which needs them.
            hb_buffer_clear_contents(buffer);
            // The 0 and -1 take the label from its first byte to its end.
            hb_buffer_add_utf8(buffer, label.data(), static_cast<int>(label.size()), 0, -1);
            hb_buffer_guess_segment_properties(buffer);
            hb_shape(font, buffer, nullptr, 0);
        }
    }
    hb_buffer_destroy(buffer);
    hb_font_destroy(font);
    hb_face_destroy(face);
    hb_blob_destroy(file);
}

void LayOutLabels(benchmark::State& state, bool bestFit) {
    TextStyle style;
    style.bestFit = bestFit;
    for (auto _ : state)
        for (const std::string& label : Labels())
            benchmark::DoNotOptimize(TextLayout(label, style, {250, 30}, 1).Size());
}

void DrawLabels(benchmark::State& state) {
    std::vector<TextLayout> layouts;
    for (const std::string& label : Labels())
        layouts.emplace_back(label, TextStyle(), glm::vec2(250, 30), 1.f);
    // The layouts are ready by now, so only `Draw` is timed.
    for (auto _ : state)
        for (const TextLayout& layout : layouts) benchmark::DoNotOptimize(layout.Draw({}).vertices.data());
}

BENCHMARK(ShapeLettersAlone)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LayOutLabels, OfOneSize, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(LayOutLabels, WithBestFit, true)->Unit(benchmark::kMillisecond);
BENCHMARK(DrawLabels)->Unit(benchmark::kMillisecond);

}  // namespace
