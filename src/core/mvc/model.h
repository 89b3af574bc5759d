#pragma once

#include <string>

namespace ambervine::core {

/// Anything with an id that a view can show.
class IModel {
 public:
  virtual ~IModel() = default;
  virtual std::string GetId() const = 0;
  virtual void SetId(const std::string& id) = 0;
};

}  // namespace ambervine::core
