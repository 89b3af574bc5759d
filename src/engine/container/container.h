#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/type_key.h"
#include "engine/container/binding_id.h"
#include "engine/container/inject.h"

namespace ambervine {

/// A service that wants a call once its container is complete; see `Container::Start`.
class Initializable {
 public:
  virtual void Initialize() = 0;

 protected:
  ~Initializable() = default;
};

/// A service that wants a call every frame, once its container has started.
class Tickable {
 public:
  virtual void Tick() = 0;

 protected:
  ~Tickable() = default;
};

/// A service that wants a call before anything of its container is destroyed.
class Disposable {
 public:
  virtual void Dispose() = 0;

 protected:
  ~Disposable() = default;
};

/// What one call of `Single`, `Transient` or `Instance` said; refined by the calls below.
class Binding {
 public:
  Binding& WithId(BindingId id);
  /// Gives way to any other binding of the same type and id, whichever comes first: a neutral
  /// stand-in for a service whose owner may not be installed.
  Binding& AsDefault();
  /// Takes the place of an earlier binding of the same type and id, which would be an error
  /// otherwise: a test's fake, say.
  Binding& Instead() {
    _isInstead = true;
    return *this;
  }
  /// One among several that want to hear of the same events; see `Listeners`.
  Binding& AsListener() {
    _isOneOfMany = true;
    return *this;
  }
  /// Makes the service when the container starts, even if nobody needs it yet.
  Binding& AtOnce() {
    _isAtOnce = true;
    return *this;
  }

 private:
  friend class Container;
  struct Offer {
    TypeKey type;
    void* (*cast)(void* instance);
  };
  /// The instance as one of the types that it is offered under.
  void* As(TypeKey type, void* instance) const;

  std::vector<Offer> _offers;
  TypeKey _made = nullptr;
  BindingId _id;
  bool _isDefault = false;
  bool _isInstead = false;
  bool _isOneOfMany = false;
  bool _isSingle = true;
  bool _isAtOnce = false;
  bool _isBeingMade = false;
  void* _instance = nullptr;
  void* (*_make)(Container&) = nullptr;
  void (*_destroy)(void*) = nullptr;
  Initializable* (*_asInitializable)(void*) = nullptr;
  Tickable* (*_asTickable)(void*) = nullptr;
  Disposable* (*_asDisposable)(void*) = nullptr;
};

/// The services of the application or of a scene. It makes them when they are first needed, owns
/// them, and hands them out by the types they were bound under. What it lacks, its parent answers.
/// Two bindings of one type and id are an error that `Start` names; the last one counts.
class Container {
 public:
  explicit Container(Container* parent = nullptr);
  /// Closes first.
  ~Container();
  Container(const Container&) = delete;
  Container& operator=(const Container&) = delete;
  Container* Parent() const { return _parent; }

  /// One shared T, offered under each type of `As`, or as T itself when none is named.
  template <class T, class... As>
  Binding& Single() {
    return Add<T, As...>(&MakeErased<T>, true, nullptr);
  }
  /// A fresh T for every member that asks. The container keeps them until it closes.
  template <class T, class... As>
  Binding& Transient() {
    return Add<T, As...>(&MakeErased<T>, false, nullptr);
  }
  /// A further role of the T that is bound somewhere: it is also found as `As` under this id.
  template <class T, class As>
  Binding& Role(BindingId id) {
    return AddAlias<T, As>().WithId(std::move(id));
  }
  /// Neutral stand-ins for services whose owners may not be installed.
  template <class... Ports>
  void Defaults() {
    (Single<Ports>().AsDefault(), ...);
  }
  /// A T that belongs to another service, and that an operation finds there.
  template <class T, T& (*find)(Container&)>
  Binding& Part(BindingId id) {
    Binding& binding = AddBinding(KeyOf<T>());
    binding._make = [](Container& container) -> void* { return &find(container); };
    Offer(binding, KeyOf<T>(), [](void* made) { return made; });
    return binding.WithId(std::move(id));
  }
  /// One T among several that want to hear of the same events; see `Listeners`. Binds T, too, if
  /// nobody has.
  template <class T, class As>
  void Listener() {
    if (!_byType.contains(KeyOf<T>())) Single<T>();
    AddAlias<T, As>().AsListener();
  }
  /// An object that somebody else owns and that outlives this container's use.
  template <class... As, class T>
  Binding& Instance(T& instance) {
    return Add<T, As...>(nullptr, true, &instance);
  }

  /// A value, such as a settings record, that the container takes over.
  template <class... As, class T>
  Binding& Keep(T value) {
    T* kept = new T(std::move(value));
    Binding& binding = Add<T, As...>(nullptr, true, kept);
    binding._destroy = [](void* made) { delete static_cast<T*>(made); };
    _made.push_back({kept, &binding});
    return binding;
  }

  /// Runs an installer: any object with `void InstallBindings(Container&) const`.
  template <class Installer>
  void Install(const Installer& installer = {}) {
    installer.InstallBindings(*this);
  }

  /// The service bound as T; throws `MissingBinding` when there is none.
  template <class T>
  T& Get(const BindingId& id = {}) {
    return *static_cast<T*>(FindRequired(KeyOf<T>(), id, nullptr));
  }
  /// The service bound as T, or null.
  template <class T>
  T* Find(const BindingId& id = {}) {
    return static_cast<T*>(Find(KeyOf<T>(), id));
  }

  /// The ids under which T is bound here.
  template <class T>
  std::vector<BindingId> IdsOf() const {
    return IdsOf(KeyOf<T>());
  }

  /// A fresh T that the caller owns, with working `Inject` members. See also `Factory`.
  template <class T, class... Args>
  std::unique_ptr<T> Make(Args&&... args) {
    Construction scope(*this, KeyOf<T>());
    return std::make_unique<T>(std::forward<Args>(args)...);
  }

  /// Makes the services that want calls or that were bound with `AtOnce`, and initialises them, in
  /// the order of binding.
  void Start();
  /// Calls every `Tickable`, in the order of binding.
  void Tick();
  /// Disposes the services in reverse order of their making, then destroys them in that order.
  /// Nothing new is made from then on.
  void Close();

  /// Makes every service once and lists what they need and nobody bound, one readable line each.
  std::vector<std::string> MissingBindings();

  /// While it lives, `Inject` members that get constructed belong to this container.
  class Construction {
   public:
    Construction(Container& container, TypeKey consumer);
    ~Construction();
    Construction(const Construction&) = delete;
    Construction& operator=(const Construction&) = delete;

   private:
    friend class detail::Dependency;
    friend class detail::ListenersOfType;
    friend class Container;
    friend Container& detail::ContainerUnderConstruction();
    Container& _container;
    TypeKey _consumer;
    Construction* _outer;
  };

 private:
  friend class detail::Dependency;
  friend class detail::ListenersOfType;

  template <class T, class As>
  Binding& AddAlias() {
    Binding& binding = AddBinding(KeyOf<T>());
    binding._make = [](Container& container) -> void* {
      return static_cast<As*>(&container.Get<T>());
    };
    Offer(binding, KeyOf<As>(), [](void* made) { return made; });
    return binding;
  }
  template <class T>
  static void* MakeErased(Container& container) {
    return container.Make<T>().release();
  }
  template <class T, class... As>
  Binding& Add(void* (*make)(Container&), bool isSingle, void* instance) {
    Binding& binding = AddBinding(KeyOf<T>());
    binding._make = make;
    binding._isSingle = isSingle;
    binding._instance = instance;
    if (make) binding._destroy = [](void* made) { delete static_cast<T*>(made); };
    if constexpr (std::is_base_of_v<Initializable, T>) {
      binding._asInitializable = [](void* made) -> Initializable* { return static_cast<T*>(made); };
    }
    if constexpr (std::is_base_of_v<Tickable, T>) {
      binding._asTickable = [](void* made) -> Tickable* { return static_cast<T*>(made); };
    }
    if constexpr (std::is_base_of_v<Disposable, T>) {
      binding._asDisposable = [](void* made) -> Disposable* { return static_cast<T*>(made); };
    }
    if constexpr (sizeof...(As) == 0) {
      Offer(binding, KeyOf<T>(), [](void* made) { return made; });
    } else {
      (Offer(binding, KeyOf<As>(),
             [](void* made) -> void* { return static_cast<As*>(static_cast<T*>(made)); }),
       ...);
    }
    return binding;
  }

  Binding& AddBinding(TypeKey made);
  std::vector<BindingId> IdsOf(TypeKey type) const;
  std::vector<void*> ListenersOf(TypeKey type);
  void ReportDoubles() const;
  void Offer(Binding& binding, TypeKey type, void* (*cast)(void*));
  void* Find(TypeKey type, const BindingId& id);
  void* FindRequired(TypeKey type, const BindingId& id, TypeKey consumer);
  Binding* FindBinding(TypeKey type, const BindingId& id, Container** owner);
  void* InstanceOf(Binding& binding);

  struct Made {
    void* instance;
    Binding* binding;
  };
  Container* _parent;
  std::vector<std::unique_ptr<Binding>> _bindings;
  std::unordered_map<TypeKey, std::vector<Binding*>> _byType;
  std::vector<Made> _made;
  std::vector<Made> _ticked;
  std::vector<const detail::Dependency*>* _recordedNeeds = nullptr;
  bool _isClosed = false;
};

}  // namespace ambervine
