// Look-ups that screens make for every row of a list. None may allocate: see the counter beside each time.

#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "engine/device/device.h"
#include "game/tables/character_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

// The three-field benchmark relies on this number: 10 rarities times 20 grades times 100 levels
// make 20000 different keys, so no two rows share one.
constexpr int kRows = 20000;

// A table whose row i is written by `row`.
template <class Row>
void fill(TABLEDATA table, const Row& row) {
    std::string text = R"({"array":[)";
    for (int i = 0; i < kRows; ++i) text += (i ? "," : "") + row(i);
    tables().SetTableJsonData(table, text + "]}");
}

std::string member(const char* name, int value) { return "\"" + std::string(name) + "\":" + std::to_string(value); }

// The first look-up comes before the counter is read, so that parsing counts neither as time nor
// as allocations.
template <class LookUp>
void measure(benchmark::State& state, const LookUp& lookUp) {
    benchmark::DoNotOptimize(lookUp(0));  // parses the table
    const size_t before = s_allocations;
    int i = 0;
    // 7919 and 20000 share no factor, so the index meets each row once before it repeats, in
    // jumps: 7919, 15838, 3757.
    for (auto _ : state) benchmark::DoNotOptimize(lookUp(i = (i + 7919) % kRows));
    // A total over the whole run: one allocation in each look-up would show as the number of
    // iterations.
    state.counters["allocations"] = static_cast<double>(s_allocations - before);
}

void rowById(benchmark::State& state) {
    fill(TABLEDATA::JCharacter, [](int i) { return "{" + member("Id", i) + "}"; });
    measure(state, [](int i) { return tables().GetCharacterData(i); });
}
BENCHMARK(rowById);

void rowByThreeFields(benchmark::State& state) {
    // Row 4321 gets rarity 2, grade 3 and level 21; the look-up below must split its index the
    // same way.
    fill(TABLEDATA::JCharacterExp, [](int i) {
        return "{" + member("Id", i) + "," + member("Rarity", i / 2000) + "," + member("Grade", i / 100 % 20) + "," +
               member("CurrentLv", i % 100) + "}";
    });
    measure(state, [](int i) { return tables().GetCharacterExpData(i / 2000, i / 100 % 20, i % 100); });
}
BENCHMARK(rowByThreeFields);

void textByKey(benchmark::State& state) {
    engine::Device phone;
    std::vector<std::string> keys;
    // The keys are made ahead, or building each string would be counted as part of the look-up.
    for (int i = 0; i < kRows; ++i) keys.push_back("Some_Screen_Message_" + std::to_string(i));
    fill(TABLEDATA::JLocalize_UI,
         [&](int i) { return R"({"Id":")" + keys[i] + R"(","KOR":"a text of some length"})"; });
    measure(state, [&](int i) { return GetUIText(keys[i]).size(); });
}
BENCHMARK(textByKey);

}  // namespace
}  // namespace zorvane
