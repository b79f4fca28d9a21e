/*
 * Masks banned words in the text input on the same object, on each change of the text; for
 * languages without a list the text stays as typed.
 */
#include "ui/block_text_manager.h"

#include "backend/play_fab_manager.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "engine/ui/widgets.h"

namespace game {

BEHAVIOUR(BlockTextManager) {}

void BlockTextManager::started() {
  object().get<TextInput>()->onChange.add(*this, [this](const std::string& typed) { OnValueChanged(typed); });
}

void BlockTextManager::OnValueChanged(const std::string& typed) {
  // Loaded at the first change and kept, so a later change of language doesn't swap the list.
  if (words.empty() && PlayFabManager::language == "Chinese") SetBadWords_CN();
  if (words.empty() && PlayFabManager::language == "Chinese (Taiwan)") SetBadWords_CNTW();
  std::string masked = typed;
  for (const std::string& word : words) {
    const std::string mask(std::size_t(utf16Length(word)), '*');
    // Goes on behind the mask just written.
    for (std::size_t at = 0; (at = masked.find(word, at)) != std::string::npos; at += mask.size())
      masked.replace(at, word.size(), mask);
  }
  if (masked != typed) object().get<TextInput>()->set(masked);
}

}  // namespace game
