#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Container;
}
namespace ambervine::kernel {
struct QuestDynamicModel;
struct QuestStaticModel;
}  // namespace ambervine::kernel

namespace ambervine::economy {

class IGoalChecker;
class QuestsEventsEmitter;
class QuestsPersistentService;

/// What is saved of a quest that the game itself measures.
struct QuestSaveData {
  std::string id;
  std::string templateId;
  std::vector<int> goalStartAmount;  // by goal: what it counts from
  bool captured = false;             // they were taken when the quest was shown: never again
  std::vector<int> counted;          // by goal: what it has come to since then
  std::string city;                  // that gave it
  std::string run;                   // of the event there
  bool isOwed = false;               // it is to be paid where that city's purse is
  std::string group;                 // in which the server still has to pay it
};
RECORD(QuestSaveData);

/// A quest that the server has given. The server judges some; the game measures the goals of the
/// others, and writes their progress into the server's record, where the screens read it. Replies
/// reset what they name of that record, so what was measured is kept here.
class QuestController {
 public:
  using State = std::shared_ptr<kernel::QuestDynamicModel>;
  using Definition = std::shared_ptr<const kernel::QuestStaticModel>;

  QuestController(State state, Definition definition);
  /// Measures it for the first time.
  void Initialize();

  const std::string& Id() const;
  kernel::QuestDynamicModel& GetDynamicModel() const { return *_state; }
  const kernel::QuestStaticModel& GetStaticModel() const { return *_definition; }
  bool IsResolvedAtServer() const;
  bool IsCompleted() const;
  bool IsClaimed() const;

  /// After a reply.
  void SyncWithServer(State state);
  void RefreshProgressAll();
  /// Lets the goals that count for this quest alone begin now, unless they have begun. Called when
  /// the quest is put on show.
  void SetGoalsStartAmount();

  void Save() const;
  void Load(const QuestSaveData& saveData);

 private:
  struct Goal {
    const IGoalChecker* checker = nullptr;  // none: it measures 0
    int start = 0;
    std::optional<float> amount;  // when it was last measured
    float progress = 0;
    std::string visualProgress;
  };
  int Measure(std::size_t index) const;
  /// From when it was put on show, not from the game's beginning.
  bool CountsForItself(std::size_t index) const;
  /// Answers whether the goal is complete.
  bool RefreshProgress(std::size_t index);
  void WriteState() const;

  Inject<Container> _container;
  Inject<QuestsPersistentService> _saved;
  Inject<QuestsEventsEmitter> _events;
  State _state;
  Definition _definition;
  std::vector<Goal> _goals;
  bool _isCaptured = false;
  bool _isCompleted = false;  // and whoever listens was told
};

}  // namespace ambervine::economy
