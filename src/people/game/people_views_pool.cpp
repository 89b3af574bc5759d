/*
 * Builds the templates of people and keeps one pool of views for each type that has a setup.
 * Initialize walks the type names, asks TemplateOf for a template and fills `_pools`; Spawn and
 * Despawn then only look pools up in that map. The type written onto a view by Spawn is what leads
 * it back to its pool, so both depend on Initialize having run.
 */
#include "people/game/people_views_pool.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/behaviour/behaviour.h"
#include "engine/objects/templates.h"
#include "engine/records/fields.h"
#include "engine/space/path_seeker.h"
#include "people/game/people_fsm.h"
#include "shell/game/game_root.h"

namespace ambervine::people {

RECORD_FIELDS(PoolSetup, peopleType, initialAmount)
RECORD_FIELDS(PeopleSettings, poolsSetup)

namespace {
constexpr float kHeadHeight = 1.7f;  // metres
}

AmbervinePeopleView& AddPersonView(SceneObject& root) {
  root.Add<PathSeeker>();
  SceneObject& pivot = root.AddChild("AlertsPivot");
  pivot.SetLocalPosition({0, kHeadHeight, 0});
  auto& view = root.Add<AmbervinePeopleView>();
  view.alertsPivot = pivot;
  return view;
}

// A template registered beforehand under "People/<type>" wins. Otherwise one is registered on
// first need, so a later call for the same type finds it. When the graph file is missing, `graph`
// stays null and the template is still made.
const Template& AmbervinePeopleViewsPoolService::TemplateOf(const std::string& type) const {
  std::string path = "People/" + type;
  if (const Template* own = _templates->Find(path)) return *own;
  std::shared_ptr<const BehaviourGraph> graph;
  std::string file = "graphs/people/" + type;
  if (_assets->Load<TextAsset>(file)) graph = LoadBehaviourGraph(*_assets, file);
  _templates->Register(path, [graph](SceneObject& root) {
    root.Add<Behaviour>().SetGraph(graph);
    root.Add<PeopleFsmNode>();
    AddPersonView(root);
  });
  return *_templates->Find(path);
}

void AmbervinePeopleViewsPoolService::Initialize() {
  for (const auto& [name, type] : EnumNamesOf(static_cast<const eAmbervinePeopleType*>(nullptr))) {
    // Skipping types that have a pool already keeps a second call from replacing pools whose views
    // are in use.
    if (type == eAmbervinePeopleType::UNKNOWN || _pools.contains(type)) continue;
    const auto& setups = _settings->poolsSetup;
    auto setup = std::ranges::find(setups, type, &PoolSetup::peopleType);
    if (setup == setups.end()) {
      Log::Error("No setup provided for pool of people type " + std::string(name));
      continue;
    }
    SceneObject& container = _game->Root().AddChild(std::string(name) + "_Pool");
    _pools[type] = std::make_unique<core::InternalPool<AmbervinePeopleView>>(
        TemplateOf(std::string(name)), container, setup->initialAmount);
  }
}

void AmbervinePeopleViewsPoolService::Dispose() {
  for (auto& [type, pool] : _pools) pool->Dispose();
  _pools.clear();
}

Ref<IPeopleView> AmbervinePeopleViewsPoolService::Spawn(const std::string& peopleType) {
  eAmbervinePeopleType type = ParsePeopleType(peopleType);
  auto pool = _pools.find(type);
  // Text that names no type parses to UNKNOWN, which Initialize gives no pool, so it ends here as
  // well.
  if (pool == _pools.end()) return nullptr;
  Ref<AmbervinePeopleView> view = pool->second->Spawn();
  // Despawn picks the pool by this value.
  view->PeopleType = type;
  return view;
}

void AmbervinePeopleViewsPoolService::Despawn(const Ref<IPeopleView>& view) {
  // A null view, or one of another class, casts to null and is then ignored.
  Ref<AmbervinePeopleView> own = dynamic_cast<AmbervinePeopleView*>(view.Get());
  auto pool = own ? _pools.find(own->PeopleType) : _pools.end();
  if (pool != _pools.end()) pool->second->Despawn(own);
}

}  // namespace ambervine::people
