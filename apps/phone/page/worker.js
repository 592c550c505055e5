// Keeps one whole version of the game on the phone, which then starts without a network. A new version is
// fetched beside it and takes its place at the next start: see index.html.
const version = 'VERSION'
const fixed = ['data.js', 'game.js', 'game.wasm', 'game.data'].map(name => `${version}/${name}`)
const changing = ['index.html', 'manifest.json', 'icon.png']

self.addEventListener('install', event => event.waitUntil((async () => {
  const cache = await caches.open(version)
  await cache.addAll([...changing.map(name => new Request(name, {cache: 'reload'})), ...fixed])
  const page = await (await cache.match('index.html')).text()
  if (!page.includes(version)) throw new Error('the server has a still newer version')
})()))

self.addEventListener('message', event => event.data == 'begin' && self.skipWaiting())

self.addEventListener('activate', event => event.waitUntil((async () => {
  for (const name of await caches.keys()) if (name != version) await caches.delete(name)
})()))

self.addEventListener('fetch', event => {
  const request = event.request.mode == 'navigate' ? 'index.html' : event.request
  event.respondWith((async () =>
    await (await caches.open(version)).match(request, {ignoreSearch: true}) ?? fetch(event.request))())
})
