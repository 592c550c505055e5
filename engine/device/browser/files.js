// The player's files: read from the browser's database before the program begins, and written there after
// each change, all of one moment or none. Each page that starts takes them over. An older one can write
// nothing from then on, and makes room.
Module['files'] = {
  folder: '/libsdl',  // in which SDL places the profile folder
  page: `${Date.now()}-${Math.random()}`,
  database: null,
  kept: new Map,  // by path: when the file was changed last, as far as the database knows it
  isRead: false,   // files that couldn't be read must not be written over
  isTaken: false,  // the database knows this page
  isWriting: false,
  isOver: false,
  next: 0,  // when writing is tried again

  answerOf: request => new Promise((take, fail) => {
    request.onsuccess = () => take(request.result);
    request.onerror = () => fail(request.error);
  }),
  endOf: transaction => new Promise((take, fail) => {
    transaction.oncomplete = take;
    transaction.onabort = () => fail(transaction.error);
  }),

  open() {
    const opening = indexedDB.open('player', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore('files');
    return this.answerOf(opening);
  },

  async begin() {
    FS.mkdirTree(this.folder);
    this.database = await this.open();
    const taking = this.database.transaction('files', 'readwrite');
    const end = this.endOf(taking).then(() => true, () => false);  // it fails where the storage is full
    const files = taking.objectStore('files');
    const reading = Promise.all([this.answerOf(files.getAllKeys()), this.answerOf(files.getAll())]);
    files.put(this.page, 'page');
    const [paths, contents] = await reading;
    this.isRead = true;
    this.isTaken = await end;
    paths.forEach((path, i) => {
      if (path === 'page') return;
      FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
      FS.writeFile(path, contents[i]);
      this.kept.set(path, FS.stat(path).mtime.getTime());
    });
    const pages = new BroadcastChannel('player');
    pages.onmessage = () => this.end();
    pages.postMessage('begins');
  },

  end() {
    this.isOver = true;
    location.replace('elsewhere.html');
  },

  find(folder, found = []) {
    for (const name of FS.readdir(folder)) {
      if (name === '.' || name === '..') continue;
      const path = `${folder}/${name}`, file = FS.stat(path);
      if (FS.isDir(file.mode)) this.find(path, found);
      else found.push([path, file.mtime.getTime()]);
    }
    return found;
  },

  // Whether the database knows all files as they are now. Otherwise it is told, and _OnFilesKept called.
  areKept() {
    if (this.isWriting || this.isOver) return false;
    const now = Date.now();
    if (!this.isRead || now < this.next) return true;
    const files = new Map(this.find(this.folder));
    const changed = [...files].filter(([path, time]) => this.kept.get(path) !== time);
    const lost = [...this.kept.keys()].filter(path => !files.has(path));
    if (!changed.length && !lost.length) return true;
    this.isWriting = true;
    this.write(changed.map(([path]) => [path, FS.readFile(path)]), lost).then(() => {
      // What was changed in this very millisecond may change once more in it.
      for (const [path, time] of changed) this.kept.set(path, time < now ? time : 0);
      for (const path of lost) this.kept.delete(path);
    }, error => {
      if (this.isOver) return;
      // The game goes on without. There may be room later, and some phones drop a hidden page's database.
      console.warn(`The player's files can't be kept now: ${error}`);
      this.database = null;
      this.next = Date.now() + 5000;
    }).then(() => {
      this.isWriting = false;
      if (!this.isOver) _OnFilesKept();
    });
    return false;
  },

  async write(changed, lost) {
    this.database ??= await this.open();
    const writing = this.database.transaction('files', 'readwrite'), end = this.endOf(writing);
    const files = writing.objectStore('files');
    files.get('page').onsuccess = event => {
      if (this.isTaken && event.target.result !== this.page) {
        this.end();
        return writing.abort();
      }
      files.put(this.page, 'page');
      for (const [path, content] of changed) files.put(content, path);
      for (const path of lost) files.delete(path);
    };
    await end;
    this.isTaken = true;
  },
};

Module['preRun'] = [].concat(Module['preRun'] || [], () => {
  addRunDependency('files');
  Module['files'].begin().catch(error => console.error(`The player's files can't be read: ${error}`))
      .then(() => removeRunDependency('files'));
});
