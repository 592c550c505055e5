// The base of every system, as the framework sees it. Games derive from the templates of systems/system.h.
#pragma once

#include <memory>
#include <vector>

namespace lockstep {

class FrameCore;

class SystemCore {
 public:
  virtual ~SystemCore() = default;

  // The place in the flattened list of systems: the system's bit in the frame, and the order of signals.
  int RuntimeIndex = -1;
  const SystemCore* Parent = nullptr;

  virtual const std::vector<std::unique_ptr<SystemCore>>& ChildSystems() const;
  virtual bool StartEnabled() const { return true; }

  virtual void Init(FrameCore&) = 0;      // once, at the start of the match
  virtual void Enabled(FrameCore&) = 0;   // after it was switched on
  virtual void Disabled(FrameCore&) = 0;  // after it was switched off
  virtual void Tick(FrameCore&) = 0;      // once a tick, while it and its parents are enabled
};

}  // namespace lockstep
