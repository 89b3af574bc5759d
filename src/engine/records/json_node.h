#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

namespace ambervine {

class RecordType;

/// A text that can't be read as what it should be. The message names the place: the line and column
/// of broken syntax, or the path of the member, as in "zones.S01_ROOM.level: ...".
class JsonError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// A value of a JSON text that is being read. Valid while the read lasts.
class JsonNode {
 public:
  enum class Kind { Null, Bool, Number, Text, List, Object };
  explicit JsonNode(const void* node) : _node(node) {}

  Kind GetKind() const;
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool AsBool() const;
  bool IsInteger() const;  // a whole number that a signed or unsigned 64-bit integer can hold
  std::int64_t AsInt64() const;
  std::uint64_t AsUint64() const;
  bool FitsInt64() const;
  double AsDouble() const;
  std::string_view AsText() const;

  int Size() const;  // of a list or an object
  JsonNode Item(int index) const;
  std::string_view MemberName(int index) const;
  JsonNode Member(int index) const;

  /// Tells nodes apart.
  const void* Id() const { return _node; }

 private:
  const void* _node;
};

/// Knows where in the text a read has come to, so that errors can name it.
class JsonReader {
 public:
  /// While checking, every value stays as it is.
  bool isChecking = false;
  /// Whether a member that the record lacks is an error.
  bool refusesUnknown = false;
  /// Whether a member that doesn't fit is left out, instead of being an error of all.
  bool leavesOutUnfit = false;
  /// What didn't fit and was left out on this thread so far. Whoever loads a text learns from it
  /// whether he has all.
  static inline thread_local int unfitParts = 0;

  /// Sets the value, unless only checking.
  template <class T>
  void Set(T& value, std::type_identity_t<T> read) const {
    if (!isChecking) value = std::move(read);
  }
  bool IsAtRoot() const { return _path.empty(); }

  /// Reads a member or an element with `read`. One that the check has left out stays out.
  template <class Read>
  void ReadPart(const JsonNode& node, Read read) {
    if (!leavesOutUnfit) return read();
    if (_leftOut.contains(node.Id())) return;
    const std::size_t depth = _path.size();
    try {
      read();
    } catch (const JsonError& error) {
      _path.resize(depth);
      LeaveOut(node, error);
    }
  }

  /// What a polymorphic record was checked as. It is read as the same, whatever was read meanwhile.
  std::unordered_map<const void*, const RecordType*> checkedTypes;

  [[noreturn]] void Fail(std::string_view problem) const;
  /// "expected a list, got text"
  [[noreturn]] void FailKind(std::string_view expected, const JsonNode& node) const;

  /// Stands for a step down into a member or an element.
  class Step {
   public:
    Step(JsonReader& reader, std::string_view name);
    Step(JsonReader& reader, int index);
    ~Step() { _reader._path.pop_back(); }
    Step(const Step&) = delete;
    Step& operator=(const Step&) = delete;

   private:
    JsonReader& _reader;
  };

 private:
  struct Place {
    std::string_view name;
    int index;
  };
  void LeaveOut(const JsonNode& node, const JsonError& error);

  std::vector<Place> _path;
  std::unordered_set<const void*> _leftOut;
};

/// Takes a value apart, piece by piece, as JSON has it: see engine/records/json_writers.h for what
/// becomes of it.
class JsonWriter {
 public:
  /// Leaves out members whose value is none.
  bool skipsNone = false;
  /// Writes "$type" where a record is more than its declared type.
  bool writesTypes = true;
  /// Throws for a date before 1970, which no stored text has.
  bool refusesEarlyDates = true;

  virtual void Null() = 0;
  virtual void Bool(bool value) = 0;
  virtual void Int(std::int64_t value) = 0;
  virtual void Uint(std::uint64_t value) = 0;
  // Both refuse what is no number, with a JsonError.
  virtual void Float(float value) = 0;
  virtual void Double(double value) = 0;
  virtual void Text(std::string_view value) = 0;
  virtual void BeginObject() = 0;
  virtual void Key(std::string_view name) = 0;
  virtual void EndObject() = 0;
  virtual void BeginList() = 0;
  virtual void EndList() = 0;

 protected:
  ~JsonWriter() = default;
};

}  // namespace ambervine
