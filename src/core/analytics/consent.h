#pragma once

#include <functional>
#include <string>

namespace ambervine::core {

/// What the player lets advertisers know. On a desktop nobody asks.
class IConsentInformation {
 public:
  enum class eStatus { Unknown = 0, Required = 1, NotRequired = 2, Obtained = 3 };
  /// Gets an error text; empty when all went well.
  using OnDone = std::function<void(const std::string& error)>;

  virtual ~IConsentInformation() = default;
  virtual eStatus Status() const = 0;
  virtual void Update(bool isUnderAgeOfConsent, OnDone onDone) = 0;
  virtual void LoadAndShowFormIfRequired(OnDone onDone) = 0;
};

class DesktopConsentInformation final : public IConsentInformation {
 public:
  eStatus Status() const override { return _status; }
  void Update(bool, OnDone onDone) override {
    _status = eStatus::NotRequired;
    onDone("");
  }
  void LoadAndShowFormIfRequired(OnDone onDone) override { onDone(""); }

 private:
  eStatus _status = eStatus::Unknown;
};

}  // namespace ambervine::core
