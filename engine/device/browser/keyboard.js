// A phone's keyboard writes into the page's own text field: a canvas has none. Nobody sees that field. It lies
// over the one that is edited in the game, so that the browser keeps that place in view, and holds the
// same text: what changes in it is typed in the game.
Module['keyboard'] = {
  field: null,
  text: '',
  isWanted: false,

  make() {
    const field = this.field = document.createElement('input');
    field.autocomplete = 'off';
    field.autocapitalize = 'words';
    field.spellcheck = false;
    field.enterKeyHint = 'done';
    // Browsers enlarge the page for smaller letters.
    field.style = 'position: fixed; left: 10vw; width: 80vw; height: 3rem; transform: translateY(-50%); border: 0; ' +
        'opacity: 0; font-size: 16px; pointer-events: none';
    document.body.append(field);
    field.addEventListener('input', () => this.take());
    const keys = ['Enter', 'Escape', 'ArrowLeft', 'ArrowRight', 'Home', 'End', 'Delete'];
    field.addEventListener('keydown', event => {
      const number = keys.indexOf(event.key);
      if (number < 0 || event.isComposing) return;
      _OnBrowserKey(number);
      event.preventDefault();
    });
    // What is typed here must not come by the canvas as well.
    for (const kind of ['keydown', 'keyup', 'keypress'])
      field.addEventListener(kind, event => event.stopPropagation());
    // The keyboard has a button to close it. Going to another app ends nothing.
    field.addEventListener('blur', event => {
      if (this.isWanted && !event.relatedTarget && document.hasFocus()) _OnBrowserKey(0);
    });
    // Some browsers show their keyboard only within a touch, and it may have been closed since.
    document.addEventListener('touchend', () => {
      if (!this.isWanted || (visualViewport && visualViewport.height < innerHeight * 0.85)) return;
      this.isWanted = false;
      field.blur();
      this.isWanted = true;
      field.focus();
    });
  },

  // `place` is that of the edited text: from the page's upper edge, as a part of its height.
  show(text, longest, place) {
    if (!this.field) this.make();
    this.field.maxLength = longest > 0 ? longest : 1000;
    this.field.value = this.text = text;
    this.field.style.top = `${place * 100}%`;
    this.isWanted = true;
    this.field.focus();
  },
  hide() {
    this.isWanted = false;
    this.field.blur();
  },

  take() {
    const before = [...this.text], now = [...this.field.value];
    let same = 0;
    while (same < before.length && same < now.length && before[same] === now[same]) ++same;
    this.text = this.field.value;
    const typed = stringToNewUTF8(now.slice(same).join(''));
    _OnBrowserText(before.length - same, typed);
    _free(typed);
  },
};
