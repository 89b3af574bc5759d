/*
 * Reduces each comparison to one condition and a few texts, then hands them to Check, which
 * decides by the mode whether to report and gives the condition back. The texts are built before
 * the outcome is known, so passing checks pay for them too; the stack is taken only for a report.
 */
#include "kernel/data/assertion_system.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/analytics/events.h"
#include "engine/base/stack_trace.h"
#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(AssertionSystemSettings, ShowPopupOnError, SendAnalyticOnError)

namespace {

std::string TextOf(const void* object) {
  if (!object) return "null";
  char text[32];
  std::snprintf(text, sizeof(text), "%p", object);
  return text;
}

std::string TextOf(float value) {
  char text[32];
  std::snprintf(text, sizeof(text), "%.7g", static_cast<double>(value));
  return text;
}

// The tolerance grows with the larger value: around 1000 it is 0.001, so 1000 and 1000.0005 are
// close while 1000 and 1000.01 are not. The tiny floor matters for two zeros, where the relative
// part is 0 and the strict comparison would fail. NaN is close to nothing, itself included.
bool AreClose(float a, float b) {
  float largest = std::max(std::abs(a), std::abs(b));
  return std::abs(b - a) < std::max(1e-6f * largest, 8 * std::numeric_limits<float>::denorm_min());
}

}  // namespace

bool AssertionSystem::Check(bool condition, EErrorMode mode, const std::string& message,
                            const std::string& expectedOnFalse, const std::string& expectedOnTrue,
                            const std::string& received) {
  // With OnFalse a false condition fails, with OnTrue a true one. IsEqual(3, 5) under OnFalse
  // reports "Expected: 3 Received: 5"; IsEqual(3, 3) under OnTrue reports "Expected: Not 3
  // Received: 3" and still returns true, so the result alone doesn't tell whether a report went
  // out.
  bool hasFailed = condition == (mode == EErrorMode::OnTrue);
  if (hasFailed && _settings->SendAnalyticOnError) {
    const std::string& expected = mode == EErrorMode::OnFalse ? expectedOnFalse : expectedOnTrue;
    _analyticsProvider->SendEvent(
        core::ErrorEvent("ASSERTION_FAILED", core::ErrorEvent::ESeverity::Debug,
                         message + "\nExpected: " + expected + " Received: " + received +
                             "\nStack: " + StackTrace()));
  }
  return condition;
}

// Compares addresses, not what they point to. String literals land here as well, since C++ prefers
// the pointer conversion to building a std::string.
bool AssertionSystem::IsEqual(const void* expected, const void* received,
                              const std::string& message, EErrorMode mode) {
  std::string e = TextOf(expected);
  return Check(expected == received, mode, message, e, "Not " + e, TextOf(received));
}

bool AssertionSystem::IsEqual(int expected, int received, const std::string& message,
                              EErrorMode mode) {
  std::string e = std::to_string(expected);
  return Check(expected == received, mode, message, e, "Not " + e, std::to_string(received));
}

bool AssertionSystem::IsEqual(float expected, float received, const std::string& message,
                              EErrorMode mode) {
  std::string e = TextOf(expected);
  return Check(AreClose(expected, received), mode, message, e, "Not " + e, TextOf(received));
}

bool AssertionSystem::IsEqual(const std::string& expected, const std::string& received,
                              const std::string& message, EErrorMode mode) {
  return Check(expected == received, mode, message, expected, "Not " + expected, received);
}

bool AssertionSystem::IsNotEqual(const void* expected, const void* received,
                                 const std::string& message, EErrorMode mode) {
  std::string e = TextOf(expected);
  // Null gets its own wording, so an unwanted null reads "Expected: Not null Received: null".
  return Check(expected != received, mode, message, expected ? "Not " + e : "Not null",
               expected ? "Not Not " + e : "null", TextOf(received));
}

bool AssertionSystem::IsNotEqual(int expected, int received, const std::string& message,
                                 EErrorMode mode) {
  std::string e = std::to_string(expected);
  return Check(expected != received, mode, message, e, "Not " + e, std::to_string(received));
}

bool AssertionSystem::IsNotEqual(float expected, float received, const std::string& message,
                                 EErrorMode mode) {
  std::string e = TextOf(expected);
  return Check(!AreClose(expected, received), mode, message, "NOT " + e, "NOT Not " + e,
               TextOf(received));
}

bool AssertionSystem::IsNotEqual(const std::string& expected, const std::string& received,
                                 const std::string& message, EErrorMode mode) {
  return Check(expected != received, mode, message, expected, "Not " + expected, received);
}

bool AssertionSystem::IsTrue(bool received, const std::string& message, EErrorMode mode) {
  return Check(received, mode, message, "true", "false", received ? "True" : "False");
}

// The condition is the negated value: IsFalse(true) under OnFalse reports "Expected: false
// Received: True" and returns false.
bool AssertionSystem::IsFalse(bool received, const std::string& message, EErrorMode mode) {
  return Check(!received, mode, message, "false", "true", received ? "True" : "False");
}

void DiAssertionSystemInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<AssertionSystem>();
}

}  // namespace ambervine::kernel
