// Keeps one whole version of the game on the phone, which then starts without a network. A new version is
// fetched beside it and takes its place at the next start: see index.html. Fonts come one by one, when a text
// needs them, and stay for all versions.
const version = 'VERSION'
const fixed = ['data.js', 'game.js', 'game.wasm', 'game.data'].map(name => `${version}/${name}`)
const changing = ['index.html', 'elsewhere.html', 'manifest.json', 'icon.png']

self.addEventListener('install', event => event.waitUntil((async () => {
  const cache = await caches.open(version)
  await cache.addAll([...changing.map(name => new Request(name, {cache: 'reload'})), ...fixed])
  const page = await (await cache.match('index.html')).text()
  if (!page.includes(version)) throw new Error('the server has a still newer version')
})()))

self.addEventListener('message', event => event.data == 'begin' && self.skipWaiting())

self.addEventListener('activate', event => event.waitUntil((async () => {
  for (const name of await caches.keys()) if (name != version && name != 'fonts') await caches.delete(name)
})()))

const find = async request => {
  const isFont = request.url.includes('/assets/fonts/')
  const isStart = request.mode == 'navigate' && !request.url.endsWith('/elsewhere.html')
  const cache = await caches.open(isFont ? 'fonts' : version)
  const kept = await cache.match(isStart ? 'index.html' : request, {ignoreSearch: true})
  const answer = kept ?? await fetch(request)
  if (isFont && !kept && answer.ok) await cache.put(request, answer.clone())
  return answer
}
self.addEventListener('fetch', event => event.respondWith(find(event.request)))
