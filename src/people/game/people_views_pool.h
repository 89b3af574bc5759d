#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/pools/internal_pool.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "people/game/ambervine_people_view.h"

namespace ambervine {
class Assets;
class Templates;
}  // namespace ambervine
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::people {

/// One kind of person's views.
struct PoolSetup {
  eAmbervinePeopleType peopleType = eAmbervinePeopleType::UNKNOWN;
  int initialAmount = 0;
};
RECORD(PoolSetup);

struct PeopleSettings {
  std::vector<PoolSetup> poolsSetup;
};
RECORD(PeopleSettings);

/// A pool for each type of people. What a type does is in `content/graphs/people/<TYPE>.json`. A
/// domain that wants more registers a template "People/<TYPE>" of its own; see `AddPersonView`.
class AmbervinePeopleViewsPoolService final : public IPeopleViewsPoolService {
 public:
  void Initialize() override;
  void Dispose() override;
  Ref<IPeopleView> Spawn(const std::string& peopleType) override;
  void Despawn(const Ref<IPeopleView>& view) override;

 private:
  const Template& TemplateOf(const std::string& type) const;

  std::map<eAmbervinePeopleType, std::unique_ptr<core::InternalPool<AmbervinePeopleView>>> _pools;
  Inject<PeopleSettings> _settings;
  Inject<Templates> _templates;
  Inject<Assets> _assets;
  Inject<shell::IGameRoot> _game;
};

/// What every person's template has, beside its behaviour: add that before, a `Behaviour` and then
/// a `PeopleFsmNode`.
AmbervinePeopleView& AddPersonView(SceneObject& root);

}  // namespace ambervine::people
