// The views of the single kinds of markers.
#pragma once

#include "client/meta/leagues/league_view.h"
#include "client/meta/markers/marker_view.h"
#include "engine/text/label.h"

namespace client {

// Needs a RewardMarker with a reward, and an Icon in its template, though the base can do without
// one.
class MarkerRewardView : public MarkerView {
 public:
  void Init(const Marker& marker) override;
  void FinishAnticipationAnimation() override;

 private:
  Ref<Label> quantity;

  friend FIELDS_OF(MarkerRewardView, MarkerView, quantity)
};

// The title holds the quantity and disappears once the reward is claimed.
class UnlockMarkerView : public MarkerView {
 public:
  void Init(const Marker& marker) override;
  void HandleClaimedState() override;
  void FinishAnticipationAnimation() override;

 private:
  Ref<Label> title;

  friend FIELDS_OF(UnlockMarkerView, MarkerView, title)
};

// Needs a LeagueUnlockMarker, since Init casts to it by reference.
class LeagueStartMarkerView : public MarkerView {
 public:
  void Init(const Marker& marker) override;

 private:
  Ref<LeagueView> leagueView;

  friend FIELDS_OF(LeagueStartMarkerView, MarkerView, leagueView)
};

// Where the road begins: there is nothing to claim.
class StartMarkerView : public MarkerView {
 public:
  // Without the base Init the state stays as the template has it.
  void Init(const Marker&) override {}
  void SetState(MarkerState) override {}
  void StartAnticipationAnimation() override {}
  void FinishAnticipationAnimation() override {}

 private:
  friend FIELDS_OF(StartMarkerView, MarkerView)
};

// Takes all its behaviour from the base, which sets no sprite, so the icon is the one in the
// template.
class TitleMarkerView : public MarkerView {
 private:
  friend FIELDS_OF(TitleMarkerView, MarkerView)
};

}  // namespace client
