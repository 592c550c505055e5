// A match for tests, with its assets made in memory: a board of 8 by 12 cells and four colours. Change
// the assets, then ask for a frame.
#pragma once

#include "lockstep/session/tick.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/frame.h"

namespace simulation {

class TestMatch {
 public:
  TestMatch() {
    Mode->BasicGameConfig = Common.get();
    Common->Config.BubbleConfigs = Catalogue.get();
    Common->Config.Board.BoardWidth = 8;
    Common->Config.Board.BoardHeight = 12;
    Config->GameConfig = Mode.get();
    Parameters.Game = &BubbleShooter::Instance();
  }

  // An asset with an id of its own. The match finds it, too.
  template <class Asset>
  std::shared_ptr<Asset> Make(std::string name = {}) {
    auto asset = std::make_shared<Asset>();
    asset->Id = {++lastId};
    asset->Name = std::move(name);
    assets->Add(asset);
    return asset;
  }

  // A frame before its first tick; no system has run.
  Frame& Begin() {
    Parameters.Config = Config;
    Parameters.Assets = assets;
    Context = lockstep::CreateMatch(Parameters);
    frame = Parameters.Game->CreateFrame(*Context);
    return static_cast<Frame&>(*frame);
  }
  // Another frame of the same match, with the same state.
  std::unique_ptr<Frame> CopyOf(const Frame& f) {
    auto copy = std::make_unique<Frame>(*Context);
    copy->CopyFrom(f);
    return copy;
  }
  void SetPlayer(int seat, int tick, const RuntimePlayer& player) {
    Context->Players.Set(seat, {tick, std::make_shared<RuntimePlayer>(player), {}});
  }

 private:
  uint64_t lastId = 0;
  std::shared_ptr<lockstep::AssetDirectory> assets = std::make_shared<lockstep::AssetDirectory>();
  std::unique_ptr<lockstep::FrameCore> frame;

 public:
  std::shared_ptr<GameConfig> Mode = Make<GameConfig>("mode");
  std::shared_ptr<BasicGameConfig> Common = Make<BasicGameConfig>("common");
  std::shared_ptr<BubbleConfigSet> Catalogue = Make<BubbleConfigSet>("bubbles");
  std::shared_ptr<RuntimeConfig> Config = std::make_shared<RuntimeConfig>();
  lockstep::MatchParameters Parameters;
  std::unique_ptr<lockstep::MatchContext> Context;
};

}  // namespace simulation
