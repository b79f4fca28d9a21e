/*
 * Builds a canvas with one text label the first time the component works with showFlag set, then
 * subscribes to the log. Accepted messages pass through a bounded queue, from which the label's
 * text is rebuilt.
 */
#include "data/mobile_log.h"

#include "engine/content/description.h"
#include "engine/ui/canvas.h"

namespace game {

namespace {

constexpr int kOverAllCanvases = 10'000;
constexpr Vec2 kSize{1000, 1000};
constexpr Vec2 kUpperLeft{0, 1};

}  // namespace

BEHAVIOUR(mobileLog) {
  FIELD(showFlag);
  FIELD(logCount);
}

void mobileLog::workingChanged(bool working) {
  // Once listener_ is set, enabling the component again returns here, so there is just one canvas
  // and one subscription.
  if (!working || listener_ || !showFlag) return;
  const Ref<Object> canvas = world().create("mobileLog", object());
  canvas->add<Canvas>().order = kOverAllCanvases;
  const Ref<Object> text = world().create("text", canvas);
  text->setRect({.anchorMin = kUpperLeft, .anchorMax = kUpperLeft, .pivot = kUpperLeft, .size = kSize});
  Label& label = text->add<Label>();
  label.size = 18;
  label.vertical = Label::Vertical::Top;
  label.shrinks = false;
  m_ShowLog = label;
  listener_ = std::make_unique<log::Listener>(
      [this](log::Level level, const std::string& message) { WriteUnityLog(level, message); });
}

void mobileLog::WriteUnityLog(log::Level level, const std::string& message) {
  // WriteInLogQueue uses m_ShowLog without a test of its own and relies on this one.
  if (level == log::Level::Warning || !showFlag || !m_ShowLog) return;
  m_ShowLog->color = level == log::Level::Error ? Color{1, 0, 0} : Color{};
  WriteInLogQueue(message);
}

void mobileLog::WriteInLogQueue(const std::string& message) {
  // With logCount at 100, the 101st message drops the oldest.
  logQueue.push_back(message);
  while (int(logQueue.size()) > logCount) logQueue.pop_front();
  m_ShowLog->text.clear();
  for (const std::string& line : logQueue) m_ShowLog->text += "\n" + line;
}

}  // namespace game
