// Cores that are about to be used up: a list of those that will do, and the places that some of them take.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// A press on a core in the list puts it into the next place, a press on one there takes it back. Nothing
/// changes for the player.
class CorePicker final : public Behaviour {
 public:
  Ref<Object> coreGrid;
  std::vector<Ref<Object>> slots;
  Ref<Object> tx_noCore;  ///< shown when no core will do

  Event<> changed;

  /// Lists the player's cores anew, the finest first, and empties the places, of which `places` are shown.
  void List(int places, const std::function<bool(int row, int quality)>& willDo);
  const std::vector<std::string>& chosen() const { return chosen_; }

 private:
  /// Puts a core into the next place, or tells why it can't be used.
  void UpBook(const std::string& core);
  /// Takes it back from there.
  void DownBook(std::size_t place);
  void showAll();

  std::size_t places_ = 0;
  std::vector<std::string> listed_, chosen_;  ///< keys of cores
};

}  // namespace game
