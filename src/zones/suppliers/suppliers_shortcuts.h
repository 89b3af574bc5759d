#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::zones {

class SuppliersSystem;

/// The developers' panel "Suppliers": orders what each delivery brings.
class SuppliersShortcuts final : public DeveloperPanel {
 public:
  SuppliersShortcuts() : DeveloperPanel("Suppliers") {}

  void ConfigureSupplier() const;
  /// What can be ordered now.
  std::vector<std::string> GetSuppliers() const;

 private:
  void Draw() override;

  Inject<SuppliersSystem> _suppliersSystem;
  std::string _product;
  int _amount = 1;
};

}  // namespace ambervine::zones
