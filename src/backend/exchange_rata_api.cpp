/*
 * Fetches the exchange rates of the Hong Kong dollar as JSON and uploads that text unchanged to
 * the game service. A press of the button runs one chain: fetch, sign-in, upload, each started
 * only when the one before has succeeded. The time of the last accepted upload is kept in the save
 * file, from which the label is filled.
 */
#include "backend/exchange_rata_api.h"

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "backend/calls/sign_in.h"
#include "backend/client/sign_in_state.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "engine/io/web.h"
#include "ui/lookups.h"

namespace game {

namespace {
constexpr char ExchangeRataSaveTime[] = "ExchangeRataSaveTime";
}  // namespace

BEHAVIOUR(ExchangeRata_API) {
  FIELD(tx_time);
  FIELD(tx_btnName);
  FIELD(server);
  FIELD(key);
  ACTION(RefreshRate);
}

void ExchangeRata_API::started() {
  BundleManager::me->LoadOneAB("com/data");  // the game's own service needs it
  showTime();
}

void ExchangeRata_API::showTime() {
  tx_time->text = world().stores().saveFile.get(ExchangeRataSaveTime, "");
}

void ExchangeRata_API::RefreshRate() {
  tx_btnName->text = "L_rates_refreshing";
  tx_btnName->color = Lookups::color_white;
  Import();
}

void ExchangeRata_API::Import() {
  world().web().send({.address = server + "/v6/" + key + "/latest/HKD"}, *this, [this](WebReply& reply) {
    if (!reply.succeeded()) return;
    log::info("获取URL：" + reply.body());
    LoadServer_upDataToSerVer(reply.body());
  });
}

void ExchangeRata_API::LoadServer_upDataToSerVer(const std::string& json) {
  // The `true` lets an account be opened if this device has none yet. `json` is only a reference
  // here, so the callback keeps a copy for the answer.
  ask(calls::LoginWithDeviceID{SignInState::GetDeviceID(), true}, *this,
      [this, json](const calls::SignedIn&) { UpData(json); },
      {.refused = [](const std::string&) { log::error("登陆失败"); }});
}

void ExchangeRata_API::UpData(const std::string& json) {
  const auto sent = [this] {
    // Saved only once the service has accepted the rates, and before showTime(), which reads it
    // back.
    world().stores().saveFile.set(ExchangeRataSaveTime, gameClock().localNow().text());
    showTime();
    log::info("汇率上传成功！");
    tx_btnName->text = "L_rates_refreshed";
    tx_btnName->color = Lookups::color_green;
  };
  ask(calls::SetExchangeRate{json}, *this, sent,
      {.refused = [](const std::string&) { log::error("汇率上传失败"); }});
}

}  // namespace game
