#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/routines/routine.h"

namespace ambervine::tutorial {

/// What `Parse` throws when a line lacks a field or has a wrong one. The script goes on without it.
class BadLine : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// One line of a script: its first word says which command it is, the others what it does. Each
/// line has an object of its own, which runs once.
///
///     container.Transient<TxtCommandWait, TxtCommandBase>().WithId("WAIT");
class TxtCommandBase {
 public:
  /// What the player can touch while it runs.
  enum class eLockType {
    Lock,        // nothing
    Background,  // the dialog's background, which goes on to the next text
    None         // the same as before
  };

  int LineNumber = 0;  // in the script, from 1

  virtual ~TxtCommandBase() = default;
  virtual eLockType BlockType() const { return eLockType::Lock; }
  /// Takes the whole line. All lines are parsed before the first one runs.
  virtual void Parse(const std::string& /*line*/) {}
  /// Runs the command. The next one waits for its end.
  virtual Routine Process() = 0;
  /// Once, when the whole script has ended, also early: undoes what must not last.
  virtual void OnFinish() {}
  /// Whether analytics count the players who get past it: WAIT, CLICK and SAY.
  virtual bool IsStep() const { return false; }

 protected:
  /// The line's words, its command first. Two spaces make an empty one.
  virtual std::vector<std::string> GetParsedLine(const std::string& line) const;

  // For single fields. Numbers have a point, whatever the player's language.
  /// Throws `BadLine` when there is no such field.
  static const std::string& Field(const std::vector<std::string>& fields, std::size_t index);
  /// Throws `BadLine` for anything else than a whole number.
  static int ToInt(const std::string& field);
  static int ToInt(const std::string& field, int fallback);
  /// "true" or "false", in any case. Throws `BadLine` for anything else.
  static bool ToBool(const std::string& field);
  /// The value is 0 when the answer is false.
  static bool TryParseFloat(const std::string& text, float& value);
  /// "(0.5,1)"; zero for anything else.
  static Vector2 ParseToVector2(const std::string& field);
  /// "(0.5,1,-2)"; zero for anything else.
  static Vector3 ParseToVector3(const std::string& field);
  static std::vector<std::string> GetVectorNumbers(const std::string& field);
};

}  // namespace ambervine::tutorial
