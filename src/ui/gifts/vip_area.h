#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/list.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class IVipsSystem;
}
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class UIIconService;
class UIItemsService;

/// What is special about an offer of a kind. Empty texts take no room.
struct VipAreaUIModel {
  std::string description = {}, amount = {};
  std::vector<Chip::Model> elements = {};  // goods that it brings
};

/// Also for those kinds of offers that the game doesn't make yet.
class VipAreaUIModelsService final {
 public:
  /// None when nobody makes such offers.
  std::optional<VipAreaUIModel> GetModel(const std::string& vipId) const;

 private:
  Inject<liveops::IVipsSystem> _vips;
  Inject<shell::PrettifierService> _numbers;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<Texts> _texts;
};

class VipCustomAreaWidget final : public Widget {
 public:
  Label& description = Add<Label>("description");
  Label& amount = Add<Label>("amount");
  List<Chip>& elements = Add<List<Chip>>("elements");
  void Fill(const VipAreaUIModel& model);
};

}  // namespace ambervine::ui
