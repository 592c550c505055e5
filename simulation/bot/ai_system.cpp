/*
 * While a player is active, Update waits until a bot may move, has one move decided and from then
 * on advances that same plan on each update. The plan lives in the BotMoveState singleton, and
 * IsInitialized separates deciding from playing. Its step list is allocated once, when the players
 * are initialized, and emptied at each turn's end.
 */
#include "simulation/bot/ai_system.h"

#include "simulation/bot/decision.h"
#include "simulation/bot/steps.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"

namespace simulation {

void AiSystem::Update(Frame& f) {
  if (!f.HasActivePlayer()) return;
  auto& state = f.Singleton<BotMoveState>();
  if (!state.IsInitialized) {
    // These conditions guard the decision alone; a plan once made is carried on without them.
    if (GameHelper::IsBoardHot(f) || !f.ActivePlayer().IsBot || !InputHelper::IsWaitingForPlayer(f))
      return;
    const RuntimePlayer* player = f.GetPlayerData(f.Global().Player);
    const AiBotConfig* config = player ? f.FindAsset(player->BotConfig) : nullptr;
    if (!config) throw base::Error(base::ErrorKind::KeyNotFound, "a bot has no configuration");
    AiMoveBuilder::DecideNewMove(f, state, *config);
    state.IsInitialized = true;
  }
  AiHelper::UpdateMove(f, state);
}

void AiSystem::OnPlayersInitialized(Frame& f) {
  // Without its configuration a bot can't plan a move.
  const auto hasBot = [&](int seat) {
    const RuntimePlayer* player = f.GetPlayerData(PlayerHandle::OfSeat(seat));
    return player && f.FindAsset(player->BotConfig);
  };
  // Seat 0 becomes a bot by having a configuration; seat 1 also needs PlayVsAI.
  if (hasBot(0)) f.Global().Players[0].IsBot = true;
  if (f.RuntimeConfig().PlayVsAI && hasBot(1)) f.Global().Players[1].IsBot = true;
  InitializeState(f);
}

void AiSystem::InitializeState(Frame& f) {
  auto& state = f.Singleton<BotMoveState>();
  if (!state.StepsPtr.IsAllocated()) f.AllocateList(state.StepsPtr, 100);
  ResetState(f);
}

void AiSystem::ResetState(Frame& f) {
  auto* state = f.TrySingleton<BotMoveState>();
  // Without the singleton there is no plan to drop.
  if (!state) return;
  f.ListOf(state->StepsPtr).Clear();
  TimerHelper::Reset(state->StepTimer);
  state->IsInitialized = false;
  state->CurrentStep = 0;
}

void AiSystem::OnTurnEnded(Frame& f) {
  InputHelper::UnloadBubble(f, BubbleClearReason::TurnChange);
  ResetState(f);
}

}  // namespace simulation
