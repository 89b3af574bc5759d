/*
 * Converts JSON nodes to plain values and back, and settles which concrete type a polymorphic
 * record is read as. The scalar readers answer false for null, so the templates that call them
 * keep the old value; otherwise they fill an out-parameter or throw. Values reach their target
 * through `reader.Set`, so a checking pass can go over the same nodes first without changing them.
 * ChooseType and WritePolymorphic consult the list that AddChoice fills.
 */
#include "engine/records/values.h"

#include <cmath>

#include "engine/records/chosen_type.h"
#include "engine/records/json_writers.h"
#include "engine/records/value.h"
#include "engine/texts/reading.h"

namespace ambervine {

using Kind = JsonNode::Kind;

namespace {

// `describe` is called at lookup, not at registration, so adding a choice doesn't need the record
// type to be described yet.
struct Choice {
  const RecordType& (*describe)();
  TypeChooser choose;
};
// Built on first use, so AddChoice also works while static variables of other source files are
// being initialised.
std::vector<Choice>& Choices() {
  static std::vector<Choice> choices;
  return choices;
}

}  // namespace

bool AddChoice(const RecordType& (*describe)(), TypeChooser choose) {
  Choices().push_back({describe, choose});
  return true;
}

TypeChooser FindChoice(const RecordType& base) {
  for (const Choice& choice : Choices()) {
    // Types are compared by address, so `describe` must return the same object on every call. Of
    // two entries for one base, the first wins.
    if (&choice.describe() == &base) return choice.choose;
  }
  return nullptr;
}

namespace detail {

// Integer types of all widths share this: the caller gives its limits and casts `bits` back. For
// an 8-bit signed type, -1 passes the limits -128 and 127, becomes 2^64 - 1 in `bits`, and the
// cast makes it -1 again.
bool ReadWhole(const JsonNode& node, JsonReader& reader, std::int64_t lowest, std::uint64_t highest,
               std::uint64_t& bits) {
  std::int64_t number = 0;
  bool isNegativeOrSmall = true;  // held in `number`, else in `bits`
  switch (node.GetKind()) {
    case Kind::Null:
      return false;
    case Kind::Bool:
      number = node.AsBool();
      break;
    case Kind::Number:
      if (node.IsInteger()) {
        if (node.FitsInt64()) {
          number = node.AsInt64();
        } else {
          bits = node.AsUint64();
          isNegativeOrSmall = false;
        }
      } else {
        double real = node.AsDouble();
        // 9.2e18 lies just below 2^63, so the cast below can't overflow. NaN fails the first
        // comparison and infinity the second; 5.0 passes as 5.
        if (real != std::trunc(real) || std::abs(real) >= 9.2e18) {
          reader.Fail("expected a whole number, got " + std::to_string(real));
        }
        number = static_cast<std::int64_t>(real);
      }
      break;
    case Kind::Text:
      if (!ReadNumber(node.AsText(), number)) {
        reader.Fail("expected a whole number, got the text \"" +
                    std::string(node.AsText().substr(0, 40)) + "\"");
      }
      break;
    default:
      reader.FailKind("a whole number", node);
  }
  if (isNegativeOrSmall) {
    // The sign is tested before the cast, since -5 as unsigned would be 2^64 - 5 and exceed a
    // `highest` such as 127.
    if (number < lowest || (number > 0 && static_cast<std::uint64_t>(number) > highest)) {
      reader.Fail(std::to_string(number) + " is out of range");
    }
    bits = static_cast<std::uint64_t>(number);
  } else if (bits > highest) {
    reader.Fail(std::to_string(bits) + " is out of range");
  }
  return true;
}

bool ReadReal(const JsonNode& node, JsonReader& reader, double highest, double& value) {
  switch (node.GetKind()) {
    case Kind::Null:
      return false;
    case Kind::Number:
      value = node.AsDouble();
      break;
    case Kind::Text:
      // NaN compares false with everything, so the range check below wouldn't catch it; isfinite
      // does.
      if (ReadNumber(node.AsText(), value) && std::isfinite(value)) break;
      reader.Fail("expected a number, got the text \"" + std::string(node.AsText().substr(0, 40)) +
                  "\"");
    default:
      reader.FailKind("a number", node);
  }
  if (std::abs(value) > highest) reader.Fail("the number is out of range");
  return true;
}

bool ReadBool(const JsonNode& node, JsonReader& reader, bool& value) {
  if (node.IsNull()) return false;
  if (node.GetKind() == Kind::Bool) {
    value = node.AsBool();
  } else if (node.GetKind() == Kind::Number && node.IsInteger()) {
    // A whole number too large for int64 can't be zero, so it counts as true.
    value = !node.FitsInt64() || node.AsInt64() != 0;
  } else if (node.GetKind() == Kind::Text && (node.AsText() == "true" || node.AsText() == "True")) {
    value = true;
  } else if (node.GetKind() == Kind::Text &&
             (node.AsText() == "false" || node.AsText() == "False")) {
    value = false;
  } else {
    reader.FailKind("true or false", node);
  }
  return true;
}

bool ReadText(const JsonNode& node, JsonReader& reader, std::string& value) {
  switch (node.GetKind()) {
    case Kind::Null:
      return false;
    case Kind::Text:
      value = node.AsText();
      return true;
    case Kind::Number:  // servers send ids either way
    case Kind::Bool: {
      // The node becomes its JSON text: 17 gives "17", true gives "true". The outer reader may be
      // checking, and its Set would then leave `plain` empty, so a separate one is used.
      Value plain;
      JsonReader inner;
      ReadJson(plain, node, inner);
      JsonTextWriter writer;
      WriteJson(plain, writer);
      value = writer.Take();
      return true;
    }
    default:
      reader.FailKind("a text", node);
  }
}

// The result may be any int64; Table's ReadKey casts it to the key type and compares it back. An
// unsigned 8-bit key turns 300 into 44, which differs, so it is refused.
std::int64_t ReadKeyNumber(std::string_view key, JsonReader& reader) {
  std::int64_t number = 0;
  if (!ReadNumber(key, number)) reader.Fail("expected a whole number as the key");
  return number;
}

const RecordType& ChooseType(const RecordType& declared, const RecordType* current,
                             const JsonNode& node, JsonReader& reader) {
  // The checking pass stores its choice per node, so a later pass gets the same type even if the
  // object that is there has changed meanwhile.
  auto checked = reader.checkedTypes.find(node.Id());
  if (checked != reader.checkedTypes.end()) return *checked->second;
  if (node.GetKind() != Kind::Object) reader.FailKind("an object", node);
  const RecordType* chosen = current ? current : &declared;
  // A chooser overrides the type of the object that is there, and a "$type" found below overrides
  // both.
  if (TypeChooser choose = FindChoice(declared)) {
    chosen = &choose(node);
    if (!chosen->IsA(declared)) reader.Fail(chosen->Name() + " is no " + declared.Name());
  }
  for (int i = 0, count = node.Size(); i < count; ++i) {
    if (node.MemberName(i) != "$type") continue;
    if (node.Member(i).GetKind() != Kind::Text) reader.FailKind("a type name", node.Member(i));
    chosen = RecordType::Find(node.Member(i).AsText());
    if (!chosen || !chosen->IsA(declared)) {
      reader.Fail("\"" + std::string(node.Member(i).AsText().substr(0, 200)) + "\" is no " +
                  declared.Name());
    }
    break;
  }
  // This stands before the choice is stored, so `checkedTypes` holds creatable types only.
  if (!chosen->IsCreatable()) {
    reader.Fail("a \"$type\" must say which " + chosen->Name() + " it is");
  }
  if (reader.isChecking) reader.checkedTypes.emplace(node.Id(), chosen);
  return *chosen;
}

void WritePolymorphic(const RecordType& declared, const ActualRecord& record, JsonWriter& writer) {
  writer.BeginObject();
  // The name is left out where ChooseType can do without it: for the declared type itself, and
  // where a chooser tells the type from the node.
  if (record.type != &declared && writer.writesTypes && !FindChoice(declared)) {
    writer.Key("$type");
    writer.Text(record.type->Name());
  }
  record.type->WriteMembers(record.record, writer);
  writer.EndObject();
}

}  // namespace detail

void JsonValue<Value>::Write(const Value& value, JsonWriter& writer) {
  std::visit(
      [&]<class T>(const T& plain) {
        if constexpr (std::is_same_v<T, std::monostate>) {
          writer.Null();
        } else if constexpr (std::is_same_v<T, Value::Object>) {
          writer.BeginObject();
          for (const Value::Member& member : plain) {
            writer.Key(member.name);
            Write(member.value, writer);
          }
          writer.EndObject();
        } else {
          WriteJson(plain, writer);
        }
      },
      value.Get());
}

// Everything is built in `read` and set once at the end, so a failure deep inside leaves `value`
// whole. Null is not skipped here: it replaces what was held with an empty Value.
void JsonValue<Value>::Read(Value& value, const JsonNode& node, JsonReader& reader) {
  Value read;
  switch (node.GetKind()) {
    case Kind::Null:
      break;
    case Kind::Bool:
      read = node.AsBool();
      break;
    case Kind::Number:
      // An int64 keeps each digit, while a double is exact for all whole numbers only up to 2^53:
      // 9007199254740993 would become 9007199254740992.
      read = node.FitsInt64() ? Value(node.AsInt64()) : Value(node.AsDouble());
      break;
    case Kind::Text:
      read = std::string(node.AsText());
      break;
    case Kind::List: {
      Value::List list;
      for (int i = 0, count = node.Size(); i < count; ++i) {
        JsonReader::Step step(reader, i);
        Read(list.emplace_back(), node.Item(i), reader);
      }
      read = std::move(list);
      break;
    }
    case Kind::Object: {
      Value::Object object;
      for (int i = 0, count = node.Size(); i < count; ++i) {
        JsonReader::Step step(reader, node.MemberName(i));
        // Members keep their order, and a repeated name gives a second entry. The reference from
        // emplace_back stays valid, since the nested Read grows its own containers, not `object`.
        Read(object.emplace_back(Value::Member{std::string(node.MemberName(i)), {}}).value,
             node.Member(i), reader);
      }
      read = std::move(object);
      break;
    }
  }
  reader.Set(value, std::move(read));
}

void JsonValue<DateTime>::Write(DateTime value, JsonWriter& writer) {
  if (value < DateTime() && writer.refusesEarlyDates)
    throw JsonError("Unix epoc starts January 1st, 1970");
  writer.Int(ToUnixSeconds(value));
}

void JsonValue<DateTime>::Read(DateTime& value, const JsonNode& node, JsonReader& reader) {
  if (node.IsNull()) return;
  if (node.GetKind() != Kind::Number || !node.FitsInt64()) {
    // Indexed by the value of Kind, so the order must follow that enumeration. A number gets here
    // only when it doesn't fit an int64, hence "Float".
    static constexpr std::string_view names[] = {"Null",   "Boolean",    "Float",
                                                 "String", "StartArray", "StartObject"};
    reader.Fail("Unexpected token parsing date. Expected Integer, got " +
                std::string(names[static_cast<int>(node.GetKind())]) + ".");
  }
  constexpr std::int64_t year9999 = 253402300799;
  std::int64_t seconds = node.AsInt64();
  if (seconds < -year9999 || seconds > year9999) reader.Fail("the date is out of range");
  reader.Set(value, FromUnixSeconds(seconds));
}

namespace {

// The pointer serves reading and writing alike, so it isn't const, and it must not outlive the
// struct it points into.
struct Part {
  std::string_view name;
  float* value;
};

void WriteParts(std::initializer_list<Part> parts, JsonWriter& writer) {
  writer.BeginObject();
  for (const Part& part : parts) {
    writer.Key(part.name);
    writer.Float(*part.value);
  }
  writer.EndObject();
}

// Names that match no part are skipped, absent parts keep their value, and of a repeated name the
// last one counts.
void ReadParts(std::initializer_list<Part> parts, const JsonNode& node, JsonReader& reader) {
  if (node.IsNull()) return;
  if (node.GetKind() != Kind::Object) reader.FailKind("an object", node);
  for (int i = 0, count = node.Size(); i < count; ++i) {
    for (const Part& part : parts) {
      if (part.name != node.MemberName(i)) continue;
      JsonReader::Step step(reader, part.name);
      ReadJson(*part.value, node.Member(i), reader);
    }
  }
}

}  // namespace

void JsonValue<Vector2>::Write(const Vector2& value, JsonWriter& writer) {
  Vector2 copy = value;
  WriteParts({{"x", &copy.x}, {"y", &copy.y}}, writer);
}
void JsonValue<Vector2>::Read(Vector2& value, const JsonNode& node, JsonReader& reader) {
  // Starting from the current value makes a partial object work: {"y": 5} read onto (1, 2) gives
  // (1, 5).
  Vector2 read = value;
  ReadParts({{"x", &read.x}, {"y", &read.y}}, node, reader);
  reader.Set(value, read);
}

void JsonValue<Vector3>::Write(const Vector3& value, JsonWriter& writer) {
  Vector3 copy = value;
  WriteParts({{"x", &copy.x}, {"y", &copy.y}, {"z", &copy.z}}, writer);
}
void JsonValue<Vector3>::Read(Vector3& value, const JsonNode& node, JsonReader& reader) {
  Vector3 read = value;
  ReadParts({{"x", &read.x}, {"y", &read.y}, {"z", &read.z}}, node, reader);
  reader.Set(value, read);
}

void JsonValue<Quaternion>::Write(const Quaternion& value, JsonWriter& writer) {
  Quaternion copy = value;
  WriteParts({{"x", &copy.x}, {"y", &copy.y}, {"z", &copy.z}, {"w", &copy.w}}, writer);
}
void JsonValue<Quaternion>::Read(Quaternion& value, const JsonNode& node, JsonReader& reader) {
  Quaternion read = value;
  ReadParts({{"x", &read.x}, {"y", &read.y}, {"z", &read.z}, {"w", &read.w}}, node, reader);
  reader.Set(value, read);
}

void JsonValue<Color>::Write(const Color& value, JsonWriter& writer) {
  Color copy = value;
  WriteParts({{"r", &copy.r}, {"g", &copy.g}, {"b", &copy.b}, {"a", &copy.a}}, writer);
}
void JsonValue<Color>::Read(Color& value, const JsonNode& node, JsonReader& reader) {
  Color read = value;
  // Components aren't clamped to 0..1, and a missing "a" keeps the one that was there.
  ReadParts({{"r", &read.r}, {"g", &read.g}, {"b", &read.b}, {"a", &read.a}}, node, reader);
  reader.Set(value, read);
}

}  // namespace ambervine
