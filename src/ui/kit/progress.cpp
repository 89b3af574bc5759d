/*
 * Turns a remaining time into a ring, a text and a state, and lets a level number jump when a gain
 * arrives. SetRemainingSeconds stores the filled part, and DrawContent reads it at drawing, so the
 * ring moves only with new calls. OnUpgraded throws its pieces from the point that
 * GetFinishPosition gives.
 */
#include "ui/kit/progress.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"
#include "engine/view/painter.h"
#include "engine/view/view.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

void ProgressCooldownWidget::SetRemainingSeconds(float remaining, float whole) {
  if (!Object().IsActiveInTree()) return;
  bool isReady = remaining < 1;
  // With 15 of 60 seconds left it is 0.75. A whole of 0 leaves the ring empty instead of dividing.
  _fill = whole > 0 ? std::clamp((whole - remaining) / whole, 0.0f, 1.0f) : 0;
  state = isReady ? State::Done : State::None;
  cooldown.text = isReady
                      ? _texts->Get("UI_READY", "UI")
                      : core::FloatExtensions::ToShortReadableTime(
                            *_texts, remaining, -1, core::TIME_UNIT::SECOND, core::TIME_UNIT::DAY);
}

void ProgressCooldownWidget::DrawContent(Painter& painter, const Rect& rect) const {
  constexpr int kPieces = 48;
  constexpr float kWidth = 6;
  // Half the line's width is taken off, so that the stroke ends at the border.
  float radius = (std::min(rect.size.x, rect.size.y) - kWidth) / 2;
  // Piece 0 is at the top and piece 12 at the right, so the ring grows clockwise.
  auto at = [&](int piece) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(piece) / kPieces;
    return rect.Center() + radius * Vector2(std::sin(angle), -std::cos(angle));
  };
  int end = static_cast<int>(std::lround(_fill * kPieces));
  for (int i = 0; i < end; ++i) {
    painter.DrawLine(at(i), at(i + 1), kWidth, GetLook().color);
    // A round dot fills the gap where two straight pieces meet at an angle.
    painter.FillEllipse(at(i), Vector2(kWidth / 2), GetLook().color);
  }
}

Vector2 LevelIndicatorWidget::GetFinishPosition() const {
  return GetRect({View::kWidth, View::kHeight}).Center();
}

void LevelIndicatorWidget::OnUpgraded() {
  Jump(*_tweens, *this);
  if (_particles && throwsSparks) _particles->SpawnPieces("star", GetFinishPosition());
}

}  // namespace ambervine::ui
