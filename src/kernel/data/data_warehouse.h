#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/table.h"
#include "engine/base/type_key.h"

namespace ambervine::kernel {

/// Models by id. Models refer to each other, and may arrive in any order: those whose references
/// are not there yet wait in a queue and are tried again.
template <class T>
class IWarehouse {
 public:
  virtual ~IWarehouse() = default;
  virtual void Register(const std::string& id, std::shared_ptr<T> model) = 0;
  virtual void Unregister(const std::string& id) = 0;
  virtual bool RegisterAndResolve(const std::string& id, std::shared_ptr<T> model) = 0;
  /// The model of an id, or null.
  virtual std::shared_ptr<T> Find(const std::string& id) const = 0;
  virtual std::vector<std::shared_ptr<T>> Find(
      const std::function<bool(const T&)>& filter) const = 0;
  virtual void Clear() = 0;
  // Each answers whether everything that it tried is resolved.
  virtual bool ResolveReferences(const std::string& id) = 0;
  virtual bool ResolveAllReferences() = 0;
  virtual bool ResolvePending() = 0;
  virtual bool ResolveFailed() = 0;
};

template <class T>
class DataWarehouse : public IWarehouse<T> {
 public:
  void Register(const std::string& id, std::shared_ptr<T> model) override {
    if (_dictionary.contains(id)) {
      Log::Warning("#Warehouse# Model element with id " + id + " is already in warehouse " +
                   Name());
      return;
    }
    _dictionary[id] = model;
    FailedElements.push_back(std::move(model));
  }
  void Unregister(const std::string& id) override {
    std::shared_ptr<T> model = Find(id);
    if (!model) {
      Log::Warning("#Warehouse# Model elemen with id " + id +
                   " is not registered in the warehouse " + Name());
      return;
    }
    _dictionary.erase(id);
    FailedElements.remove(model);
  }
  bool RegisterAndResolve(const std::string& id, std::shared_ptr<T> model) override {
    Register(id, std::move(model));
    return ResolveReferences(id);
  }
  std::shared_ptr<T> Find(const std::string& id) const override {
    const std::shared_ptr<T>* found = _dictionary.Find(id);
    return found ? *found : nullptr;
  }
  std::vector<std::shared_ptr<T>> Find(const std::function<bool(const T&)>& filter) const override {
    std::vector<std::shared_ptr<T>> found;
    for (const auto& [id, model] : _dictionary) {
      if (filter(*model)) found.push_back(model);
    }
    return found;
  }
  void Clear() override {
    _dictionary.clear();
    FailedElements.clear();
  }

  bool ResolveReferences(const std::string& id) override {
    std::shared_ptr<T> model = Find(id);
    bool isResolved = model && ResolveReferences(*model);
    if (isResolved) FailedElements.remove(model);
    return ResolveFailed() || isResolved;
  }
  bool ResolveAllReferences() override {
    FailedElements.clear();
    for (const auto& [id, model] : _dictionary) {
      if (!ResolveReferences(*model)) FailedElements.push_back(model);
    }
    return FailedElements.empty() || ResolveFailed();
  }
  bool ResolvePending() override { return ResolveFailed() || ResolveFailed(); }
  /// Tries each waiting model once; those that fail go to the back.
  bool ResolveFailed() override {
    bool isAllResolved = true;
    for (std::size_t count = FailedElements.size(); count > 0; --count) {
      std::shared_ptr<T> model = FailedElements.front();
      FailedElements.pop_front();
      if (ResolveReferences(*model)) continue;
      isAllResolved = false;
      FailedElements.push_back(std::move(model));
    }
    return isAllResolved;
  }

  // The models in the order of their registration, as pairs of id and model.
  auto begin() const { return _dictionary.begin(); }
  auto end() const { return _dictionary.end(); }
  int Count() const { return static_cast<int>(_dictionary.size()); }
  int PendingCount() const { return static_cast<int>(FailedElements.size()); }

 protected:
  /// Links a model to those that it refers to; false while one is missing.
  virtual bool ResolveReferences(T& /*model*/) { return true; }
  virtual std::string Name() const { return Demangle(typeid(*this).name()); }

 private:
  Table<std::string, std::shared_ptr<T>> _dictionary;
  std::list<std::shared_ptr<T>> FailedElements;  // their references are not resolved yet
};

}  // namespace ambervine::kernel
