// The phone's "back" is a key of the game. A package hands it over; in a browser it takes one step in the
// history. So some steps of the game's own stand there, and each touch puts them up again: browsers pass
// over those that a page makes by itself.
Module['back'] = {
  steps: 10,
  left: 0,  // of them
  isLeaving: false,

  begin() {
    window.onBackKey = () => _OnBrowserKey(1);
    if (window.Phone) return;
    this.left = history.state?.back ?? 0;
    const prepare = () => {
      this.isLeaving = false;
      while (this.left < this.steps) history.pushState({back: ++this.left}, '');
    };
    for (const touch of ['pointerup', 'keydown']) addEventListener(touch, prepare, true);
    addEventListener('popstate', event => {
      const left = event.state?.back ?? 0;
      const isBack = left < this.left;
      this.left = left;
      if (this.isLeaving) history.back();
      else if (isBack) onBackKey();
    });
  },

  // To what was there before the game. If that was nothing, the next press closes the page.
  leave() {
    if (window.Phone) return Phone.leave();
    this.isLeaving = true;
    this.left ? history.go(-this.left) : history.back();
  },
};
