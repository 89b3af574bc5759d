#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class IInvestigationsSystem;
class IRequirementsSystem;

/// The developers' panel "Research": starts and finishes it for nothing.
class InvestigationsShortcuts final : public DeveloperPanel {
 public:
  InvestigationsShortcuts() : DeveloperPanel("Research") {}

  void FinishRunningInvestigation() const;
  /// Up to the highest levels.
  void FinishAllInvestigations() const;

 private:
  void Draw() override;

  Inject<IInvestigationsSystem> _investigations;
  Inject<IRequirementsSystem> _requirements;
};

}  // namespace ambervine::economy
