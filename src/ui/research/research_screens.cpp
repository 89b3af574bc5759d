#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/research/research_menu.h"
#include "ui/research/research_popups.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallResearchScreens(Container& services, AmbervineUISystem& system) {
  services.Single<UIInvestigationsService>();
  services.Role<UIInvestigationsService, liveops::IPaidWithGems>("Investigation");
  services.Single<InvestigationsUIModelService>();
  system.AddMenu<ResearchMenuController>("ResearchMenu");
  system.AddMenu<InnovationMenuController>("InnovationMenu");
  system.AddMenu<QualityMenuController>("QualityMenu");
  system.AddMenu<ResearchNeededMenuController, IInvestigationNeededMenu>("ResearchNeededMenu");
}

}  // namespace ambervine::ui
