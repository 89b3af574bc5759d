#pragma once

#include <string>

#include "core/analytics/analytics_provider.h"
#include "engine/container/container.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

struct AssertionSystemSettings {
  bool ShowPopupOnError = true;
  bool SendAnalyticOnError = true;
};
RECORD(AssertionSystemSettings);

/// When a check reports: if its condition is true, or, as usual, if it is false.
enum class EErrorMode { OnTrue = 0, OnFalse = 1 };

/// Checks what should hold in the field. Every check answers its condition; one that fails is
/// reported as an analytics event, with both values and the stack, and stops nobody.
class AssertionSystem {
 public:
  bool IsEqual(const void* expected, const void* received, const std::string& message,
               EErrorMode mode);
  bool IsEqual(int expected, int received, const std::string& message, EErrorMode mode);
  bool IsEqual(float expected, float received, const std::string& message, EErrorMode mode);
  bool IsEqual(const std::string& expected, const std::string& received, const std::string& message,
               EErrorMode mode);
  bool IsNotEqual(const void* expected, const void* received, const std::string& message,
                  EErrorMode mode);
  bool IsNotEqual(int expected, int received, const std::string& message, EErrorMode mode);
  bool IsNotEqual(float expected, float received, const std::string& message, EErrorMode mode);
  bool IsNotEqual(const std::string& expected, const std::string& received,
                  const std::string& message, EErrorMode mode);
  bool IsTrue(bool received, const std::string& message, EErrorMode mode);
  bool IsFalse(bool received, const std::string& message, EErrorMode mode);

 private:
  bool Check(bool condition, EErrorMode mode, const std::string& message,
             const std::string& expectedOnFalse, const std::string& expectedOnTrue,
             const std::string& received);
  Inject<core::IAnalyticsProvider> _analyticsProvider;
  Inject<AssertionSystemSettings> _settings;
};

struct DiAssertionSystemInstaller {
  AssertionSystemSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
