/*
 * Tests how objects are built from JSON in bundles and resources, and how their references and
 * click actions are resolved. Sources supplies a folder with the given files, and the fixture
 * starts a world on it. Tests then fetch a template and copy it into the scene, load a whole
 * scene, or open a bundle by path. UI_Shop and Stall are the behaviours whose fields are filled on
 * the way. StreetTest swaps the shop files for a small scene and reuses the rest of the fixture.
 */
#include "engine/content/actions.h"
#include "engine/content/description.h"
#include "engine/io/files.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"
#include "support/sources.h"
#include "support/world_test.h"

namespace eng {
namespace {

// Its reference fields are each found in a different way, by path, by name, by numbered names or
// by a template's name. The called field tells which action ran last: the number given to CallMe,
// -1 for BtnClose, 0 for none.
class UI_Shop final : public Behaviour {
 public:
  Ref<Label> tx_des, tx_price;
  Ref<Object> window;
  // Grows to fit the children btn_buy_0, btn_buy_1 and so on, in the order of their numbers.
  std::vector<Ref<Button>> btn_buy;
  // Filled from the children of "stars" that have an Image; places left over stay empty.
  std::array<Ref<Image>, 3> stars;
  Ref<Group> extra;
  Ref<Object> offerPattern;
  int size = 0;

  int called = 0;
  void CallMe(int number) { called = number; }
  void BtnClose() { called = -1; }
};
BEHAVIOUR(UI_Shop) {
  FIELD(tx_des);
  FIELD(tx_price);
  FIELD(window);
  FIELD(btn_buy);
  FIELD(stars);
  // Nothing in the shop template is called extra, so this reference stays empty.
  FIELD(extra).optional();
  FIELD(offerPattern);
  FIELD(size);
  ACTION(CallMe);
  ACTION(BtnClose);
}

// The files cover the awkward cases: two objects named tx_des, a tx_price without a label above
// one that has it, a child of "stars" that is no image, and a sprite that lives in another bundle.
// The offer template lies in a subfolder but is referred to by its bare name.
const SourceFiles kShop = {
    {"resources/templates/button.json", R"json({
      "size": [200, 48], "Image": {"shape": "button secondary"}, "Button": {},
      "children": [{"name": "text", "anchors": "stretch", "Label": {"text": "OK", "bold": true}}]
    })json"},
    {"shop/templates/offers/offer.json", R"json({ "Image": {"sprite": "coin"}, "active": false })json"},
    {"icon/icon_item/sprites/money.json", R"json([{"name": "coin", "glyph": "coins"}])json"},
    {"shop/templates/UI_Shop.json", R"json({
      // The first thing a player buys from.
      "size": [800, 500], "anchors": "top left", "at": [16, -16],
      "UI_Shop": { "size": 3, "tx_des": "Side/tx_des", "offerPattern": "offer" },
      "children": [
        { "name": "tx_des", "Label": {"text": "wrong one"} },
        { "name": "window", "children": [
          { "name": "tx_price" },  // no label: not meant
          { "name": "Inner", "children": [{ "name": "tx_price", "Label": {"text": "300"} }] } ] },
        { "name": "Side", "layer": 5, "children": [{ "name": "tx_des", "Label": {"text": "right one"} }] },
        { "name": "btn_buy_0", "use": "button" },
        { "name": "btn_buy_1", "use": "button",
          "text": "Buy", "click": "UI_Shop.CallMe(7)",
          "children": [{ "name": "mark", "Image": {"enabled": false} }] },
        { "name": "stars", "children": [{ "Image": {} }, { "Label": {} }, { "Image": {} }] }
      ]
})json"}};

class ObjectsTest : public WorldTest {
 protected:
  explicit ObjectsTest(const SourceFiles& files = kShop) : ObjectsTest(std::make_unique<Sources>(files)) {}
  // The base class is initialised before the member, so files still owns the sources when folder()
  // is called, and the move comes afterwards.
  explicit ObjectsTest(std::unique_ptr<Sources> files)
      : WorldTest({.dataFolder = "", .bundleFolders = {files->folder()}}), sources(std::move(files)) {}

  std::unique_ptr<Sources> sources;
};

TEST_F(ObjectsTest, TemplatesHaveWhatTheirFileSays) {
  const auto bundle = world.assets().openByName("shop");
  // Neither the case nor the ending of the name matters: both spellings give the very same
  // template.
  const Ref<Object> pattern = world.assets().objectTemplate(*bundle, "ui_shop.any");
  EXPECT_EQ(pattern, world.assets().objectTemplate(*bundle, "UI_Shop"));
  // A template is not part of the scene; only its copy is.
  EXPECT_FALSE(world.find("UI_Shop", true));

  const Ref<Object> object = world.copy(pattern);
  EXPECT_EQ(object->name(), "UI_Shop(Clone)");
  // "top left" sets the anchor and the pivot together, and y points up, so the top is 1.
  EXPECT_EQ(object->rect().anchorMin, Vec2(0, 1));
  EXPECT_EQ(object->rect().pivot, Vec2(0, 1));
  EXPECT_EQ(object->child("Side")->child(0)->layer, 5);
  EXPECT_EQ(object->child("stars")->rect().position, Vec2(0, 0));

  const UI_Shop& shop = *object->get<UI_Shop>();
  EXPECT_EQ(shop.size, 3);
  // A search by name alone could have met the "wrong one" first; the path "Side/tx_des" in the
  // file decides.
  EXPECT_EQ(shop.tx_des->text, "right one");
  // The outer tx_price has no Label, so the search goes on to the one inside Inner.
  EXPECT_EQ(shop.tx_price->text, "300");
  EXPECT_EQ(shop.window, object->child("window"));
  EXPECT_EQ(shop.offerPattern, world.assets().objectTemplate(*bundle, "offer"));
  EXPECT_EQ(shop.offerPattern->get<Image>()->sprite->glyph, "coins");  // from a bundle that isn't open
  EXPECT_FALSE(shop.extra);
  ASSERT_EQ(shop.btn_buy.size(), 2u);
  EXPECT_EQ(&shop.btn_buy[1]->object(), object->child("btn_buy_1").get());
  // Child 1 of "stars" has a Label and no Image and is passed over, so child 2 becomes star 1 and
  // nothing is left for star 2.
  EXPECT_EQ(&shop.stars[1]->object(), object->child("stars")->child(2).get());
  EXPECT_FALSE(shop.stars[2]);
}

TEST_F(ObjectsTest, UsedTemplatesAreChangedWhereTheFileSaysSo) {
  const auto bundle = world.assets().openByName("shop");
  const Ref<Object> object = world.copy(world.assets().objectTemplate(*bundle, "UI_Shop"));
  const Ref<Object> button = object->child("btn_buy_1");
  EXPECT_EQ(button->rect().size, Vec2(200, 48));
  // The template's own "text" child comes first and the added "mark" after it.
  ASSERT_EQ(button->childCount(), 2);
  // "text" in the using file replaces the label's words, while bold still comes from the template.
  EXPECT_EQ(button->child(0)->get<Label>()->text, "Buy");
  EXPECT_TRUE(button->child(0)->get<Label>()->bold);
  EXPECT_FALSE(button->child(1)->get<Image>()->enabled());
  EXPECT_EQ(object->child("btn_buy_0")->getBelow<Label>()->text, "OK");

  // Pressing runs "UI_Shop.CallMe(7)", which has to find the shop on an object above the button.
  button->get<Button>()->press();
  EXPECT_EQ(object->get<UI_Shop>()->called, 7);
}

TEST_F(ObjectsTest, ActionsAreFoundAboveAndThenInTheScene) {
  const auto shopOn = [&](const char* name, const Ref<Object>& parent = {}) {
    return Ref<UI_Shop>(world.create(name, parent)->add<UI_Shop>());
  };
  const Ref<UI_Shop> first = shopOn("first"), outer = shopOn("outer");
  const Ref<Object> middle = world.create("middle", outer->object());
  const Ref<Object> button = world.create("button", middle);
  // Switched off to show that the search through the scene finds inactive objects too.
  first->object().setActive(false);

  // The search climbs from the button past middle, which has no shop, to outer.
  EXPECT_TRUE(callAction(*button, "UI_Shop.CallMe", "4"));
  EXPECT_EQ(outer->called, 4);
  // BtnClose takes no parameter, so the text given with it has no effect.
  EXPECT_TRUE(callAction(*button, "BtnClose", "ignored"));
  EXPECT_EQ(outer->called, -1);
  const Ref<Object> alone = world.create("alone");
  // The number in brackets wins over the one given separately, so 5 arrives and not 4.
  EXPECT_TRUE(callAction(*alone, "UI_Shop.CallMe(5)", "4"));
  EXPECT_EQ(first->called, 5);
  // Without a class name the action is looked for on the objects above and not in the scene, and
  // alone has none above it.
  EXPECT_FALSE(callAction(*alone, "BtnClose", ""));
  expectError("first (UI_Shop): expected a whole number, found \"five\"");
  // True means that the action was found. The unreadable number is logged as an error against the
  // behaviour, not told by the result.
  EXPECT_TRUE(callAction(*alone, "UI_Shop.CallMe(five)", ""));
}

class Stall final : public Behaviour {
 public:
  Ref<Object> window;
};
BEHAVIOUR(Stall) {
  FIELD(window);
}

class StreetTest : public ObjectsTest {
 protected:
  // The Market object refers to "Canvas/board", which belongs to another root of the scene, so the
  // reference needs objects outside its own tree.
  StreetTest()
      : ObjectsTest({{"resources/templates/board.json", R"json({ "size": [800, 500] })json"},
                     {"resources/scenes/Street.json", R"json([
                        { "name": "Canvas", "Canvas": {}, "children": [{ "use": "board" }] },
                        { "name": "Market", "position": [0, 0, 4], "Stall": { "window": "Canvas/board" } } ])json"}}) {
  }
};

TEST_F(StreetTest, ScenesAreLoadedWithReferencesAcrossTheirObjects) {
  const auto load = world.loadScene("Street");
  // Loading goes on over several frames; the limit of ten keeps the test from hanging if it never
  // ends.
  for (int i = 0; !load->done && i < 10; ++i) world.frame();
  ASSERT_FALSE(load->failed);
  // The child has no name in the scene file and takes "board" from its template.
  EXPECT_EQ(world.find("Market")->get<Stall>()->window, world.find("Canvas")->child(0));
  EXPECT_TRUE(world.find("board")->hasRect());
}

TEST_F(StreetTest, BundlesCanLieInsideOthersAndBeClosed) {
  const std::string file = sources->folder() + "/pack";
  // The leading text is 14 bytes long, which is the offset given to open() below. Without it the
  // file doesn't begin as a bundle, and opening gives null.
  writeFile(file, "something else" +
                      packBundle({{"sprites/many.json", R"json([{"name": "Sword", "glyph": "sword"}])json"},
                                  {"files/words.txt", std::string(5000, 'x')}}));
  EXPECT_EQ(world.assets().open(file), nullptr);
  EXPECT_EQ(world.assets().open(sources->folder() + "/missing"), nullptr);
  auto bundle = world.assets().open(file, 14);
  ASSERT_TRUE(bundle);
  // The names come back sorted, not in the order in which they were packed.
  EXPECT_EQ(bundle->names(), (std::vector<std::string>{"files/words.txt", "sprites/many.json"}));
  EXPECT_EQ(bundle->bytes("files/Words.txt"), std::string(5000, 'x'));
  // The bundle is let go before the sprite is used, so the sprite must not depend on it staying
  // open.
  const SpriteRef sprite = world.assets().sprite(*bundle, "sword.png");
  bundle.reset();
  EXPECT_EQ(sprite->glyph, "sword");

  int frames = 0;
  std::shared_ptr<Bundle> later;
  world.assets().openLater(file, 14, world.create("owner"), [&](auto opened) { later = opened; });
  for (; !later && frames < 10; ++frames) world.frame();
  // The bundle is handed over during the second frame, neither inside the call nor in the first
  // frame.
  EXPECT_EQ(frames, 2);
}

}  // namespace
}  // namespace eng
