/*
 * Keeps the panel known to the overlay between creation and destruction; the callback holds
 * `this`, so it must be gone before the object is.
 */
#include "engine/view/developer_panel.h"

#include "engine/view/overlay.h"
#include "engine/view/view.h"

namespace ambervine {

void DeveloperPanel::OnCreate() {
  _view->GetOverlay().AddPanel(_name, [this] { Draw(); });
}

void DeveloperPanel::OnDestroy() {
  _view->GetOverlay().RemovePanel(_name);
}

}  // namespace ambervine
