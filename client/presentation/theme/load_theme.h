// The look of everything: assets/ui/theme.json.
//
// Templates carry no colour or type size of their own, and hardly a duration. They name what is
// there: "@ink", "@body", "@popIn". Each of its boxes is a sprite of that name, "@panel"; of one
// with a lip there are also "@buttonFace" and "@buttonLip".
//
// It names the layers too: those that cameras choose from (camera/camera_rig_view.h tells which draws
// what), and those that sort what one camera draws, from the back.
#pragma once

namespace client {

// Before the first template is loaded. The boxes are drawn at the scale of the screen, and again
// when that changes.
void LoadTheme();

}  // namespace client
