#include "engine/draw/renderer.h"

namespace engine {
namespace {

std::vector<Renderer*> all;
uint32_t lastSerial = 0;

}  // namespace

Renderer::Renderer() : place(all.size()), serial(++lastSerial) { all.push_back(this); }

Renderer::~Renderer() {
  all[place] = all.back();
  all[place]->place = place;
  all.pop_back();
}

const std::vector<Renderer*>& Renderer::All() { return all; }

Material& Renderer::OwnMaterial(size_t number) {
  if (Materials.size() <= number) Materials.resize(number + 1);
  if (ownMaterials.size() <= number) ownMaterials.resize(number + 1);
  Asset<Material>& material = Materials[number];
  if (!material || material != ownMaterials[number]) {
    material = material ? MakeAsset<Material>(*material) : MakeAsset<Material>();
    ownMaterials[number] = material;
  }
  return *material;
}

}  // namespace engine
