#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::shell {

class IDeckSystem;

/// The developers' panel "Decks": which cards may still come before each is shuffled.
class DecksShortcuts final : public DeveloperPanel {
 public:
  DecksShortcuts() : DeveloperPanel("Decks") {}

 private:
  void Draw() override;

  Inject<IDeckSystem> _decks;
};

}  // namespace ambervine::shell
