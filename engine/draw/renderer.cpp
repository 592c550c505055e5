/*
 * Keeps a list of the renderers that exist, where each knows its own place and so can leave
 * without a search, and gives a renderer private copies of shared materials.
 */
#include "engine/draw/renderer.h"

namespace engine {
namespace {

std::vector<Renderer*> all;
uint32_t lastSerial = 0;

}  // namespace

Renderer::Renderer() : number(all.size()), serial(++lastSerial) { all.push_back(this); }

Renderer::~Renderer() {
  all[number] = all.back();
  all[number]->number = number;
  all.pop_back();
}

const std::vector<Renderer*>& Renderer::All() { return all; }

Material& Renderer::OwnMaterial(size_t slot) {
  if (Materials.size() <= slot) Materials.resize(slot + 1);
  if (ownMaterials.size() <= slot) ownMaterials.resize(slot + 1);
  Asset<Material>& material = Materials[slot];
  // A slot that has since been given another material is copied anew.
  if (!material || material != ownMaterials[slot]) {
    material = material ? MakeAsset<Material>(*material) : MakeAsset<Material>();
    ownMaterials[slot] = material;
  }
  return *material;
}

}  // namespace engine
