#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/log.h"
#include "ui/kit/widget.h"

namespace ambervine::ui {

/// One face of a widget that looks entirely different from state to state.
template <class MODEL>
class StateWidget : public Widget {
 public:
  virtual std::string StateID() const = 0;
  void SetData(const MODEL& model) {
    _model = model;
    Refresh();
  }
  const MODEL& Model() const { return _model; }
  virtual void Refresh() {}
  virtual void OnStateEnter() {}
  virtual void OnStateExit() {}

 private:
  MODEL _model{};
};

/// A face that tells somebody what the player does there.
template <class MODEL, class LISTENER>
class StateWidgetWithListener : public StateWidget<MODEL> {
 public:
  void SetListener(LISTENER* listener) {
    _listener = listener;
    SetListenerInternal(listener);
  }

 protected:
  virtual void SetListenerInternal(LISTENER*) {}
  LISTENER* _listener = nullptr;
};

/// Has one of its faces at a time; they are its parts. `RefreshData` chooses which by `SetState`.
template <class MODEL>
class WidgetWithStates : public Widget {
 public:
  using Face = StateWidget<MODEL>;

  /// For lists.
  void Fill(const MODEL& model) {
    _model = model;
    RefreshData();
  }
  const MODEL& Model() const { return _model; }
  Face* CurrentState() const { return _currentState; }
  bool IsFirstTimeStateSet() const { return _currentState && !_prevState; }

  /// The face that shows already is only refreshed.
  void SetState(std::string_view name) {
    Face* next = Find(name);
    if (!next) {
      return Log::Error("WidgetState with name " + std::string(name) + " could not be found");
    }
    if (next == _currentState) return Refresh();
    if (_currentState) _currentState->OnStateExit();
    _prevState = std::exchange(_currentState, next);
    for (Face* face : Faces()) face->SetShown(face == next);
    next->OnStateEnter();
    Refresh();
    OnStateChanged();
  }
  void Refresh() {
    if (_currentState) _currentState->SetData(_model);
  }
  /// The next state is entered in any case.
  void ResetState() { _currentState = _prevState = nullptr; }
  void OnDisable() override { ResetState(); }

 protected:
  virtual void RefreshData() = 0;
  virtual void OnStateChanged() {}
  std::vector<Face*> Faces() const {
    std::vector<Face*> faces;
    for (Widget* part : Parts()) {
      if (auto* face = dynamic_cast<Face*>(part)) faces.push_back(face);
    }
    return faces;
  }

 private:
  Face* Find(std::string_view name) const {
    for (Face* face : Faces()) {
      if (face->StateID() == name) return face;
    }
    return nullptr;
  }

  MODEL _model{};
  Face* _currentState = nullptr;
  Face* _prevState = nullptr;
};

/// The same with a listener for those of its faces that take one.
template <class MODEL, class LISTENER>
class WidgetWithStatesAndListener : public WidgetWithStates<MODEL> {
 public:
  void SetListener(LISTENER* listener) {
    _listener = listener;
    for (StateWidget<MODEL>* face : this->Faces()) {
      auto* teller = dynamic_cast<StateWidgetWithListener<MODEL, LISTENER>*>(face);
      if (teller) teller->SetListener(listener);
    }
  }

 protected:
  LISTENER* _listener = nullptr;
};

}  // namespace ambervine::ui
