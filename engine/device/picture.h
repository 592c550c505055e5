// Pictures that come and go as files: from a server, and to whoever wants to see the screen.
//
//   HttpAnswer answer = co_await Http::Send({.Address = address});
//   if (auto picture = ReadPicture(answer.Body)) image->SetTexture(picture);
#pragma once

#include <string>
#include <string_view>

#include "engine/data/asset.h"
#include "engine/draw/texture.h"

namespace engine {

// What is in a PNG or JPEG file. None for anything else.
Asset<Texture> ReadPicture(std::string_view bytes);

// As a PNG file. An Error where it can't be written.
void SavePicture(const Texture& picture, const std::string& file);

}  // namespace engine
