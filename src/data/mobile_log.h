// The log on the screen, for developers who play without a terminal.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/base/log.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Sits beside the player's state, disabled until that is complete. From then on it shows the last lines over
/// everything else, without warnings. An error turns all of it red until the next line.
class mobileLog final : public Behaviour {
 public:
  bool showFlag = true;  ///< collect lines and show them
  int logCount = 100;    ///< most lines kept

 protected:
  void workingChanged(bool working) override;

 private:
  void WriteUnityLog(log::Level level, const std::string& message);
  void WriteInLogQueue(const std::string& message);

  std::deque<std::string> logQueue;  ///< oldest first
  Ref<Label> m_ShowLog;
  std::unique_ptr<log::Listener> listener_;
};

}  // namespace game
