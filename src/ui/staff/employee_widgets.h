#pragma once

#include <string>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/staff/employee_models.h"
#include "ui/staff/rarity_looks.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// Where somebody works.
void ShowPlace(FactChip& chip, const EmployeeUIModel& model);
/// Hides itself where nobody is paid.
void ShowSalary(FactChip& chip, const std::string& salary);

/// Somebody of the staff, with all that is special about him.
class EmployeeCard final : public Widget {
 public:
  Box& stage = Add<Box>("stage");
  Portrait& portrait = stage.Add<Portrait>("portrait");
  Label& rarity = Add<Label>("rarity");
  Label& name = Add<Label>("name");
  List<TraitLine>& traits = Add<List<TraitLine>>("traits");
  Box& facts = Add<Box>("facts");
  FactChip& place = facts.Add<FactChip>("place");
  FactChip& salary = facts.Add<FactChip>("salary");
  /// With a face by the words of the portraits.
  void Fill(const EmployeeUIModel& model, const char* face = "smile");

 private:
  Inject<Texts> _texts;
};

/// One star, in the colour of a rarity.
class RarityStarWidget final : public Widget {
 public:
  void SetData(const Color& color) { _color = color; }

 protected:
  Vector2 MeasureContent(float) const override { return Vector2(GetLook().text); }
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  Color _color{1, 1, 1, 1};
};

/// The same in a line, to be chosen.
class PersonRow final : public Widget {
 public:
  Portrait& portrait = Add<Portrait>("portrait");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  List<TraitLine>& traits = words.Add<List<TraitLine>>("traits");
  Box& facts = words.Add<Box>("facts");
  FactChip& place = facts.Add<FactChip>("place");
  FactChip& salary = facts.Add<FactChip>("salary");
  TextButton& assign = Add<TextButton>("assign");
  void Fill(const EmployeeUIModel& model);
  /// Somebody of the staff, with nothing to choose.
  void FillHired(const HiredEmployeeUIModel& model);
  int EmployeeId() const { return _employeeId; }

 private:
  int _employeeId = -1;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
