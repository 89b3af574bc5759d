/*
 * Creates a label with the component that feeds it, and rewrites the text only when the server's
 * timestamp has changed.
 */
#include "ui/startup/status_line.h"

#include "engine/objects/scene.h"
#include "engine/texts/culture.h"
#include "engine/view/element.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::ui {

void StatusLine::AddTo(Scene& scene) {
  SceneObject& object = scene.Create("StatusLine");
  Label& label = object.Add<Label>();
  // Stretched from side to side by the anchors, so the width in the size is 0.
  label.anchorMin = {0, 1};
  label.anchorMax = {1, 1};
  label.position = {0, -22};
  label.size = {0, 18};
  label.height = 12;
  label.color = {0.1f, 0.15f, 0.15f, 0.8f};
  object.Add<StatusLine>()._label = label;
}

void StatusLine::OnUpdate() {
  int now = _serverTime->GetServerTimestamp();
  // Compares and stores in one step; a timestamp still at 0 leaves the label empty.
  if (now == std::exchange(_shownTime, now)) return;
  std::string who = _user->id_user.empty() ? "-" : _user->id_user;
  _label->text = who + " · " +
                 Culture::Current().FormatDate(_serverTime->GetServerTime(), "yyyy-MM-dd HH:mm:ss");
}

}  // namespace ambervine::ui
