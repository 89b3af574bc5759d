#pragma once

#include <optional>
#include <string>
#include <vector>

#include "people/draft/employee_draft_system.h"
#include "ui/hiring/candidate_card.h"
#include "ui/kit/pages.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::people {
class EmployeesUIUseCases;
}
namespace ambervine::shell {
class GameSounds;
}

namespace ambervine::ui {

class AssignMenuController;
class EmployeesMenuController;
class EmployeesUIModelService;
class INewsService;
class IPremiumOffer;
class ParticleEffectsService;
class TwoButtonsGenericPopupController;

/// Those who would like to be hired.
class HireMenu final : public AmbervineMenu {
 public:
  Box& shade = Add<Box>("shade");
  Box& head = Add<Box>("head");
  Label& title = head.Add<Label>("title");
  Label& places = head.Add<Label>("places");
  Label& noWork = head.Add<Label>("noWork");
  TextButton& close = AddCross(head);
  Pages& pages = Add<Pages>("pages");
  List<CandidateCard>& cards = pages.Add<List<CandidateCard>>("cards");
  PaginationDotsWidget& dots = Add<PaginationDotsWidget>("dots");
  Box& foot = Add<Box>("foot");
  Box& wait = foot.Add<Box>("wait");
  Label& note = wait.Add<Label>("note");
  Bar& time = wait.Add<Bar>("time");
  VideoButton& refresh = foot.Add<VideoButton>("refresh");
  EmptyNote& none = Add<EmptyNote>("none");

  /// What the next one finds to do.
  enum class eWork { WAITS, TO_BUILD, NONE };

  HireMenu();
  bool StandsAlone() const override { return true; }
  /// With the name of the place where the next one goes to work, if that is settled.
  void Fill(const std::vector<CandidateModel>& candidates, int employees, int mostEmployees,
            eWork work = eWork::WAITS, const std::string& place = {});
  /// Seconds until others come, of so many.
  void FillTime(float remaining, float whole);
  void SelectPage(int index);

 protected:
  void OnPlaced() override;

 private:
  Inject<Texts> _texts;
};

/// Where the next one who is hired goes to work.
struct EmployeeAutomaticAssignData {
  std::string zoneId;
  int employeeInZoneId = -1;  // who is replaced; -1: nobody
};

class HireMenuController final : public AmbervineMenuController<HireMenu>,
                                 public IEmployeesRefreshMenu {
 public:
  Tween ShowMenu(std::optional<EmployeeAutomaticAssignData> data);
  void Refresh();
  void OnEmployeeHired(int) override { Refresh(); }
  void OnEmployeeFired(int) override { Refresh(); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  std::vector<CandidateModel> Candidates() const;
  void HireEmployee(const CandidateModel& candidate);
  void HirePremium(const std::string& premiumId);
  /// Asks first, unless there are many like him.
  void Decline(const CandidateModel& candidate);
  void SendAway(int employeeId);
  void OnHired(int employeeId);
  void OnPageSelected(int index);
  void OnSeen(CandidateCard& card);
  void Celebrate(CandidateCard& card);

  std::optional<EmployeeAutomaticAssignData> _assignData;
  Inject<AssignMenuController> _assignMenu;
  Inject<EmployeesUIModelService> _models;
  Inject<INewsService> _news;
  Inject<IPremiumOffer> _premium;
  Inject<people::EmployeesUIUseCases> _staff;
  Inject<people::IEmployeeDraftSystem> _draft;
  Inject<shell::GameSounds> _sounds;
  Inject<ParticleEffectsService> _particles;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<TwoButtonsGenericPopupController> _question;
};

/// Shows new candidates on the screens that are open.
class DraftScreens final : public people::IEmployeeDraftScreens {
 public:
  void OnDraftGenerated() override;
  bool IsHireMenuVisible() const override;

 private:
  Inject<AssignMenuController> _assignMenu;
  Inject<EmployeesMenuController> _employeesMenu;
  Inject<HireMenuController> _hireMenu;
};

}  // namespace ambervine::ui
