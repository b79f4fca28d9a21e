// How the game asks its service.
//
//   ask(calls::BuyPosition{id}, *this, [this] { ... });
//   tell(calls::SaveLevelOpen{level, stars}, save, [](const calls::Rewards& won) { ... });
//
// What a call changes in the player's account is entered into SaveManager before its answer arrives, so
// nobody books it a second time: whoever asked shows what came out.
#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "backend/client/questions.h"
#include "data/strict_reader.h"
#include "engine/content/description.h"

namespace game {

namespace detail {
template <class Answer>
struct AnsweredWith {
  using Type = std::function<void(const Answer&)>;
};
template <>
struct AnsweredWith<void> {
  using Type = std::function<void()>;
};

void send(const Question& question);

template <class Call>
Question question(const Call& call, const Ref<Entity>& owner,
                  typename AnsweredWith<typename Call::Answer>::Type answered, Otherwise otherwise) {
  using Answer = typename Call::Answer;
  Question question{.call = call, .owner = owner, .answered = {}, .otherwise = std::move(otherwise)};
  if (!answered) return question;
  if constexpr (std::is_void_v<Answer>) {
    question.answered = [answered](const Json&) { answered(); };
  } else {
    question.answered = [answered](const Json& json) {
      Answer answer{};
      StrictReader reader;
      kindOf<Answer>().read(json, &answer, reader);
      answered(answer);
    };
  }
  return question;
}
}  // namespace detail

template <class Call>
using Answered = typename detail::AnsweredWith<typename Call::Answer>::Type;

/// For what the player waits for: the busy overlay shows until there is an answer or `owner` is gone. A
/// refusal is a toast; without a connection the player goes back to the sign-in. Two presses ask once.
template <class Call>
void ask(const Call& call, const Ref<Entity>& owner, Answered<Call> answered = {}, Otherwise otherwise = {}) {
  Question question = detail::question(call, owner, std::move(answered), std::move(otherwise));
  question.isAwaited = true;
  detail::send(question);
}

/// For everything else. Shows nothing and doesn't give up: it is sent again until it is answered.
template <class Call>
void tell(const Call& call, const Ref<Entity>& owner, Answered<Call> answered = {},
          Otherwise otherwise = {}) {
  detail::send(detail::question(call, owner, std::move(answered), std::move(otherwise)));
}

}  // namespace game
