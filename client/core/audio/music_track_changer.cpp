/*
 * Asks for its track from the beginning; another one still playing fades out first.
 */
#include "client/core/audio/music_track_changer.h"

#include "client/core/services/service_locator.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MusicTrackChanger)

void MusicTrackChanger::OnStarted() { ServiceLocator::MusicService().ChangeTrack(Track, 0, false); }

}  // namespace client
