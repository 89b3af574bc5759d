#pragma once

#include <string>
#include <vector>

#include "engine/records/json_node.h"
#include "engine/records/value.h"

namespace ambervine {

/// Makes a compact text.
class JsonTextWriter final : public JsonWriter {
 public:
  void Null() override { Raw("null"); }
  void Bool(bool value) override { Raw(value ? "true" : "false"); }
  void Int(std::int64_t value) override;
  void Uint(std::uint64_t value) override;
  void Float(float value) override;  // the shortest text that reads back as the same value
  void Double(double value) override;
  void Text(std::string_view value) override;
  void BeginObject() override { Open('{'); }
  void Key(std::string_view name) override;
  void EndObject() override { Close('}'); }
  void BeginList() override { Open('['); }
  void EndList() override { Close(']'); }

  std::string Take() { return std::move(_text); }

 private:
  void Separate();
  void Raw(std::string_view value);
  void Quote(std::string_view value);
  void Open(char bracket);
  void Close(char bracket);
  template <class T>
  void Number(T value);

  std::string _text;
  bool _needsComma = false;
};

/// Makes the `Value` that the text would be read as.
class ValueWriter final : public JsonWriter {
 public:
  void Null() override { Add({}); }
  void Bool(bool value) override { Add(value); }
  void Int(std::int64_t value) override { Add(value); }
  void Uint(std::uint64_t value) override;
  void Float(float value) override;
  void Double(double value) override;
  void Text(std::string_view value) override { Add(std::string(value)); }
  void BeginObject() override { _open.emplace_back(); }
  void Key(std::string_view name) override;
  void EndObject() override { Close(&Open::members); }
  void BeginList() override { _open.emplace_back().isList = true; }
  void EndList() override { Close(&Open::items); }

  Value Take() { return std::move(_value); }

 private:
  /// A list or an object that isn't whole yet.
  struct Open {
    bool isList = false;
    Value::List items;
    Value::Object members;  // the last one waits for its value
  };
  void Add(Value value);
  template <class Parts>
  void Close(Parts Open::*parts);

  std::vector<Open> _open;
  Value _value;
};

}  // namespace ambervine
