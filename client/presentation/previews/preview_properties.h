// How a figure is put before the camera that films it for the menus. All of it may be authored.
#pragma once

#include "base/fields.h"
#include "engine/math/vector.h"

namespace client {

struct PreviewProperties {
  struct SubjectProperties {
    engine::Vector3 Offset;
    engine::Vector3 Rotation;  // in degrees
    float Scale = 1;
    friend FIELDS(SubjectProperties, Offset, Rotation, Scale)
  };
  struct CameraProperties {
    float Distance = 2;
    bool LookAtSubject = true;
    engine::Vector3 Offset;
    engine::Vector3 Rotation;  // in degrees, after it has looked there
    float FOV = 30;
    friend FIELDS(CameraProperties, Distance, LookAtSubject, Offset, Rotation, FOV)
  };
  struct RenderTextureProperties {
    int Depth = 16;   // bits, at least: pictures of the engine always have 24
    int Size = 1024;  // of each side, in pixels
    friend FIELDS(RenderTextureProperties, Depth, Size)
  };

  SubjectProperties Subject;
  CameraProperties Camera;
  bool AutoDeletePrevious = true;
  RenderTextureProperties RenderTexture;
};
FIELDS(PreviewProperties, Subject, Camera, AutoDeletePrevious, RenderTexture)

}  // namespace client
