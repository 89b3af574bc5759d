/*
 * Draws an effect from its public fields, which others change while it flies or bursts. A burst
 * above 0 replaces everything else with scattered pieces; otherwise the sparks come first, so that
 * the icon and the text lie over them.
 */
#include "ui/effects/particle_effect.h"

#include <cmath>
#include <numbers>

namespace ambervine::ui {

namespace {
constexpr int kSparks = 9, kPieces = 8;
constexpr float kSparkDistance = 13, kSparkRadius = 9, kSwing = 7;
constexpr float kReach = 58, kFall = 46, kPieceHeight = 24;
constexpr float kIconHeight = 40, kTextHeight = 26;
}  // namespace

ParticleEffect::ParticleEffect() {
  size = {kIconHeight, kIconHeight};
  pivot = {0.5f, 0.5f};
}

// Effects are used again, so what the last user left must go. Position and spark colour stay as
// they were: the first is set on each spawn, the second matters only with a way.
void ParticleEffect::Reset() {
  icon.clear();
  text.clear();
  textColor = {1, 1, 1, 1};
  way = {0, 0};
  burst = 0;
}

void ParticleEffect::Draw(Painter& painter, const Rect& rect) const {
  Vector2 center = rect.Center();
  if (burst > 0) return DrawPieces(painter, center);
  for (int i = kSparks; i > 0 && way != Vector2(0, 0); --i) {
    auto number = static_cast<float>(i);
    // Spark 9, the farthest, gets 0.1 of the size and opacity, spark 1 gets 0.9. Counting down
    // draws the nearer, larger ones on top.
    float part = 1 - number / (kSparks + 1);
    Vector2 aside(-way.y, way.x);
    Vector2 place =
        center - way * (number * kSparkDistance) + aside * std::sin(number * 2) * kSwing;
    Color color = sparks;
    color.a *= part;
    painter.FillEllipse(place, Vector2(kSparkRadius * part), color);
  }
  if (!icon.empty()) painter.DrawIcon(icon, center, kIconHeight);
  if (text.empty()) return;
  Vector2 below = icon.empty() ? center : center + Vector2(0, kIconHeight * 0.8f);
  painter.DrawText(text, below + Vector2(0, 2), kTextHeight, {0.18f, 0.1f, 0.06f, 0.7f},
                   Align::Center, true);
  painter.DrawText(text, below, kTextHeight, textColor, Align::Center, true);
}

void ParticleEffect::DrawPieces(Painter& painter, const Vector2& center) const {
  for (int i = 0; i < kPieces; ++i) {
    float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kPieces;
    // The root makes the pieces start fast, while the square makes them fall late: at a burst of
    // 0.25 an even piece is already 29 out, half its reach, but has dropped by less than 3.
    float reach = kReach * (i % 2 == 0 ? 1 : 0.65f) * std::sqrt(burst);
    Vector2 place(std::cos(angle) * reach, std::sin(angle) * reach + kFall * burst * burst);
    painter.DrawIcon(icon, center + place, kPieceHeight, 1 - burst);
  }
}

}  // namespace ambervine::ui
