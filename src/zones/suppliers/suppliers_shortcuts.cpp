/*
 * Draws a developers' panel that picks an available product and an amount, places them as a
 * standing order and shows the time until the next lorry.
 */
#include "zones/suppliers/suppliers_shortcuts.h"

#include <imgui.h>

#include "zones/suppliers/suppliers_system.h"

namespace ambervine::zones {

void SuppliersShortcuts::ConfigureSupplier() const {
  _suppliersSystem->MakeOrUpdateRequest(_product, _amount);
}

std::vector<std::string> SuppliersShortcuts::GetSuppliers() const {
  std::vector<std::string> products;
  for (const SupplierController* supplier : _suppliersSystem->GetAvailableProducts()) {
    products.push_back(supplier->Product());
  }
  return products;
}

void SuppliersShortcuts::Draw() {
  if (ImGui::BeginCombo("Product", _product.c_str())) {
    for (const std::string& product : GetSuppliers()) {
      if (ImGui::Selectable(product.c_str(), product == _product)) _product = product;
    }
    ImGui::EndCombo();
  }
  ImGui::InputInt("Amount", &_amount);
  // The amount is passed on as typed: MakeOrUpdateRequest clamps it. Pressed before a product is
  // chosen, the button only logs an error.
  if (ImGui::Button("Order")) ConfigureSupplier();
  ImGui::Text("Next in %.0f s, price bonus %.2f", _suppliersSystem->RemainingTime(),
              _suppliersSystem->GetSuppliersPriceBonus());
}

}  // namespace ambervine::zones
