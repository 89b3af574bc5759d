#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/pools/internal_pool.h"
#include "engine/animation/animator.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "people/appearance/appearance_catalogue.h"

namespace ambervine {
class Assets;
class Random;
class Templates;
}  // namespace ambervine
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::people {

/// Puts people's looks together from the catalogue.
class IPeopleRandomizerService {
 public:
  using ViewData = std::shared_ptr<PeopleRandomizerViewData>;
  virtual ~IPeopleRandomizerService() = default;
  /// Null, with an error in the log, when no body fits.
  virtual ViewData Randomize(const RandomizeData& data) = 0;
  /// The same person in a skin. That itself when there is no such skin.
  virtual ViewData GetSkinViewData(const ViewData& baseViewData, const std::string& skinId) = 0;
};

class PeopleRandomizerService final : public IPeopleRandomizerService {
 public:
  ViewData Randomize(const RandomizeData& data) override;
  ViewData GetSkinViewData(const ViewData& baseViewData, const std::string& skinId) override;

 private:
  const PeopleRandomizerBody* PickBody(const RandomizeData& data);
  PeopleRandomizerRepository::Complements PickComplements(const PeopleRandomizerBody& body,
                                                          const RandomizeData& data);
  ViewData Build(const PeopleRandomizerBody& body,
                 const PeopleRandomizerRepository::Complements& complements) const;

  Inject<PeopleRandomizerRepository> _repository;
  Inject<PeopleRandomizerSkinsRepository> _skins;
  Inject<Random> _random;
  Factory<PeopleRandomizerViewData> _viewData;
};

/// The bodies that people show themselves with. Between `Initialize` and `Dispose` there are as
/// many as were ever seen at once.
class PeopleBodies final : public core::IGameService {
 public:
  void Initialize() override;
  void Dispose() override;
  /// None before `Initialize`.
  Ref<SceneObject> Spawn(const PersonLook& look);
  void Despawn(const Ref<SceneObject>& body);

 private:
  std::unique_ptr<core::InternalPool<Animator>> _pool;
  Inject<Templates> _templates;
  Inject<Assets> _assets;
  Inject<shell::IGameRoot> _game;
};

}  // namespace ambervine::people
