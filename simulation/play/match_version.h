// Two devices come to the same result only by the same rules and the same data. One number says by
// which of them a device plays; the rooms let in nobody who has another one than they.
#pragma once

#include "lockstep/data/asset_directory.h"

namespace simulation {

// Raise it with every change of the rules that lets a match take another course. Two tests tell
// when: MatchVersion.TheRulesAreThoseOfTheirVersion and WholeMatch.EndsWhateverPeoplePress.
inline constexpr uint64_t RulesVersion = 2;

inline uint64_t MatchVersion(const lockstep::AssetDirectory& assets) {
  return assets.Digest() + RulesVersion;
}

}  // namespace simulation
