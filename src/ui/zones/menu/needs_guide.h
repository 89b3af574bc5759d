#pragma once

#include <string>
#include <vector>

#include "ui/navigation/navigation_service.h"
#include "ui/zones/menu/improvement_widgets.h"

namespace ambervine::ui {

/// All that something needs for a level, with a way to each. The log says what is listed, once for
/// each content.
class NeedsGuide {
 public:
  /// The owner's id may change later.
  void Lead(List<NeedMark>& marks, const std::string& ownerId, const char* context);
  std::vector<RequirementMarkUIModel> Get(int level);

 private:
  void Go(const RequirementMarkUIModel& need) const;

  const std::string* _ownerId = nullptr;
  const char* _context = "";
  std::string _listed;
  std::vector<Subscription> _chosen;
  Inject<NavigationService> _navigation;
  Inject<RequirementsUIModelService> _requirements;
};

}  // namespace ambervine::ui
