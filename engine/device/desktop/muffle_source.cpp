/*
 * Dampens the high tones of an OpenAL source with a low-pass filter; highs is the gain left to
 * them, where 1 changes nothing.
 */
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <AL/efx.h>

#include "engine/device/platform.h"

namespace engine {

void MuffleSource(unsigned source, float highs) {
  ALuint filter;
  alGenFilters(1, &filter);
  alFilteri(filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
  alFilterf(filter, AL_LOWPASS_GAINHF, highs);
  alSourcei(source, AL_DIRECT_FILTER, static_cast<ALint>(filter));  // takes over its values
  alDeleteFilters(1, &filter);
}

}  // namespace engine
