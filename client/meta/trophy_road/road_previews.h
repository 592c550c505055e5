// What the menu shows of the trophy road and its board.
#pragma once

#include <memory>
#include <string>

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"
#include "protocol/trophy_road.h"

namespace client {

// Base for previews that fill themselves from the modules' data when they start. A subclass that
// overrides OnStarted has to call this one to keep that.
class RoadPreview : public Component {
 public:
  // Called only when there is data; its parts, such as the trophy road, may still be missing.
  virtual void Init(const LegacyModulesData& model) = 0;
  void OnStarted() override;

 private:
  friend FIELDS_OF(RoadPreview, Component)
};

// The player's place in the season.
class LeaderboardPreview : public Component {
 public:
  void Init(const TrophyRoadStateProtocol& road);
  // Subscribes here and unsubscribes in OnDestroyed; the first filling is left to the owner or the
  // next update.
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnModulesUpdated(std::shared_ptr<LegacyModulesData> modulesData);

  Ref<Label> rank;
  std::string rankFormat = "#{0}";
  std::string rankFormatNoRank = "-";

  friend FIELDS_OF(LeaderboardPreview, Component, rank, rankFormat, rankFormatNoRank)
};

// Leads to the road and the leaderboard, and leaves the rank to the preview it holds.
class TrophyRoadPreview : public RoadPreview {
 public:
  void Init(const LegacyModulesData& model) override;
  void GoToRoad();
  void GoToLeaderboard();
  static void Describe(Type<TrophyRoadPreview>& type);

 private:
  Ref<LeaderboardPreview> leaderboardPreview;

  friend FIELDS_OF(TrophyRoadPreview, RoadPreview, leaderboardPreview)
};

}  // namespace client
