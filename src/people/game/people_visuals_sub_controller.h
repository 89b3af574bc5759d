#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "people/game/people_save_models.h"

namespace ambervine::people {

class AmbervinePeopleController;
class PeopleRandomizerViewData;
class IPeopleRandomizerService;

/// How one person looks: what it was born with, and a skin over it, if it wears one.
class PeopleVisualsSubController final {
 public:
  explicit PeopleVisualsSubController(AmbervinePeopleController& owner);
  ~PeopleVisualsSubController();

  const std::string& SkinId() const { return _skinId; }
  bool HasSkin() const { return !_skinId.empty(); }
  const std::shared_ptr<PeopleRandomizerViewData>& BaseVisualData() const { return _baseViewData; }
  /// That of the skin, if it wears one.
  const std::shared_ptr<PeopleRandomizerViewData>& VisualData() const;
  bool HasVisualData() const { return VisualData() != nullptr; }

  void RandomizeBaseVisualData(const std::string& visualType);
  void SetBaseVisualData(std::shared_ptr<PeopleRandomizerViewData> visualData);
  void SetSkin(const std::string& skinId);
  void RemoveSkin();

  AmbervinePeopleVisualSaveModel GenerateSaveModel() const;
  /// Brings records of older versions up to date first.
  void LoadSaveModel(AmbervinePeopleVisualSaveModel saveModel);

 private:
  void ShowOnView();

  AmbervinePeopleController& _owner;
  std::string _skinId;
  std::shared_ptr<PeopleRandomizerViewData> _baseViewData, _skinViewData;
  Inject<IPeopleRandomizerService> _randomizer;
};

}  // namespace ambervine::people
