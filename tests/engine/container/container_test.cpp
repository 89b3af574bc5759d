/*
 * Checks how services are bound to types, found again and handed to the classes that need them. A
 * class declares its needs as Inject, Listeners or Factory members, and the container it is made
 * by fills them from its bindings or those of its parent. Bindings can be told apart by an id,
 * give way to others, or add further roles to a service. Start reports faulty bindings and begins
 * the life of the services, and destroying the container ends it in reverse order.
 */
#include "engine/container/container.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/container/factory.h"

namespace ambervine {
namespace {

struct IBank {
  virtual ~IBank() = default;
  virtual int Money() = 0;
};
struct IShop {
  virtual ~IShop() = default;
  virtual int Price() = 0;
};

// Bank and Shop each hold the other, so neither can be complete before the other is made. The
// price of 3 taken from 10 gives the 7 expected below.
struct Bank final : IBank {
  Inject<IShop> shop;
  int money = 10;
  int Money() override { return money - shop->Price(); }
};
struct Shop final : IShop {
  Inject<IBank> bank;
  int Price() override { return 3; }
};
struct FixedPrice final : IShop {
  explicit FixedPrice(int price = 0) : price(price) {}
  int price;
  int Price() override { return price; }
};
enum class eCurrency { Coins, Gems };

TEST(Container, ServicesReferToEachOtherInCircles) {
  Container container;
  // The first type is the one that is made, and the others are those it is found under. Both lead
  // to the same object.
  container.Single<Bank, Bank, IBank>();
  container.Single<Shop, IShop>();

  EXPECT_EQ(container.Get<IBank>().Money(), 7);
  EXPECT_EQ(&container.Get<IBank>(), &container.Get<Bank>());
}

TEST(Container, TellsBindingsApartById) {
  // An id may be a value of an enum or a text, and a need without one gets the binding without an
  // id.
  struct Customer {
    Inject<IShop> usual;
    Inject<IShop> coins{eCurrency::Coins};
    Inject<IShop> gems{eCurrency::Gems};
    Inject<IShop> text{"corner"};
  };
  FixedPrice usual(1), coins(2), gems(3), corner(4);
  Container container;
  container.Instance<IShop>(usual);
  container.Instance<IShop>(coins).WithId(eCurrency::Coins);
  container.Instance<IShop>(gems).WithId(eCurrency::Gems);
  container.Instance<IShop>(corner).WithId("corner");

  auto customer = container.Make<Customer>();
  EXPECT_EQ(customer->usual->Price(), 1);
  EXPECT_EQ(customer->coins->Price(), 2);
  EXPECT_EQ(customer->gems->Price(), 3);
  EXPECT_EQ(customer->text->Price(), 4);
}

TEST(Container, AChildInheritsAndADefaultGivesWay) {
  FixedPrice neutral(0), real(8);
  Container application;
  Container scene(&application);
  // The default stands in the nearer container, yet it yields to a binding that the parent
  // receives later, even after the default has been handed out.
  scene.Instance<IShop>(neutral).AsDefault();
  EXPECT_EQ(scene.Get<IShop>().Price(), 0);
  application.Instance<IShop>(real);
  EXPECT_EQ(scene.Get<IShop>().Price(), 8);
}

TEST(Container, NamesWhatIsBoundTwice) {
  LogCapture log;
  FixedPrice first(1), second(2), fake(3);
  Container container;
  container.Instance<IShop>(first);
  // Takes the place of the first binding, so it does not count as a duplicate. The binding with an
  // id does not clash either.
  container.Instance<IShop>(fake).Instead();
  container.Instance<IShop>(second).WithId("corner");
  container.Start();
  EXPECT_TRUE(log.Count(LogLevel::Error) == 0);
  EXPECT_EQ(container.Get<IShop>().Price(), 3);

  // Now a further plain binding stands beside the earlier ones, which Start reports once.
  container.Instance<IShop>(second);
  container.Start();
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
  EXPECT_TRUE(log.Has(LogLevel::Error, "IShop is bound twice"));
}

TEST(Container, NamesARoleOfAClassThatNobodyHasBound) {
  LogCapture log;
  Container application;
  Container scene(&application);
  // A role only gives a service another type and id to be found under. Shop itself is bound
  // nowhere yet, so the role leads to nothing.
  scene.Role<Shop, IShop>("corner");
  scene.Start();
  EXPECT_TRUE(log.Has(LogLevel::Error, "IShop with the id corner is a role of ambervine::"));
  application.Single<Shop>();
  scene.Start();
  // A binding in the parent is enough for the role, so the second Start adds no error.
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

TEST(Container, ServicesPlayFurtherRolesAndSeveralListen) {
  // Static, because the local classes below cannot use ordinary variables of the function. It is
  // therefore set back on each run.
  static int asked;
  asked = 0;
  struct ICloses {
    virtual ~ICloses() = default;
    virtual void OnClose(int hour) = 0;
  };
  struct Baker final : ICloses, IShop {
    void OnClose(int hour) override { asked += hour; }
    int Price() override { return 5; }
  };
  struct Butcher final : ICloses {
    void OnClose(int hour) override { asked += 10 * hour; }
  };
  struct Street {
    Listeners<ICloses> shops;
    // Nobody listens as a bank, and Street can be made all the same.
    Listeners<IBank> banks;
  };
  Container container;
  container.Single<Baker>();
  container.Role<Baker, IShop>("baker");
  container.Listener<Baker, ICloses>();
  container.Listener<Butcher, ICloses>();

  EXPECT_EQ(container.Get<IShop>("baker").Price(), 5);
  // The role was given with an id, so asking without one finds nothing.
  EXPECT_EQ(container.Find<IShop>(), nullptr);
  auto street = container.Make<Street>();
  street->shops.Tell(&ICloses::OnClose, 2);
  // The hour 2 counts once for the baker and ten times for the butcher: 2 + 20 = 22.
  EXPECT_EQ(asked, 22);
}

TEST(Container, TransientsAreFreshAndFactoriesTakeArguments) {
  struct Street {
    Inject<IShop> first, second;
    Factory<FixedPrice> shops;
  };
  Container container;
  container.Transient<Shop, IShop>();
  auto street = container.Make<Street>();
  // Two members get two shops, but one member keeps the shop it got, however often it is asked.
  EXPECT_NE(street->first.Get(), street->second.Get());
  EXPECT_EQ(street->first.Get(), street->first.Get());
  EXPECT_EQ(street->shops.Create(12)->Price(), 12);
}

TEST(Container, NamesWhatNobodyBound) {
  struct Needy {
    Inject<IBank> bank;
    Inject<IShop> shop{"corner", Need::Optional};
  };
  Container container;
  container.Single<Needy>();
  auto missing = container.MissingBindings();
  // The optional shop is absent too, but only the bank is reported.
  ASSERT_EQ(missing.size(), 1u);
  EXPECT_NE(missing[0].find("IBank, needed by"), std::string::npos) << missing[0];

  Needy& needy = container.Get<Needy>();
  EXPECT_FALSE(needy.shop);
  // Making the object succeeds without the bank, and the exception comes when the missing service
  // is used.
  EXPECT_THROW(needy.bank->Money(), MissingBinding);

  container.Role<Shop, IShop>("corner");
  try {
    container.Get<IShop>("corner");
    ADD_FAILURE() << "a role alone makes no shop";
  } catch (const MissingBinding& problem) {
    EXPECT_NE(std::string(problem.what()).find("under other types only"), std::string::npos);
  }
}

struct Recorder {
  std::vector<std::string> calls;
};
// The number makes each service a type of its own, so that they can be bound side by side and told
// apart in the record.
template <int N>
struct Service final : Initializable, Tickable, Disposable {
  Inject<Recorder> recorder;
  void Initialize() override { recorder->calls.push_back("start " + std::to_string(N)); }
  void Tick() override { recorder->calls.push_back("tick " + std::to_string(N)); }
  void Dispose() override { recorder->calls.push_back("dispose " + std::to_string(N)); }
};

TEST(Container, StartsInOrderAndDisposesInReverseBeforeAnythingIsFreed) {
  // Lives outside the block, since the services still write to it while the container is
  // destroyed.
  Recorder recorder;
  {
    Container container;
    container.Instance(recorder);
    container.Single<Service<1>>();
    container.Single<Service<2>>();
    container.Start();
    container.Tick();
  }
  EXPECT_EQ(recorder.calls, (std::vector<std::string>{"start 1", "start 2", "tick 1", "tick 2",
                                                      "dispose 2", "dispose 1"}));
}

}  // namespace
}  // namespace ambervine
