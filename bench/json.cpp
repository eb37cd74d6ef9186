// Decoding a large table: a 50 MB one of character rows, mostly numbers in per-level lists. The first line is ours;
// the others only build a document of their own, without typed rows.

#include "engine/base/json.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <nlohmann/json.hpp>
#include <random>

#include "game/tables/character_records.h"

namespace {

using zorvane::JCharacterData;

// Returns a strictly rising list. The start is 50 to 249 and each level adds 1 to 60, the first
// one too: a start of 50 and steps of 1 and 60 give 51, 111.
std::vector<int> growth(std::mt19937& random, size_t levels) {
    std::vector<int> values(levels);
    int value = 50 + random() % 200;
    for (int& level : values) level = value += 1 + random() % 60;
    return values;
}

// The text is built at the first call and shared by the benchmarks after that, so they all read
// the same bytes.
const std::string& table() {
    static const std::string text = [] {
        // The fixed seed gives the same table in each run, which keeps results comparable.
        std::mt19937 random(7);
        std::string text = "{\"array\":[";
        // The size is checked before a row is added, so the text passes 50,000,000 bytes by less
        // than one row and its ending.
        for (int id = 100001; text.size() < 50'000'000; ++id) {
            JCharacterData row;
            row.Id = id;
            row.TeamId = 1 + random() % 40;
            row.MaxLv = 60;
            row.TranscendMaxLv = {65, 70, 75, 80, 85};
            row.NameId = "Character_Name_" + std::to_string(id);
            // Resource names repeat after 700 ids: 100001 gives Character_601, and so does 100701.
            row.CharObjectResource = "Character_" + std::to_string(id % 700);
            row.DescriptionId = "Character_Description_" + std::to_string(id);
            for (auto* list : {&row.Health, &row.Attack, &row.Defence, &row.Accuracy, &row.Dexterity})
                *list = growth(random, 120);
            row.CriticalProb = static_cast<float>(random() % 1000) / 1000;
            row.CriticalDamage = 1.5f;
            text += engine::toJson(row) + ',';
        }
        // Each row left a comma behind it, and the last one becomes the closing bracket.
        text.back() = ']';
        return text + '}';
    }();
    return text;
}

// Throughput is counted in bytes of the JSON text, for writing as well as for reading, so the
// figures can be compared.
void count(benchmark::State& state) { state.SetBytesProcessed(state.iterations() * table().size()); }

// What was read is kept in real life, so its end is not measured.
template <class Result>
void letGo(benchmark::State& state, std::optional<Result>& result) {
    // Reset runs the destructor while the clock stands still, and leaves the optional empty.
    state.PauseTiming();
    result.reset();
    state.ResumeTiming();
}

void typedRows(benchmark::State& state) {
    // Builds the text ahead of the loop, or its making would count in the first iteration.
    table();
    for (auto _ : state) {
        auto rows = engine::rowsFromJson<JCharacterData>(table());
        // The last row is checked for its 120 levels, so a table cut short doesn't pass as read.
        if (!rows || rows->back().Dexterity.size() != 120) state.SkipWithError("not read");
        letGo(state, rows);
    }
    count(state);
}
BENCHMARK(typedRows)->Unit(benchmark::kMillisecond);

void simdjsonDocument(benchmark::State& state) {
    for (auto _ : state) {
        // A new parser each time has to allocate its buffers again. The optional is there so that
        // letGo can destroy it off the clock.
        std::optional<simdjson::dom::parser> parser(std::in_place);
        if (parser->parse(table()).error()) state.SkipWithError("not read");
        letGo(state, parser);
    }
    count(state);
}
BENCHMARK(simdjsonDocument)->Unit(benchmark::kMillisecond);

// The same once more into the memory of an earlier parse, from a text that is already padded.
void simdjsonDocumentAgain(benchmark::State& state) {
    const simdjson::padded_string text(table());
    simdjson::dom::parser parser;
    // This parse grows the parser's buffers to the size of the text, so the loop reuses them.
    if (parser.parse(text).error()) state.SkipWithError("not read");
    for (auto _ : state)
        if (parser.parse(text).error()) state.SkipWithError("not read");
    count(state);
}
BENCHMARK(simdjsonDocumentAgain)->Unit(benchmark::kMillisecond);

void nlohmannDocument(benchmark::State& state) {
    for (auto _ : state) {
        // Parsing throws on malformed text, so the check below is just for an empty array.
        std::optional<nlohmann::json> document = nlohmann::json::parse(table());
        if ((*document)["array"].empty()) state.SkipWithError("not read");
        letGo(state, document);
    }
    count(state);
}
BENCHMARK(nlohmannDocument)->Unit(benchmark::kMillisecond);

void writtenRows(benchmark::State& state) {
    const auto rows = *engine::rowsFromJson<JCharacterData>(table());
    // The text is a temporary, so its release is measured along with the writing.
    for (auto _ : state) benchmark::DoNotOptimize(engine::toJson(rows));
    count(state);
}
BENCHMARK(writtenRows)->Unit(benchmark::kMillisecond);

}  // namespace
