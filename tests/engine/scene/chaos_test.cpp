// Everything may happen inside everything: callbacks that create, copy, switch, move and destroy at random.
// Finds what is used after its end, above all in the sanitizers' build.
#include "engine/base/finally.h"
#include "engine/base/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/behaviour.h"
#include "engine/scene/object.h"
#include "engine/scene/pools.h"
#include "support/world_test.h"

namespace eng {
namespace {

// How many calls of interfere() are running inside one another.
int depth = 0;
// The objects that interfere() picks from. Entries may be empty or point to ended objects; the
// first is the original for copies.
std::vector<Ref<Object>> known;

void interfere();

// Interferes from nearly every callback, so that objects change while the engine is still busy
// with them.
class Imp : public Behaviour {
 public:
  Imp() { ++count; }
  ~Imp() override { --count; }
  static inline int count = 0;

 protected:
  void created() override { interfere(); }
  void started() override { start(haunt()); }
  // Reads the other object's name, which touches its memory in the middle of a contact report.
  void contactBegan(const Contact& contact) override { seen += contact.other.object().name(); }
  void contactEnded(const Contact& contact) override {
    seen = contact.other.object().name();
    interfere();
  }
  void workingChanged(bool) override { interfere(); }

 private:
  void frame() override { interfere(); }
  void physicsStep() override { interfere(); }

  Routine haunt() {
    // Interferes once more when the routine ends, also when it is stopped from outside, so changes
    // happen during the clearing up too.
    const Finally last(*this, interfere);
    while (true) {
      co_await seconds(chance().between(0.001f, 0.1f));
      interfere();
      // One time in four it waits for a further routine of its own kind, which builds chains that
      // must end together.
      if (chance().whole(0, 4) == 0) co_await haunt();
    }
  }
  std::string seen;
};

void interfere() {
  // Lets about one call in three through and at most four inside one another; otherwise the
  // callbacks set off here could recurse without end.
  if (depth > 3 || chance().whole(0, 3) > 0) return;
  ++depth;
  // Returns a copy of the Ref, since nested calls may add to the list and move its elements. The
  // range starts at 1, so the original is never picked, and excludes its upper end.
  const auto any = [] { return known[std::size_t(chance().whole(1, int(known.size())))]; };
  const Ref<Object> object = any(), other = any();
  const Ref<Imp> imp = object ? object->get<Imp>() : Ref<Imp>();
  // Above 200 imps it only destroys, which keeps the population bounded.
  if (Imp::count > 200) {
    if (object) object->destroy();
  } else if (!object) {
    known.push_back(known.size() < 60 ? world().create("new") : world().copy(known[0]));
    known.back()->add<Imp>();
  } else {
    switch (chance().whole(0, 12)) {
      case 0:
        object->destroy();
        break;
      case 1:
        if (imp) imp->destroyNow();
        break;
      case 2:
        if (imp) imp->destroy();
        break;
      case 3:
        // An object can't hang below its own descendant; setParent() would throw.
        if (other && !other->isBelow(*object)) object->setParent(other);
        break;
      case 4:
        object->add<Imp>();
        break;
      case 5:
        object->add<SphereCollider>();
        break;
      case 6:
        if (imp) imp->stopRoutines();
        break;
      case 7:
        if (imp) imp->later(0.05f, interfere);
        break;
      case 8:
        object->destroyAfter(0.1f);
        break;
      case 9:
        known.push_back(world().pools().take("pool", known[0], {}));
        break;
      case 10:
        // The object need not come from a pool.
        world().pools().giveBack(object);
        break;
      default:
        object->setActive(!object->activeSelf());
    }
  }
  --depth;
}

class ChaosTest : public WorldTest, public testing::WithParamInterface<int> {};

TEST_P(ChaosTest, NothingIsUsedAfterItsEnd) {
  chance().setSeed(std::uint64_t(GetParam()));
  depth = 0;
  // The empty entries matter: picking one makes interfere() create an object.
  known.assign(20, {});
  const Ref<Object> original = world.create("original");
  known[0] = original;
  original->keepAlive();
  original->add<Imp>();
  original->add<SphereCollider>();
  for (int i = 0; i < 300; ++i) {
    known[0] = original;
    // Shortening the list drops only references; the objects live on in the world.
    if (known.size() > 100) known.resize(20);
    world.frame();
    // Replaces the scene after frames 100, 200 and 300. The original was marked to be kept and
    // survives.
    if (i % 100 == 99) world.loadScene("next", [](auto&) { return true; });
  }
}

// Seeds 1 to 19, as Range leaves out its end.
INSTANTIATE_TEST_SUITE_P(Seeds, ChaosTest, testing::Range(1, 20));

}  // namespace
}  // namespace eng
