// Keeps whole versions of the game on the phone, which then starts without a network. A new version is fetched
// beside the old one, and each start takes the newest: whichever worker runs, as browsers exchange them when they
// like. Fonts come one by one, when a text needs them, and stay for all versions.
const version = 'VERSION'
const inVersion = name => `${version}/${name}`
const fixed = ['data.js', 'game.js', 'game.wasm', 'game.data'].map(inVersion)
const music = 'MUSIC'.split(' ').map(inVersion)
const changing = ['index.html', 'elsewhere.html', 'manifest.json', 'icon.png']

const newest = async () => (await (await caches.open('newest')).match('version'))?.text()

self.addEventListener('install', event => event.waitUntil((async () => {
  const cache = await caches.open(version)
  await cache.addAll([...changing.map(name => new Request(name, {cache: 'reload'})), ...fixed])
  await cache.addAll(music)  // after what the first start waits for
  const page = await (await cache.match('index.html')).text()
  if (!page.includes(version)) throw new Error('the server has a still newer version')
  const old = await newest()  // somebody may be playing it
  await (await caches.open('newest')).put('version', new Response(version))
  for (const name of await caches.keys())
    if (![version, old, 'newest', 'fonts'].includes(name)) await caches.delete(name)
  self.skipWaiting()
})()))

// Also for the very first page: the fonts that it fetches stay.
self.addEventListener('activate', event => event.waitUntil(self.clients.claim()))

const find = async request => {
  const isFont = request.url.includes('/assets/fonts/')
  const isStart = request.mode == 'navigate' && !request.url.endsWith('/elsewhere.html')
  const cache = await caches.open(await newest())
  const kept = await cache.match(isStart ? 'index.html' : request, {ignoreSearch: true}) ??
    await caches.match(request, {ignoreSearch: true})  // fonts, and what an older page goes on asking for
  const answer = kept ?? await fetch(request)
  if (isFont && !kept && answer.ok)
    await (await caches.open('fonts')).put(request, answer.clone()).catch(() => {})  // there is no room
  return answer
}
self.addEventListener('fetch', event => event.respondWith(find(event.request)))
