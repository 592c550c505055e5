/*
 * Makes a fixed pool of dots once, then spreads as many along the way as its length calls for.
 * Init must come before UpdateAim and Clear, which use the path and the pool made there. Each
 * shown dot runs up to the place where the next one starts.
 */
#include "client/match/aim/bidi_dotted_line_effect.h"

#include "client/match/player_utils.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BidiDottedLineEffect)

void BidiDottedLineEffect::Init() {
  BidiBaseLineEffect::Init();
  Path = std::make_unique<DottedLinePath>(MaxY);
  for (int i = 0; i < DotCount; ++i) {
    dots.emplace_back(Instantiate(Prefab, &Object()));
    dots.back()->Object().SetActive(false);
  }
}

void BidiDottedLineEffect::UpdateAim(const simulation::Frame& f) {
  Path->SetPoints(GetPoints(f, false), intersectionLength);
  const float strength = PlayerUtils::IsActivePlayerLocalHuman(f) ? 1 : enemyFlatAlpha;
  // A length of 10 at Density 2 gives 20: dots 0 to 18 show, and the last runs from 0.9 to 0.95.
  // An empty way gives 0, which hides all dots and leaves the divisions by it unused.
  const float count = Path->Length * Density;
  for (size_t i = 0; i < dots.size(); ++i) {
    const float from = static_cast<float>(i) / count, to = static_cast<float>(i + 1) / count;
    const bool isShown = count - 1 > static_cast<float>(i);
    dots[i]->Object().SetActive(isShown);
    if (isShown)
      dots[i]->Set(Path->WorldPosAt(from), Path->WorldPosAt(to), Gradient.At(from) * strength,
                   Gradient.At(to) * strength);
  }
}

void BidiDottedLineEffect::Clear() {
  Path->Clear();
  for (const Ref<GuidelineDot>& dot : dots) dot->Object().SetActive(false);
}

}  // namespace client
