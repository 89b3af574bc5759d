#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/scenery/made_picture.h"
#include "engine/view/easel.h"

namespace ambervine {

/// Makes pictures for an easel on a thread of its own, so that no frame waits for them.
class Workshop {
 public:
  /// Touches only what it holds: it is called on the thread.
  using Make = std::function<MadePicture()>;
  /// Gets it on the main thread, in a later frame; the print is empty if there is nothing to see.
  using Take = std::function<void(Print print, const MadePicture& picture)>;

  explicit Workshop(const Easel& easel) : _easel(easel), _hasCard(easel.HasCard()) {}
  /// What isn't made by then never is.
  ~Workshop();
  Workshop(const Workshop&) = delete;
  Workshop& operator=(const Workshop&) = delete;

  /// Without it an order would wait so long that perhaps nobody wants it any more.
  bool HasRoom() const { return _orders < kMostOrders; }
  void Order(Make make, Take take);
  /// Hands over what is ready.
  void Deliver();

 private:
  static constexpr int kMostOrders = 24;
  struct Work {
    Make make;
    Take take;
    MadePicture picture = {};
    Print print = {};
  };
  void Run();

  const Easel& _easel;
  const bool _hasCard;  // whose prints are made on the main thread
  int _orders = 0;      // that wait, or are ready
  std::mutex _mutex;    // guards all below
  std::condition_variable _hasWork;
  std::deque<Work> _waiting;
  std::vector<Work> _ready;
  bool _isClosing = false;
  std::thread _thread;  // from the first order on
};

}  // namespace ambervine
