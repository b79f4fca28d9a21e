// The tables that the service shares with the game.
#pragma once

#include <string>

#include "data/tables.h"
#include "engine/content/assets.h"

namespace game {

/// Throws when the content has no such table.
template <class Row>
TableRef<Row> serviceTable(const std::string& name, const std::string& bundle = "com/data") {
  const std::shared_ptr<Bundle> data = world().assets().openByName(bundle);
  const TableRef<Row> table = data ? world().assets().table<Row>(*data, name) : nullptr;
  if (!table) throw std::runtime_error("the service needs the table " + name);
  return table;
}

template <class Row>
TableRef<Row> serviceTable(TableRef<Row> Tables::*which) {
  return serviceTable<Row>(assetOf(which));
}

}  // namespace game
