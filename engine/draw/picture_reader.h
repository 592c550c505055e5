// Reads pictures beside the program. Whoever names one needs no more than its size at first, and a
// program whose screens have fifty large ones shows its first screen without waiting for the rest.
//
//   const auto rays = ReadLater("assets/ui/rays");
//   TakePixels(*rays);              // now they are there
#pragma once

#include <memory>
#include <string>

#include "engine/draw/texture.h"

namespace engine {

// Like loading the texture, but its Pixels are still on their way. None where there is no file.
std::shared_ptr<Texture> ReadLater(const std::string& path);

// Waits for those that are on their way. draw/ does it before it looks at any.
void TakePixels(const Texture& texture);

// Reads one that nobody has seen yet. ReadPicturesAhead (image.h) does it for a whole screen.
void ReadAhead(const Texture& texture);

// Frees them once the card has them, if the file can give them again: TakePixels reads it then. Changed ones stay.
void DropPixels(const Texture& texture);

}  // namespace engine
