/*
 * Completes the start record once the file's fields have been read, by running them through
 * SetUpMatch and storing the result in the shared Data.
 */
#include "client/match/game_start_data_holder.h"

namespace client {

void GameStartDataHolder::OnRead() {
  const simulation::MatchSetup setup = simulation::SetUpMatch(*MatchAssets(), Mode, Seed, Players);
  Data->Config = setup.Config;
  // Data->Config and setup.Config are the same object by now, so the flag reaches both.
  Data->Config->IsTutorial = GameConfigurationType == client::GameConfigurationType::Onboarding;
  Data->Players = {setup.Players.begin(), setup.Players.end()};
  Data->VsBot = setup.Config->PlayVsAI;
  Data->GameConfigurationType = GameConfigurationType;
  *Data->UIConfig = UIConfig;
}

}  // namespace client
