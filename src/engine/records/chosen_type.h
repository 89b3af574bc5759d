#pragma once

#include "engine/records/json_node.h"
#include "engine/records/record_type.h"

namespace ambervine {

/// Which type an object of JSON stands for, by its members.
using TypeChooser = const RecordType& (*)(const JsonNode& object);

bool AddChoice(const RecordType& (*describe)(), TypeChooser choose);

/// For whoever describes a base whose derived types can be told apart so: they are written without
/// "$type", as others may send them, and read by what they have:
///
///     static const bool isToolChosen = ChoosesType<Tool>(&TypeOfTool);
template <class Base>
bool ChoosesType(TypeChooser choose) {
  return AddChoice(
      []() -> const RecordType& { return DescribeRecord(static_cast<const Base*>(nullptr)); },
      choose);
}
/// Null for a base whose types say which they are.
TypeChooser FindChoice(const RecordType& base);

}  // namespace ambervine
