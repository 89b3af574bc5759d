/*
 * Measures how long it takes to write, read and refill a large tree of records as JSON. BigTown
 * fills a Town with Shops held through pointers to House, so the conversion deals with owned,
 * derived and nested records at once. The benchmarks share that data and CountBytes, which turns
 * the length of the text into a throughput.
 */
#include <benchmark/benchmark.h>

#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/records/record.h"

namespace ambervine::town {

struct Job {
  float duration = 0.1f;
  float timeElapsed = 0;
  int speedLevel = 1;
};
RECORD(Job);
RECORD_FIELDS(Job, duration, timeElapsed, speedLevel)

struct House {
  // A Town owns its Shops through pointers to House, so deleting them needs a virtual destructor.
  virtual ~House() = default;
  std::string id;
  std::string templateId = "HOUSE_WITH_GARDEN";
  int level = 3;
  bool isReady = false;
  std::unique_ptr<Job> job;
};
RECORD(House);
RECORD_FIELDS(House, id, templateId, level, isReady, job)

struct Shop : House {
  Table<std::string, int> goods;
  std::vector<std::string> staff;
};
RECORD(Shop);
DERIVED_RECORD_FIELDS(Shop, House, goods, staff)

struct Town {
  Table<std::string, std::unique_ptr<House>> houses;
  Table<std::string, double> statistics;
};
RECORD(Town);
RECORD_FIELDS(Town, houses, statistics)

/// A saved game of about 5 MB.
Town BigTown() {
  Town town;
  for (int i = 0; i < 15000; ++i) {
    auto shop = std::make_unique<Shop>();
    shop->id = "SHOP_" + std::to_string(i);
    // House 21 gets a duration of 3, an elapsed time of 7 and speed level 1.
    shop->job = std::make_unique<Job>(Job{i / 7.0f, i / 3.0f, i % 5});
    for (int k = 0; k < 6; ++k) shop->goods["GOOD_" + std::to_string(k)] = i * k;
    shop->staff = {"Ana", "Bo", "Chen"};
    town.statistics["visits_" + shop->id] = i / 11.0;
    // Copied out first, so the key does not depend on shop, which is null after the move.
    std::string id = shop->id;
    town.houses[id] = std::move(shop);
  }
  return town;
}

void CountBytes(benchmark::State& state, std::size_t size) {
  state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * size));
}

void WriteBigRecord(benchmark::State& state) {
  Town town = BigTown();
  std::size_t size = 0;
  for (auto _ : state) size = ToJson(town).size();
  CountBytes(state, size);
}
BENCHMARK(WriteBigRecord)->Unit(benchmark::kMillisecond);

void ReadBigRecord(benchmark::State& state) {
  std::string text = ToJson(BigTown());
  for (auto _ : state) benchmark::DoNotOptimize(FromJson<Town>(text));
  CountBytes(state, text.size());
}
BENCHMARK(ReadBigRecord)->Unit(benchmark::kMillisecond);

void FillBigRecord(benchmark::State& state) {
  Town town = BigTown();
  std::string text = ToJson(town);
  // Fills a town that already holds the same data, while ReadBigRecord makes a new one each time.
  for (auto _ : state) FillFromJson(text, town);
  CountBytes(state, text.size());
}
BENCHMARK(FillBigRecord)->Unit(benchmark::kMillisecond);

}  // namespace ambervine::town
